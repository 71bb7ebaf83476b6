/*
 * Lists the cities of an island, sorted by name or by points, and opens the profile of the tapped
 * one. The chosen order lives in the navigation object and not in the screen, so the list, the
 * sort buttons and the way back all read the same value. Both new data and a new choice of order
 * go through sorted(), which takes the order from there.
 */
#include <algorithm>

#include "core/Text.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/island/IslandInfoTabs.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/towns/PlaceRow.h"
#include "widgets/towns/SortButtons.h"

namespace korvadia {

class IslandInfoCityItemRenderer : public PlaceRow<IslandInfoTownVo> {
public:
    IslandInfoCityItemRenderer() { _body->add<AssetLoadedImage>("arrow_detailview_right"); }

private:
    void show(const IslandInfoTownVo& town) override {
        _name->set_text(town.name);
        _points->set_number(town.points);
        // An empty player name marks a city without an owner.
        _owner->set_text(town.playerName.empty() ? _gettext("Abandoned city") : town.playerName);
    }

    Figure* _points = _figures->add<Figure>("filter_points_icon");
    Figure* _owner = _figures->add<Figure>("city_info_player");
};

class IslandInfoTownsScreen : public ListScreen<> {
public:
    IslandInfoTownsScreen() {
        _list->set_emptyText(_gettext("There are no cities on this island, yet."));
        _list->set_rowClass<IslandInfoCityItemRenderer>();
        on(SortButtons::SORT_LIST_TRIGGERED, this, [this](TownModel::SortType order) {
            // This must come before sorted(), which finds the order through get_order(); otherwise
            // the list would appear in the previous order.
            _navVO->deeplinkAdditionalProperties = int(order);  // kept for the way back
            _list->show(sorted());
        });
        setShown(*_sortButtons, false);  // hidden until there are towns to sort
    }

private:
    void refreshData() override {
        _sortButtons->setSelectedIcon(get_order());
        setShown(*_sortButtons, !_data.object<IslandInfoVo>()->towns.empty());
        _list->refresh(sorted());
    }

    TownModel::SortType get_order() const {
        const Value& chosen = _navVO->deeplinkAdditionalProperties;
        // Without a choice so far the order is by name. The value was stored as an int and is
        // turned back into the enum here.
        return chosen.isNone() ? TownModel::SORT_BY_NAME : chosen.as<TownModel::SortType>();
    }

    // Sorts the vector inside the island record itself and returns a reference to it, so the order
    // of the record's towns changes and the reference depends on that record.
    const std::vector<Ref<IslandInfoTownVo>>& sorted() {
        auto& towns = _data.object<IslandInfoVo>()->towns;
        std::ranges::stable_sort(towns, {}, [](const auto& town) { return lowerCase(town->name); });
        if (get_order() == TownModel::SORT_BY_POINTS)
            std::ranges::stable_sort(towns, std::greater(), [](const auto& town) { return town->points; });
        return towns;
    }

    SortButtons* _sortButtons =
        _head->add(make<SortButtons>(std::initializer_list{TownModel::SORT_BY_NAME, TownModel::SORT_BY_POINTS}));
};

class IslandInfoCitiesMediator : public BaseMediator<IslandInfoTownsScreen> {
    void onRegister() override {
        _view->on(IslandInfoCityItemRenderer::TAPPED, this,
                  [this](Ref<IslandInfoTownVo> town) { _navigator->openTownProfileScreen(town->id); });
    }

    Inject<ViewstateNavigator> _navigator;
};

void wireIslandInfoTownsScreen(Wiring& wiring) {
    wiring.holderScreen<IslandInfoTownsScreen, IslandInfoCitiesMediator>(ViewStates::ISLAND_INFO,
                                                                         IslandInfoTabs::CITIES);
}

}  // namespace korvadia
