/*
 * Keeps the full list of commands and shows those whose types are not filtered out. New commands
 * are sorted, the filter row is made if it is missing, and the list is refreshed. A tap on a
 * filter bubbles its type to the screen, which toggles it in the set of hidden types and picks
 * again from the full list, without a new request. showDescription() instead fills the screen with
 * the advisor's text and leaves the list without data.
 */
#include "screens/activities/CommandOverviewScreen.h"

#include <algorithm>

#include "models/premium/DataAdvisor.h"
#include "ui/WidgetTools.h"
#include "widgets/promotion/AdvisorDescription.h"

namespace korvadia {

// A filter for one type of command. It is pale while that type is hidden.
class FilterElement : public Button {
public:
    static constexpr EventId<const std::string&> FILTER_EVENT{"filterElement.filterEvent"};  // bubbles, with the type

    explicit FilterElement(std::string filterType, const char* textureId) : _filterType(std::move(filterType)) {
        set_name("Filter." + _filterType);
        set_icon(make<AssetLoadedImage>(textureId));
    }

private:
    void trigger() override {
        // The alpha is the button's only state: 1 turns to 0.4, and anything below 1 turns back to
        // 1. The screen toggles its set on the same event, so both must start with the type shown
        // to stay in step.
        set_alpha(get_alpha() < 1 ? 1 : 0.4);
        bubble(FILTER_EVENT, _filterType);
    }

    const std::string _filterType;
};

void CommandOverviewScreen::set_commands(IngameCommands commands) {
    _commands = std::move(commands);
    // The list's heartbeat looks only at the first item, so the earliest must stand there. The
    // stable sort keeps commands with equal finish times in the order in which they came.
    std::ranges::stable_sort(_commands, IngameCommandData::sortByFinishTimes);
    // Made only once, so the player's choice of filters outlives new lists.
    if (!_filters) addFilters();
    refreshList();
}

void CommandOverviewScreen::addFilters() {
    using Filter = std::pair<const char*, const char*>;
    // The kind of world is read here, once, and decides the last filter. A command whose type has
    // no filter here can't be hidden.
    const Filter filters[]{{"attack_land", "filter_attack_land"},
                           {"support", "filter_support"},
                           {"attack_sea", "filter_attack_sea"},
                           {"attack_spy", "filter_attack_spy"},
                           {"farm_attack", "filter_attack_farm"},
                           {"abort", "filter_abort"},
                           _isRevoltWorld ? Filter{"revolt", "filter_attack_revolt"}
                                          : Filter{"attack_takeover", "filter_attack_takeover"}};
    _filters = _head->add<LayoutGroup>(row({.padding = scaled(12)}));
    for (const auto& [type, textureId] : filters)
        _filters->add<FilterElement>(type, textureId)->anchor().percentWidth(100);
    _filters->on(FilterElement::FILTER_EVENT, this, &CommandOverviewScreen::onFilteredTypesChanged);
}

void CommandOverviewScreen::onFilteredTypesChanged(const std::string& type) {
    // erase() returns 0 if the type was not hidden, and then it is inserted: the first tap hides a
    // type, the second shows it again.
    if (!_filteredCommandTypes.erase(type)) _filteredCommandTypes.insert(type);
    refreshList();
}

void CommandOverviewScreen::refreshList() {
    IngameCommands shown = _commands;
    // Removing items keeps the order, so the earliest shown command still comes first. The list
    // doesn't know the hidden ones, so their end raises no event.
    std::erase_if(shown, [this](auto& command) { return _filteredCommandTypes.contains(command->commandType); });
    showCommands(shown);
}

void CommandOverviewScreen::showDescription() {
    _head->add<AdvisorDescription>(
        DataAdvisor::TYPE_CURATOR,
        _gettext("The administrator gives you access to the command overview. This provides you with a clear and "
                 "efficient overview of all your troop movements."));
    showNothing();
    addPromotionFrame(DataAdvisor::TYPE_CURATOR);
}

}  // namespace korvadia
