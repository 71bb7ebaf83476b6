#pragma once

#include "controls/Control.h"

namespace korvadia {

class Touches;

// Chooses a number by a thumb on a track. CHANGE comes with each new value, by the player or by code; END_INTERACTION
// when the player lets go.
class Slider : public Control {
public:
    explicit Slider(std::string styleName = {}, bool isVertical = false);

    // Held within the range, on steps counted from the minimum or at the maximum; step 0 allows any value.
    double get_value() const { return _value; }
    virtual void set_value(double value);
    double get_minimum() const { return _minimum; }
    void set_minimum(double minimum) { setRange(minimum, _maximum); }
    double get_maximum() const { return _maximum; }
    void set_maximum(double maximum) { setRange(_minimum, maximum); }
    void setRange(double minimum, double maximum);
    double get_step() const { return _step; }
    void set_step(double step);

    void set_track(Ref<DisplayObject> track) { setPart(_track, std::move(track), 0); }
    void set_thumb(Ref<DisplayObject> thumb) { setPart(_thumb, std::move(thumb), 100); }
    DisplayObject* get_thumb() const { return _thumb.get(); }
    void set_pressedThumb(Ref<DisplayObject> thumb) { setPart(_pressedThumb, std::move(thumb), 100); }
    void set_thumbTouchSize(double width, double height) { _thumbTouch = {width, height}; }

    DisplayObject* hitTest(Point local, bool forTouch = true) override;
    void touchTaken(int touchId) override;

protected:
    void initialize() override;
    void draw() override;
    void onLeaveStage() override;

    void setExactValue(double value);  // between steps, too
    Point get_thumbCenter() const;

private:
    void setPart(Ref<DisplayObject>& part, Ref<DisplayObject> view, int index);
    void setValue(double value);
    double limited(double value) const;
    double stepped(double value) const;
    bool isOnThumb(Point local) const;
    double along(Point at) const { return _isVertical ? -at.y : at.x; }
    bool isAlong(Point way) const;
    void onTouch(const Touches& touches);
    void moveTo(double along);
    void endTouch();

    double _value = 0, _minimum = 0, _maximum = 0, _step = 0;
    double _wanted = 0;  // the value as it was set, as the range may be set later
    Ref<DisplayObject> _track, _thumb, _pressedThumb;
    Point _thumbTouch;
    bool _isVertical;
    int _touchId = -1;
    bool _isDragging = false;
    Point _touchedAt;  // where the finger began
    double _grip = 0;  // and how far beside the thumb's centre, along the track
};

}  // namespace korvadia
