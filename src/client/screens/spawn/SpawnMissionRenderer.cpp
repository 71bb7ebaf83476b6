/*
 * Shows one mission as a row: a banner with the countdown, a progress part, and a body that sets
 * the needed units against the rewards. New data is stored first and turned into widgets in
 * draw(), except for the time, which goes straight to the countdown. Taps leave the row as events
 * with the mission's index or the reason why it can't start. The mediator answers them through the
 * models and feeds the row with town units, server time and the gate's state. The mission itself
 * comes from the row's owner through set_mission().
 */
#include "screens/spawn/SpawnMissionRenderer.h"

#include "core/Mediator.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ToastNotificationSignal.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/events/SpawnSkin.h"

namespace korvadia {

namespace {

// Looks the type up in a short table. A type that isn't listed gets the general resource icon, so
// a reward of a new kind still has a picture. The icons are string literals, so the returned
// pointer stays valid.
const char* iconOfReward(std::string_view type) {
    constexpr std::pair<std::string_view, const char*> ICONS[] = {{Resource::WOOD, "icon_small_wood"},
                                                                  {Resource::STONE, "icon_small_stone"},
                                                                  {Resource::IRON, "icon_small_iron"},
                                                                  {SpawnMissionReward::FAVOR, "favor_big"}};
    for (const auto& [known, icon] : ICONS)
        if (known == type) return icon;
    return "icon_small_resource_group";
}

}  // namespace

// _skin is set before the body runs, because the banner asks it for a picture while it is being
// built.
SpawnMissionRenderer::SpawnMissionRenderer()
    : LayoutGroup(column({.padding = {0, 0, scaled(12), 0}, .across = Align::stretch})), _skin(&SpawnSkin::of({})) {
    const auto onCloth = TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::WHITE);
    const auto onPaper = TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::INK);

    // The banner has to be created before the countdown and the title, as both are centred
    // vertically on it through its pointer.
    auto* const head = add<LayoutGroup>(make<AnchorLayout>());
    _banner = head->add<AssetLoadedScale3Image>(_skin->picture("banner"));
    _banner->anchor().sides(0);
    _countdown = head->add<ImageWithText>("subscreen_time_icon", Markup(), onCloth);
    _countdown->set_gap(scaled(8));
    _countdown->anchor().left(scaled(30)).centerY(0, _banner);
    _rewardTitle = head->add<Label>("", "BOLD WHITE_TEXT");
    _rewardTitle->anchor().right(scaled(40)).centerY(0, _banner);

    _progress = add<LayoutGroup>(column({.gap = scaled(10), .padding = scaled(16), .across = Align::center}));
    _progress->set_background(make<AssetLoadedScale9Image>("light_bg"));
    _progressText = _progress->add<Label>("", "MULTILINE ALIGN_CENTER");
    _progressText->anchor().percentWidth(100);
    _claimButton = _progress->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON);
    _claimButton->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    // The index is read from _mission at the moment of the tap, so the handler stays right when
    // set_mission() puts another mission into this row.
    _claimButton->on(TRIGGERED, this, [this] { bubble(CLAIM_MISSION_REWARD, _mission->missionIndex); });

    auto* const body = add<LayoutGroup>(row({.gap = scaled(8), .padding = scaled(14), .across = Align::center}));
    body->set_background(make<AssetLoadedScale9Image>("light_bg"));
    // Both halves ask for the same share of the width, so that needs and gains balance on the two
    // sides of the arrow.
    const auto addHalf = [&] {
        auto* const half = body->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
        half->anchor().percentWidth(50);
        return half;
    };
    const auto addBox = [](LayoutGroup* half) {
        auto* const box = half->add<LayoutGroup>(
            row({.gap = scaled(16), .padding = scaled(8), .along = Align::center, .across = Align::center}));
        box->set_background(make<AssetLoadedScale9Image>("quest_bg_tasks"));
        box->set_height(scaled(56));
        return box;
    };
    auto* const needs = addHalf();
    _units = needs->add<LayoutGroup>(flow({.gap = scaled(10), .align = Align::center}));
    auto* const chances = addBox(needs);
    _stoneChance = chances->add<ImageWithText>("", Markup(), onPaper);
    _deathChance = chances->add<ImageWithText>("hades_skull_mobile_small", Markup(), onPaper);
    body->add<AssetLoadedImage>("arrow_flat_right");
    auto* const gains = addHalf();
    _rewards = addBox(gains);
    _sendButton =
        gains->add<KorvaButtonWithDisabledStateTouchHandler>("", KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON);
    _sendButton->on(TRIGGERED, this, [this] { bubble(SEND_MISSION, _mission->missionIndex); });
    // A tap on the disabled button still arrives, as an event of its own, and is answered with the
    // reason. obstacle() may be asked here because showMission() disables the button only if one
    // of its reasons holds.
    _sendButton->on(KorvaButtonWithDisabledStateTouchHandler::TRIGGERED_INACTIVE, this,
                    [this] { bubble(SEND_MISSION_IMPOSSIBLE_TOOLTIP, obstacle()); });
    _obstacle = gains->add<Label>("", "MULTILINE SMALL_TEXT RED_TEXT ALIGN_CENTER NO_GLOW");
    // This comes last, since set_skin() writes to the banner, the stone chance, the title and both
    // buttons, which must all exist by then.
    set_skin(*_skin);
}

// Keeps only the skin's address, so the skin must outlive the row. The fixed texts are set here,
// while the progress and obstacle texts depend on the mission's state and are read from _skin in
// showMission().
void SpawnMissionRenderer::set_skin(const SpawnSkin& skin) {
    _skin = &skin;
    _banner->set_textureName(skin.picture("banner"));
    _stoneChance->set_imageTextureId(skin.picture("item_small"));
    _rewardTitle->set_text(_gettext(skin.mission.rewardTitle));
    _sendButton->set_label(_gettext(skin.mission.sendButton));
    _claimButton->set_label(_gettext(skin.mission.claimButton));
}

// Renews only the countdown and doesn't invalidate the row, so the passing of time alone doesn't
// rebuild the pictures of units and rewards. The time can arrive before the first mission does,
// hence the check.
void SpawnMissionRenderer::set_currentServerTimeMillis(double time) {
    _currentServerTimeMillis = time;
    if (_mission) showCountdown();
}

// Invalidates even if it gets the same mission again, as that object may have changed inside,
// which a comparison of references wouldn't reveal.
void SpawnMissionRenderer::set_mission(Ref<SpawnMission> mission) {
    _mission = std::move(mission);
    invalidate(DATA);
}

// The content is filled in before the base class draws, so that the layout works with the new
// children and texts. Without a mission the row keeps its empty widgets.
void SpawnMissionRenderer::draw() {
    if (_mission && isInvalid(DATA)) showMission();
    LayoutGroup::draw();
}

void SpawnMissionRenderer::showMission() {
    const SpawnMission& mission = *_mission;
    const bool hasEnoughUnits = showUnits();
    showRewards();
    showCountdown();
    _stoneChance->set_text(Markup(std::to_string(mission.probabilityStone) + "%"));
    _deathChance->set_text(Markup(std::to_string(mission.probabilityDeathOfAllUnits) + "%"));
    const bool isRunning = mission.get_isRunning();
    // A finished mission counts as under way until it is replaced: its reward still waits, so it
    // can't be sent again and the progress part stays visible.
    const bool isUnderWay = isRunning || mission.isFinished;
    _sendButton->set_isEnabled(_isGateOpen && hasEnoughUnits && !isUnderWay);
    // The text is set even if nothing stands in the way. With an open gate and enough units,
    // obstacle() falls through to unitsAreMissing, which would be wrong on screen, but the next
    // line hides the label then.
    _obstacle->set_text(_gettext(obstacle()));
    setShown(*_obstacle, !_sendButton->get_isEnabled() && !isUnderWay);
    setShown(*_progress, isUnderWay);
    // Whether troops survived is asked only when the mission isn't running. For a mission that
    // hasn't started this text means nothing, and it is hidden together with _progress.
    _progressText->set_text(isRunning                       ? _gettext(_skin->mission.inProgress)
                            : mission.returnedUnits.empty() ? _gettext("Your troops didn't come back.")
                                                            : _gettext("Your troops have come back."));
    setShown(*_claimButton, mission.isFinished);
}

// Rebuilds the unit pictures and reports whether the town has all units. If 10 are needed and 7
// are in town, the amount turns red and the result is false. A unit that isn't in the town's map,
// or whose data is unknown, counts as lacking. Once the troops have left, the comparison is
// skipped, as they are no longer in town and would otherwise all turn red. The loop doesn't stop
// at the first lack, because each picture needs its own colour.
bool SpawnMissionRenderer::showUnits() {
    const bool haveLeft = _mission->get_isRunning() || _mission->isFinished;  // also true in the help's example
    bool areThere = true;
    _units->removeChildren(true);
    for (const auto& [unitId, amount] : _mission->neededUnits) {
        const auto unit = DataUnits::getUnitByID(unitId);
        const auto inTown = _unitsInTown.find(unitId);
        const bool isThere = haveLeft || (unit && inTown != _unitsInTown.end() && inTown->second >= amount);
        areThere = areThere && isThere;
        auto* const picture = _units->add<ImageWithBorder>((unit ? unit : DataUnits::getUnknownUnit())->textureId);
        picture->set_amountText(Markup(std::to_string(amount)));
        picture->set_amountTextFormat(
            TextFormatPool::getDefaultText(TextAlign::right, isThere ? TextFormatPool::WHITE : TextFormatPool::RED));
    }
    return areThere;
}

void SpawnMissionRenderer::showRewards() {
    _rewards->removeChildren(true);
    for (const auto& [type, amount] : _mission->rewards)
        _rewards
            ->add<ImageWithText>(iconOfReward(type), Markup(std::to_string(amount)),
                                 TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::INK))
            ->set_gap(scaled(4));
}

// A running mission shows the time left, others show their full length. With an end at 1000
// seconds and a server time of 940000 ms, 1000 * 1000 - 940000 leaves 60000 ms. The EXAMPLE
// mission keeps its full length even while it is marked as running. A negative rest becomes 0, as
// the end may pass before the mission's state changes.
void SpawnMissionRenderer::showCountdown() {
    const bool isCounting = _mission->get_isRunning() && _mission->missionIndex != SpawnMission::EXAMPLE;
    const double left =
        isCounting ? _mission->endsAtInSeconds * 1000 - _currentServerTimeMillis : _mission->cooldownInSeconds * 1000.0;
    _countdown->set_text(Markup(DateUtils::getDuration(std::max(left, 0.0))));
}

// The order decides if several reasons hold: a finished mission behind a closed gate says that its
// reward waits, not that the time is up. Missing units are never checked here, they are what
// remains when the other reasons are ruled out.
std::string_view SpawnMissionRenderer::obstacle() const {
    const auto& texts = _skin->mission;
    if (_mission->isFinished) return texts.rewardWaits;
    if (_mission->get_isRunning()) return texts.isUnderWay;
    return _isGateOpen ? texts.unitsAreMissing : texts.timeIsUp;
}

class SpawnMissionRendererMediator : public Mediator {
    void onRegister() override {
        _view->set_skin(SpawnSkin::of(_spawn->get_skin()));
        _view->on(SpawnMissionRenderer::SEND_MISSION, this, [this](int index) { _missions->sendMission(index); });
        _view->on(SpawnMissionRenderer::CLAIM_MISSION_REWARD, this, &SpawnMissionRendererMediator::claim);
        _view->on(SpawnMissionRenderer::SEND_MISSION_IMPOSSIBLE_TOOLTIP, this,
                  [this](std::string_view reason) { _toast->dispatch(_gettext(reason), true); });
        _activeTownChanged->add(this, &SpawnMissionRendererMediator::showUnits);
        _units->get_updateSignal().add(this, &SpawnMissionRendererMediator::showUnits);
        _beat->add(this, &SpawnMissionRendererMediator::showTime);
        // The signals tell only of later changes, so both values are fetched once by hand.
        showUnits();
        showTime();
    }

    // If the model knows no units for the active town, an empty map stands for them, and the
    // needed units then show as lacking.
    void showUnits() {
        _view->set_unitsInTown(_units->getUnitsOfTownInTown(_towns->get_activeTownId()).value_or(UnitCounts()));
    }
    // The gate's state is read with each heartbeat too, so the send button follows soon after the
    // happening ends.
    void showTime() {
        _view->set_currentServerTimeMillis(_heartbeat->get_currentServertime());
        _view->set_isGateOpen(_spawn->get_isHappeningActive());
    }

    // The reward isn't claimed at once. It goes to the overflow check together with a callback,
    // and the claim is made only when that callback runs. The index is captured by value, since
    // this call may have ended long before.
    void claim(int index) {
        _overflow->dispatch(
            make<CheckResourceOverflowData>(_missions->getMissionReward(index),
                                            Callable<>(this, [this, index] { _missions->claimMissionReward(index); })));
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatSignal> _beat;
    Inject<SpawnHappeningGeneralModel> _spawn;
    Inject<SpawnHappeningMissionsModel> _missions;
    Inject<SpawnMissionRenderer> _view;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
    Inject<UnitsModel> _units;
};

void wireSpawnMissionRenderer(Wiring& wiring) { wiring.mediator<SpawnMissionRenderer, SpawnMissionRendererMediator>(); }

}  // namespace korvadia
