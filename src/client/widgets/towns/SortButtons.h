#pragma once

#include <map>

#include "models/town/TownModel.h"
#include "ui/Kit.h"

namespace korvadia {

// The orders in which a list of towns can be had. One of them is marked, at first the names'.
class SortButtons : public LayoutGroup {
public:
    using SortType = TownModel::SortType;
    static constexpr EventId<SortType> SORT_LIST_TRIGGERED{"sortListTriggered"};  // bubbles; for the marked one too

    explicit SortButtons(std::initializer_list<SortType> types);

    void setSelectedIcon(SortType type);  // one that has no button marks the names'

private:
    std::map<SortType, Button*> _buttons;
};

}  // namespace korvadia
