#pragma once

#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

// A screen with a part at its lower edge that does not scroll with the content. A hidden part takes no room.
template <class Foot, class Base = BaseScreen>
class ScreenWithFoot : public Base {
protected:
    template <class... Values>
    explicit ScreenWithFoot(Values&&... values) : _foot(this->template add<Foot>(std::forward<Values>(values)...)) {}

    void refreshLayout() override {
        _foot->set_width(this->get_width());
        if (!_foot->get_visible()) return Base::refreshLayout();
        this->setContentContainerDimensionsWithEditbar(*_foot);
        _foot->set_y(this->get_height() - LayoutItem(*_foot).height());
    }
    void childLayoutChanged(DisplayObject& child) override {
        if (&child == _foot && !this->_isPlacing) this->invalidate(Control::SIZE);
        Base::childLayoutChanged(child);
    }

    Foot* const _foot;
};

}  // namespace korvadia
