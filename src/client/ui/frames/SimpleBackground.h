#pragma once

#include "controls/Control.h"

namespace korvadia {

class Procession;

// The paper of screens, with shadows at its edges.
class SimpleBackground : public Control {
public:
    SimpleBackground() : SimpleBackground(Point()) {}

    void showProcessionOf(std::string_view screenId, Control& screen);

    // The paper's area, in the parent's coordinates.
    int get_visibleX() const { return static_cast<int>(get_x() + _inset.x); }
    int get_visibleY() const { return static_cast<int>(get_y() + _inset.y); }
    int get_visibleWidth() const { return static_cast<int>(get_width() - 2 * _inset.x); }
    int get_visibleHeight() const { return static_cast<int>(get_height() - 2 * _inset.y); }

protected:
    explicit SimpleBackground(Point inset);
    void draw() override;

private:
    Point _inset;
    DisplayObject* _layers[4];
    Procession* _procession = nullptr;
};

// The same with a line round it, as pop-up screens have it.
class BackgroundWithBorder : public SimpleBackground {
public:
    BackgroundWithBorder();

    void set_showTopBottomOrnaments(bool shows);

protected:
    void draw() override;

private:
    DisplayObject *_stroke, *_topOrnament, *_bottomOrnament;
};

}  // namespace korvadia
