#pragma once

#include <map>

#include "models/town/TownModel.h"
#include "ui/Kit.h"

namespace korvadia {

// Buttons for the order of a list of towns. The chosen one is marked, at first "by name".
class SortButtons : public LayoutGroup {
public:
    using SortType = TownModel::SortType;
    // bubbles; also raised for the button that is marked already
    static constexpr EventId<SortType> SORT_LIST_TRIGGERED{"sortListTriggered"};

    explicit SortButtons(std::initializer_list<SortType> types);

    void setSelectedIcon(SortType type);  // an order without a button marks "by name"

private:
    std::map<SortType, Button*> _buttons;
};

}  // namespace korvadia
