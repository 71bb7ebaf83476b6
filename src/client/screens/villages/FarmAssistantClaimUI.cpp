/*
 * Lets the player choose how long to claim for and shows what the ticked villages would yield and
 * what it costs in mood. New villages, a change of the radio buttons and each heartbeat all end in
 * update, which computes everything anew from the selected option, the villages and the server's
 * time. The button sends no request itself: it bubbles CLAIM with the chosen option for a parent
 * to handle.
 */
#include "screens/villages/FarmAssistantClaimUI.h"

#include <algorithm>

#include "controls/ToggleButton.h"
#include "foundation/dates/DateUtils.h"
#include "models/academy/DataResearches.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

void ClaimTimes::set_claimData(const DataFarmtowns::Options& options) {
    const auto timesOf = [](const auto& options) {
        std::vector<int> times;
        for (const auto& option : options) times.push_back(option->timeInSeconds);
        return times;
    };
    // The radio buttons are rebuilt only when the durations differ, so a reload with the same
    // times, say 300 and 1200 seconds, keeps the player's selection. The options are replaced in
    // either case, as their yields may have changed.
    const bool areSame = timesOf(options) == timesOf(_options);
    _options = options;
    if (areSame) return;
    removeChildren(true);
    _group = make<ToggleGroup>();
    for (const auto& option : _options) {
        const std::string time = DateUtils::convertSecondsToFormattedString(option->timeInSeconds);
        add<Radio>(_group, time, "light-radio")->set_name("time." + std::to_string(option->timeInSeconds));
    }
    _group->on(CHANGE, this, [this] { raise(SELECTION_CHANGED); });
}

Ref<ClaimData> ClaimTimes::get_selected() const {
    // A negative index, with no radio selected, counts as the first option. Empty options must be
    // tested first, because the group may not exist yet.
    return _options.empty() ? nullptr : _options[std::max(0, _group->get_selectedIndex())];
}

ResourceFigures::ResourceFigures() : LayoutGroup(row({.gap = scaled(22)})) {
    for (std::size_t i = 0; i < std::size(Resource::ALL); ++i)
        _figures[i] = add<Figure>("main_resource_" + std::string(Resource::ALL[i]) + "_icon");
}

void ResourceFigures::show(std::size_t resource, int amount, bool isTooMuch) {
    _figures[resource]->set_number(amount);
    _figures[resource]->set_isLacking(isTooMuch);
}

// Looting counts twice: _times multiplies both the yield and the loss of mood.
FarmAssistantClaimUI::FarmAssistantClaimUI(bool isLootUI)
    : LayoutGroup(column({.gap = scaled(10), .padding = {scaled(10), 0, 0, 0}, .across = Align::center})),
      _times(isLootUI ? 2 : 1) {
    _options->anchor().percentWidth(100);
    _options->on(ClaimTimes::SELECTION_CHANGED, this, &FarmAssistantClaimUI::update);
    _ribbon = add<ActionRibbon>(isLootUI ? _gettext("Loot") : _gettext("verb|Demand"));
    _ribbon->set_height(scaled(100));
    _ribbon->anchor().percentWidth(100);
    _ribbon->button->set_name("claim");
    _ribbon->button->on(TRIGGERED, this, [this] {
        if (const auto claim = _options->get_selected()) bubble(CLAIM, claim);
    });
}

void FarmAssistantClaimUI::set_villages(Ref<FarmAssistantFarmTownsDataVo> villages) {
    _villages = std::move(villages);
    _options->set_claimData(_villages->claimData);
    update();
}

void FarmAssistantClaimUI::onHeartbeat(double serverTimeMs) {
    _serverTimeMs = serverTimeMs;
    // A heartbeat can come before the villages. Its time is kept for the first update, and later
    // beats let villages count as soon as their rest is over.
    if (_villages) update();
}

void FarmAssistantClaimUI::update() {
    const auto claim = _options->get_selected();
    const auto isTicked = [](auto& village) { return village->isCurrentlySelected; };
    _ribbon->button->set_isEnabled(claim && std::ranges::any_of(_villages->farmTowns, isTicked));
    const int amount = claim ? getAmount(*claim) : 0;
    for (std::size_t i = 0; i < std::size(Resource::ALL); ++i) {
        const double stock = _villages->city->resources->getResourceAmount(Resource::ALL[i]);
        // With a stock of 900 and a cap of 1000, a yield of 150 is marked, while one of 100 just
        // fits and isn't.
        _amounts->show(i, amount, stock + amount > _villages->resourceCap);
    }
    // A reduction of 5 becomes "-10%" when looting and "-5%" when demanding. Without a claim, or
    // with forced loyalty, it reads "0%" without a minus sign.
    const int mood =
        claim && !_villages->isForcedLoyaltyActive ? boundedInt(double(_times) * claim->moodReductionAmount) : 0;
    _mood->set_text(_gettext("Mood: %1s", (mood > 0 ? "-" : "") + std::to_string(mood) + "%"));
    setShown(*_mood, _villages->hasMoods);
}

// The yield of the ticked villages, without those that still rest.
int FarmAssistantClaimUI::getAmount(const ClaimData& claim) const {
    const double bonus =
        _villages->hasMoods && _villages->hasDiplomacyResearched ? DataResearches::DIPLOMACY_BONUS_RESOURCES_FACTOR : 1;
    double amount = 0;
    for (const auto& village : _villages->farmTowns) {
        const double plain = claim.getClaimAmountForLevel(village->level);
        const double goods = roundNearest(plain * bonus);
        // The village's time is in seconds and the server's in milliseconds, hence the division. A
        // level without a claim amount gives NaN, which would spoil the whole sum and is left out.
        // The hymn's share is rounded down before the doubling: 35 goods at 10 percent give 38,
        // and looting 76, not 77. With only 60 goods left in the village, it adds 60.
        if (village->isCurrentlySelected && village->lootableAtUTC < _serverTimeMs / 1000 && !std::isnan(plain))
            amount += std::min(village->goodsLeft, _times * (goods + std::floor(goods * _villages->hymnPercent / 100)));
    }
    return boundedInt(amount);
}

void wireFarmAssistantClaimUI(Wiring& wiring) {
    wiring.mediator<FarmAssistantClaimUI, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
