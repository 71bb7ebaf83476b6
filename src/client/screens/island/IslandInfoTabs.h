#pragma once

#include "models/map/IslandInfoModel.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

// The data of each tab are the IslandInfoVo.
struct IslandInfoTabs {
    static constexpr const char *INFO = "IslandInfoScreen", *CITIES = "IslandInfoCitiesScreen",
                                *FARMTOWNS = "IslandInfoFarmtownsScreen";
};

// A tab that lists what stands on the island, or says that there is nothing.
class IslandListTab : public ListScreen<> {
protected:
    explicit IslandListTab(std::string emptyText)
        : _emptyText(_page->add<Label>(std::move(emptyText), "YELLOW_TEXT TRAJAN LARGE_TEXT MULTILINE ALIGN_CENTER")) {
        _emptyText->anchor().top(scaled(20)).sides(scaled(30));
        _emptyText->set_visible(false);
        _head->set_visible(false);
    }

    template <class Place>
    void showPlaces(const std::vector<Ref<Place>>& places) {
        _list->show(places);
        _emptyText->set_visible(places.empty());
        _head->set_visible(!places.empty());
    }

private:
    Label* _emptyText;
};

}  // namespace korvadia
