#pragma once

#include "widgets/holder/ListScreen.h"

namespace korvadia {

// A tab whose rows come and go by themselves.
class ActivityListScreen : public ListScreen<> {
protected:
    explicit ActivityListScreen(const std::string& emptyText) {
        _list->set_emptyText(emptyText);
        _list->set_dataProvider(make<ListCollection>());
    }
};

}  // namespace korvadia
