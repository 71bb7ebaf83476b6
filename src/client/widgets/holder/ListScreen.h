#pragma once

#include "ui/Kit.h"
#include "ui/lists/BaseList.h"
#include "ui/scroll/GlazeGradients.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

// A holder's screen with one list, below the parts that a subclass adds to `_head`. With a PagedList the list is read
// page by page.
template <class Base = BaseScreen, class ListView = BaseList>
class ListScreen : public Base {
protected:
    template <class... Values>
    explicit ListScreen(Values&&... values) : Base(std::forward<Values>(values)...) {
        ContentScrollContainer& content = *this->_contentContainer;
        content.set_showVerticalGradients(false);
        _page = content.add<LayoutGroup>(make<AnchorLayout>());
        _head = _page->add<LayoutGroup>(column({.across = Align::stretch}));
        _head->anchor().top(0).sides(0);
        _list = _page->add<ListView>();
        _list->anchor().top(0, _head).sides(0).bottom(0);
        _list->set_layout(column({.gap = 1, .padding = {0, 0, scaled(20), 0}, .across = Align::stretch}));
        _list->set_isSelectable(false);
        _list->set_gradients(make<GlazeGradients>());
        _list->set_emptyText("", "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER");
    }

    void refreshLayout() override {
        Base::refreshLayout();
        _page->resize(this->_contentContainer->get_width(), this->_contentContainer->get_height());
    }

    LayoutGroup* _page;  // as large as what is seen: the list scrolls by itself
    LayoutGroup* _head;
    ListView* _list;
};

}  // namespace korvadia
