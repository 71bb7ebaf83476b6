#pragma once

#include "controls/Control.h"

namespace korvadia {

// Shows which part of a content is in view. Its look is a track and a thumb, which the theme gives it.
class ScrollBar : public Control {
public:
    explicit ScrollBar(bool isVertical);

    bool get_isVertical() const { return _isVertical; }
    void set_thumb(Ref<DisplayObject> thumb) { setPart(_thumb, std::move(thumb)); }
    void set_track(Ref<DisplayObject> track) { setPart(_track, std::move(track)); }
    void set_minThumbLength(double length) { change(_minThumbLength, length, LAYOUT); }

    // Where the view begins, and how much it shows, both as parts of the whole content.
    void show(double begin, double part);

protected:
    void initialize() override;
    void draw() override;

private:
    void setPart(Ref<DisplayObject>& part, Ref<DisplayObject> view);

    bool _isVertical;
    Ref<DisplayObject> _thumb, _track;
    double _minThumbLength = 24;
    double _begin = 0, _part = 1;
};

}  // namespace korvadia
