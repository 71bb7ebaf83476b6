/*
 * Draws the task and the progress of one side of an island quest, with a layout for each kind of
 * challenge, and the card that holds such a layout. The base class builds the common frame of
 * text, parts and bar, and the derived constructors fill it from the side's configuration and
 * progress. Every percentage passes through showProgress(), where the state of the quest has the
 * last word. Waiting layouts are brought up to date by heartbeats, while the others are replaced
 * as a whole when the card shows a side again.
 */
#include "screens/islandquests/DescriptionLayouts.h"

#include "foundation/dates/DateUtils.h"
#include "models/gods/DataPowers.h"
#include "models/units/DataUnits.h"
#include "screens/islandquests/ProgressableLayoutFactory.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithIconAndText.h"
#include "ui/captions/ImageWithText.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/resourcebars/TripleResourceBar.h"
#include "widgets/units/UnitContainer.h"

namespace korvadia {

static constexpr const char* CENTRED = "MULTILINE ALIGN_CENTER";

BaseProgressableDescriptionLayout::BaseProgressableDescriptionLayout(Ref<IslandQuestProgressable> side,
                                                                     const std::string& task)
    : LayoutGroup(column({.gap = scaled(16), .across = Align::stretch})), _side(std::move(side)) {
    // The parameter has been moved from, so only _side may be used from here on. A completed quest
    // shows the completion text in place of its task, and an empty text hides the label.
    const std::string text = isSatisfied() ? _gettext("Quest completed.") : task;
    setShown(*add<Label>(text, CENTRED), !text.empty());
    _parts = add<LayoutGroup>(column({.gap = scaled(16), .across = Align::stretch}));
    // The derived constructors still add to the parts of a completed quest; those additions simply
    // stay hidden.
    setShown(*_parts, !isSatisfied());

    _progress = add<LayoutGroup>(column({.gap = scaled(6), .across = Align::center}));
    _bar = _progress->add<ProgressBarWithIconAndText>(_side->side == _side->SIDE_EVIL ? "red_progressbar"
                                                                                      : "blue_progressbar");
    _bar->set_touchable(false);
    // With a maximum of 100 the bar takes percentages directly.
    _bar->set_maximum(100);
    _bar->set_height(scaled(31));
    _bar->anchor().percentWidth(100);
    _progress->add<AssetLoadedImage>("subscreen_ornament_1");
    // Gives the bar a valid state for layouts that don't set any progress themselves: 0, or 100 if
    // the quest is completed.
    showProgress(0);
}

// The state overrides the arguments. A call with 40 and "4/10" shows just that while the quest is
// running; before it runs the bar is at 0 but keeps "4/10"; once it is completed the bar is at 100
// and the text becomes the general one with the percentage.
void BaseProgressableDescriptionLayout::showProgress(int percent, std::string text) {
    if (isSatisfied()) percent = 100, text.clear();
    if (_side->state != QuestState::RUNNING && !isSatisfied()) percent = 0;
    _bar->set_value(percent);
    _bar->set_text(text.empty() ? _gettext("Quest progress %1s%", percent) : std::move(text));
}

// Time

WaitLayout::WaitLayout(Ref<IslandQuestProgressable> side)
    : BaseProgressableDescriptionLayout(
          std::move(side),
          _gettext("You have to wait the following amount of time before you can complete this island quest:")) {
    _time = addCentred<ConstructionTime>(*_parts, "calibri-black-construction-time");
}

void WaitLayout::onHeartbeat(double serverTimeMs) {
    // The remaining time is cut off at zero, so a heartbeat after the end doesn't show a negative
    // time.
    _time->countDown(DateUtils::convertSecondsToFormattedString(std::max(0, _side->getRemainingTime(serverTimeMs))));
    showProgress(_side->getProgress(serverTimeMs));
}

BearEffectLayout::BearEffectLayout(Ref<IslandQuestProgressable> side, bool hasActiveEffect)
    : WaitLayout(std::move(side)) {
    const Json effect = _side->configuration["effect"];
    const auto power = DataPowers::getNewInstance(effect["id"].text());
    // The power can be null. Then its name and effects are left out and the icon falls back to
    // "unknown", while the rest of the layout is built as usual.
    if (power) {
        // Only set when the configuration has the key, so that otherwise the power keeps its own
        // value. Both this and the dynamic data come before the name and the effects are read
        // below.
        if (_side->configuration.view().has("cf")) power->set_cf(_side->configuration["cf"].integer());
        power->setDynamicData(effect);
    }
    _parts->add<Label>(_gettext("Your city will suffer the effects of the following effect for a short while:"),
                       CENTRED);
    auto* const line =
        _parts->add<LayoutGroup>(row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
    line->add<AssetLoadedImage>(power ? power->get_textureId() : "unknown");
    if (power) {
        line->add<Label>(power->get_name(), "BOLD");
        _parts->add<Label>("", CENTRED)->set_markup(power->get_effects());
    }
    if (hasActiveEffect)
        _parts->add<Label>(_gettext("This effect is already active on this city."),
                           "RED_TEXT BOLD MULTILINE ALIGN_CENTER");
}

// Units

static UnitGrid::Units fillUnitsContainer(Json totalsById) {
    UnitGrid::Units units;
    for (const auto& [id, total] : totalsById.members()) {
        // A total of zero or less and an id without a unit end alike in null and are skipped, so
        // totals of 5 and 0 give a single entry with 5.
        const auto unit = total.integer() > 0 ? DataUnits::getUnitByID(id) : nullptr;
        if (!unit) continue;
        unit->total = total.integer();
        units.push_back(unit);
    }
    return units;
}

AttackNpcLayout::AttackNpcLayout(Ref<IslandQuestProgressable> side, const std::string& title)
    : BaseProgressableDescriptionLayout(std::move(side)) {
    // The bar is not touched here and stays as the base class has set it, since the side's units
    // only describe the opponents and no progress.
    auto* const troops = _parts->add<UnitContainer>();
    troops->set_title(title);
    troops->set_gap(scaled(10));
    troops->updateData(fillUnitsContainer(_side->configuration["units"]));
}

CollectUnitsLayout::CollectUnitsLayout(Ref<IslandQuestProgressable> side)
    : BaseProgressableDescriptionLayout(std::move(side), _gettext("Units stationed so far")) {
    // This layout adds nothing to the parts, so they are hidden and leave no gap above the bar.
    setShown(*_parts, false);
    const int count = _side->progressData["count_units"].integer(),
              rally = _side->configuration["count_to_rally"].integer();
    // 12 of 48 units give 25 percent and the text "12/48". With 15 of 10 the percentage is held at
    // 100, while the text still says "15/10".
    showProgress(std::clamp(divideUp(100.0 * count, rally), 0, 100),
                 std::to_string(count) + "/" + std::to_string(rally));
    // The icon belongs to the count of units. A completed quest shows a percentage there instead,
    // so it gets none.
    if (!isSatisfied()) _bar->set_iconTextureName("main_resource_population_icon");
}

// Goods

SpendResourcesLayout::SpendResourcesLayout(Ref<IslandQuestProgressable> side)
    : BaseProgressableDescriptionLayout(std::move(side), _gettext("Resources already invested")) {
    _invested = _parts->add<TripleResourceBar>();
    _invested->set_touchable(false);
    const auto wanted = ResourcesVo::parse(_side->configuration["resources"]);
    const auto missing = _side->get_missingResources();
    // Summed as doubles, so that multiplying by 100 can't overflow an int and the division keeps
    // its fraction.
    double all = 0, given = 0;
    for (const std::string_view type : Resource::ALL) {
        // The record tells what is missing, so what has been given is worked out from it: 1000
        // wanted and 400 missing means 600 invested.
        const int most = wanted->getResourceAmount(type), invested = difference(most, missing->getResourceAmount(type));
        _invested->setMaxValue(most, type);
        _invested->setValue(invested, type);
        all += most, given += invested;
    }
    // The percentage is taken over all types together. 600 of 1000 in one and 0 of 500 in another
    // make 600 of 1500, which is 40. If nothing is wanted it is 0, which avoids a division by
    // zero.
    showProgress(all > 0 ? toInt(100 * given / all) : 0);
}

void SpendResourcesLayout::preview(const ResourcesVo& amounts) {
    // Only the offset changes. The invested values and the percentage stay, since the chosen
    // amounts have not been given yet.
    for (const std::string_view type : Resource::ALL) _invested->setOffset(amounts.getResourceAmount(type), type);
}

// The card

SideCard::SideCard(bool isGood) : LayoutGroup(column({.across = Align::stretch})) {
    auto* const banner = add<LayoutGroup>(
        column({.padding = {scaled(16), scaled(50), scaled(30), scaled(50)}, .across = Align::stretch}));
    banner->set_background(make<AssetLoadedScale3Image>(isGood ? "units_banner_blue" : "units_banner_red"));
    _deed = banner->add<Label>("", "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER");
    _sheet = add<LayoutGroup>(column({.gap = scaled(20), .padding = scaled(20), .across = Align::stretch}));
    _sheet->set_background(ground("quests_bg_square"));
    // A container of its own, so that show() can clear the challenge without touching the banner
    // or the sheet.
    _challenge = _sheet->add<LayoutGroup>(column({.across = Align::stretch}));
}

BaseProgressableDescriptionLayout* SideCard::show(const Ref<IslandQuestProgressable>& side, bool hasActiveEffect) {
    _deed->set_text(side->description);
    // Disposes of the previous layout, so a pointer returned by an earlier call must not be used
    // after this one.
    _challenge->removeChildren(true);
    return _challenge->add(ProgressableLayoutFactory::createDescriptionLayout(side, hasActiveEffect));
}

void wireDescriptionLayouts(Wiring& wiring) {
    wiring.mediator<WaitLayout, ExtendedHeartbeatMediator, IHeartbeatClient>();
    // Registered in its own right beside its base class, so that a layout with an effect gets its
    // heartbeats too.
    wiring.mediator<BearEffectLayout, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
