#pragma once

#include "widgets/holder/ListScreen.h"

namespace korvadia {

// A list above something that does not scroll with it, while that is to be seen.
template <class Foot, class Base = BaseScreen, class ListView = BaseList>
class ListWithFoot : public ListScreen<Base, ListView> {
protected:
    template <class... Values>
    explicit ListWithFoot(Values&&... values) : _foot(this->template add<Foot>(std::forward<Values>(values)...)) {}

    void refreshLayout() override {
        _foot->set_width(this->get_width());
        ListScreen<Base, ListView>::refreshLayout();
        if (!_foot->get_visible()) return;
        this->setContentContainerDimensionsWithEditbar(*_foot);
        _foot->set_y(this->get_height() - LayoutItem(*_foot).height());
        this->_page->resize(this->_contentContainer->get_width(), this->_contentContainer->get_height());
    }
    void childLayoutChanged(DisplayObject& child) override {
        if (&child == _foot && !this->_isPlacing) this->invalidate(Control::SIZE);
        ListScreen<Base, ListView>::childLayoutChanged(child);
    }

    Foot* const _foot;
};

}  // namespace korvadia
