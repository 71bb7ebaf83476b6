/*
 * Draws one celebration with its picture, price and duration, and below them a button, the missing
 * requirements or the progress. The constructor builds all widgets once, and showState then only
 * switches and refills them from a snapshot of the town. The mediator puts that snapshot together
 * from several models whenever one of them reports a change, and on each heartbeat. The row needs
 * no access to the models itself, and it reports a press of its button through a bubbling event.
 */
#include "screens/agora/CelebrationListItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "models/buildings/BuildingsModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/villages/BattlepointsModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/IconWithText.h"

namespace korvadia {

namespace {

// Links a celebration type to its icon and title. The titles are only marked for translation here,
// as the table is a compile-time constant; the constructor translates them.
constexpr struct CelebrationLook {
    std::string_view type, icon, title;
} CELEBRATION_LOOKS[]{{Celebration::PARTY, "city_fest", _id("City festival")},
                      {Celebration::OLYMPIC_GAMES, "olympic", _id("Olympic Games")},
                      {Celebration::TRIUMPH, "parade", _id("Victory procession")},
                      {Celebration::THEATER, "plays", _id("Theater plays")}};

}  // namespace

// Also used by the culture screen. The returned widget lets the caller change its text or style
// later on.
IconWithText* addFigure(LayoutGroup& line, const std::string& icon, std::string text) {
    auto* figure = line.add<IconWithText>();
    figure->set_iconTextureName(icon);
    figure->set_iconSize(scaled(30));
    figure->set_fontSize("MEDIUM_TEXT");
    figure->set_text(std::move(text));
    return figure;
}

CelebrationListItemRenderer::CelebrationListItemRenderer(Ref<CelebrationData> celebration)
    : LayoutGroup(row({.gap = scaled(14), .padding = {scaled(16), scaled(16)}, .across = Align::center})),
      _celebration(std::move(celebration)) {
    // A new celebration type needs an entry in CELEBRATION_LOOKS before a row can be built for it,
    // since the entry found here is used directly.
    const auto& look = *std::ranges::find(CELEBRATION_LOOKS, _celebration->celebrationType, &CelebrationLook::type);
    set_background(ground("quest_bg_tasks"));
    auto* picture = add<LayoutGroup>();
    picture->add<AssetLoadedImage>(std::string(look.icon))->resize(scaled(104), scaled(104));
    // Added after the picture and in the same size, so the chains cover it when they are visible.
    _chains = picture->add<AssetLoadedImage>("claim_chains");
    _chains->resize(scaled(104), scaled(104));

    auto* details = add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    details->anchor().percentWidth(100);
    details->add<Label>(_gettext(look.title), "NO_GLOW BOLD ALIGN_LEFT MULTILINE");
    auto* figures = details->add<LayoutGroup>(flow({.gap = scaled(8)}));
    addPrices(*figures);
    addFigure(*figures, "unlock_timer_icon", DateUtils::getDecimalDurationWithLabels(_celebration->durationInSec))
        ->set_isBold(false);

    _organize = details->add<KorvaButton>(_gettext("Organize"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    // The type is part of the name so that the buttons of different rows can be told apart.
    _organize->set_name("organize." + _celebration->celebrationType);
    _organize->set_customTriggered(START_CELEBRATION, _celebration);
    _missing = details->add<Label>("", "MULTILINE RED_TEXT NO_GLOW");
    _running = details->add<ProgressBarWithText>(true, "NewUiProgressBarGreen");
    // At least 1, so that the bar has a range even for a duration of 0.
    _running->set_maximum(std::max(1, _celebration->durationInSec));
    _running->set_height(scaled(ProgressBarWithText::DEFAULT_HEIGHT));
}

// Shows gold if the celebration costs gold, else battle points if it costs these, else the resources.
void CelebrationListItemRenderer::addPrices(LayoutGroup& line) {
    const ResourcesVo& costs = *_celebration->requiredResources;
    // The same function reads the cost now and the town's stock later, so the two amounts are
    // always of the same kind. For a price of 50 gold the entry holds 50 and the gold reader; if
    // showState then reads 30, the figure turns dark red.
    const auto addPrice = [&](const char* icon, int (*amountIn)(const ResourcesVo&)) {
        _prices.push_back({addFigure(line, icon, std::to_string(amountIn(costs))), amountIn(costs), amountIn});
    };
    if (costs.gold > 0) return addPrice("ICON_GOLD", [](const ResourcesVo& all) { return all.gold; });
    if (costs.battlepoints > 0)
        return addPrice("battlepoint_icon", [](const ResourcesVo& all) { return all.battlepoints; });
    addPrice("subscreen_resource_wood_icon", [](const ResourcesVo& all) { return all.get_wood(); });
    addPrice("subscreen_resource_stone_icon", [](const ResourcesVo& all) { return all.get_stone(); });
    addPrice("subscreen_resource_iron_icon", [](const ResourcesVo& all) { return all.get_iron(); });
}

// Sets everything that can change on each call, so no earlier state shines through. One of three
// parts is visible: the progress while the celebration runs, else the missing requirements, else
// the button.
void CelebrationListItemRenderer::showState(const TownState& town) {
    Ref<Celebration> running;
    for (const auto& celebration : town.runningCelebrations)
        if (celebration->celebrationType == _celebration->celebrationType) running = celebration;
    // A running celebration doesn't count as chained, even if the town no longer meets its
    // requirements.
    const bool isChained =
        !running && _celebration->hasUnfulfilledBuildingDependencies(town.academyLevel, town.hasTheater);

    // While the celebration runs, its price is of no concern, so the figures keep the normal
    // colour whatever the town holds.
    for (const Price& price : _prices)
        price.display->set_textColor(!running && price.held(*town.resources) < price.amount ? TextFormatPool::DARK_RED
                                                                                            : TextFormatPool::INK);
    _chains->set_visible(isChained);
    setShown(*_missing, isChained);
    _missing->set_text(missingRequirements(town));
    setShown(*_organize, !running && !isChained);
    // Too few resources only disable the button. It stays visible, and the red price shows what is
    // lacking.
    _organize->set_isEnabled(_celebration->hasSufficientResourcesToStart(*town.resources));
    setShown(*_running, bool(running));
    if (!running) return;
    // With a duration of 3600, an end at 10000 and the time at 9100, 900 seconds are left and the
    // bar stands at 2700. At 10005 the rest is held at 0 and the bar at 3600, so a late update
    // can't show a negative time.
    const double secondsLeft = std::max(0.0, double(running->completedAtUTC) - town.serverTimeInSec);
    _running->set_value(_celebration->durationInSec - secondsLeft);
    _running->set_text(DateUtils::getDurationWithLabels(secondsLeft));
}

// Returns one line for each unmet requirement, or an empty text if there is none. If both the
// academy level and the theater are lacking, a line break joins the two sentences.
std::string CelebrationListItemRenderer::missingRequirements(const TownState& town) const {
    std::string lines;
    if (town.academyLevel < _celebration->neededAcademyLevel)
        lines = _gettext("You need the academy on level %1s.", _celebration->neededAcademyLevel);
    if (_celebration->get_isTheaterNeeded() && !town.hasTheater)
        lines += (lines.empty() ? "" : "\n") + _gettext("Requires the theater.");
    return lines;
}

class CelebrationListItemRendererMediator : public Mediator {
    void onRegister() override {
        constexpr auto show = &CelebrationListItemRendererMediator::showState;
        // Each of these sources can change what the row shows, and all lead to the same full
        // refresh. The heartbeat also keeps the remaining time moving.
        _activeTownChanged->add(this, show);
        _battlepoints->get_updateSignal().add(this, show);
        _buildings->get_updateSignal().add(this, show);
        _celebrations->get_updateSignal().add(this, show);
        _heartbeat->add(this, show);
        _ledger->get_updateSignal().add(this, show);
        _towns->resourceUpdateSignal.add(this, show);
        // The first display can't wait for a signal, as the models may have had their data long
        // before this row was created.
        showState();
    }

    void showState() {
        const auto town = _towns->getTownById(_towns->get_activeTownId());
        // Without an active town there is nothing to compare with, so the row stays as it is.
        if (!town) return;
        // Gold and battle points belong to the player, not to the town. They are written into a
        // clone so that the town's own resources aren't altered.
        const auto resources = town->resources->clone();
        resources->gold = _ledger->get_gold();
        resources->battlepoints = _battlepoints->get_battlepointsForActivePlayer();
        // The values are matched to the fields of TownState by position, so their order has to
        // follow the struct. A theater counts as present from level 1 on.
        _row->showState({resources, _celebrations->getCelebrationsForTown(town->id),
                         _buildings->getBuildingLevelFor(town->id, "academy"),
                         _buildings->getBuildingLevelFor(town->id, "theater") > 0,
                         _clock->get_currentServertimeInSec()});
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BattlepointsModel> _battlepoints;
    Inject<BuildingsModel> _buildings;
    Inject<CelebrationListItemRenderer> _row;
    Inject<CelebrationsModel> _celebrations;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<PlayerLedgerModel> _ledger;
    Inject<TownModel> _towns;
};

void wireCelebrationRows(Wiring& wiring) {
    wiring.mediator<CelebrationListItemRenderer, CelebrationListItemRendererMediator>();
}

}  // namespace korvadia
