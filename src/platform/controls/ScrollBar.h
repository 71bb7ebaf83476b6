#pragma once

#include "controls/Control.h"

namespace korvadia {

// Shows which part of a content is in view. Its thumb comes from the theme.
class ScrollBar : public Control {
public:
    explicit ScrollBar(bool isVertical, std::string styleName = {});

    bool get_isVertical() const { return _isVertical; }
    void set_thumb(Ref<DisplayObject> thumb);
    void set_minThumbLength(double length) { change(_minThumbLength, length, LAYOUT); }

    // Where the view begins and how much it shows, both as parts of the whole.
    void show(double begin, double part);

protected:
    void initialize() override;
    void draw() override;

private:
    bool _isVertical;
    Ref<DisplayObject> _thumb;
    double _minThumbLength = 24;
    double _begin = 0, _part = 1;
};

}  // namespace korvadia
