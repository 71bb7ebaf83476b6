#pragma once

#include <initializer_list>

#include "controls/Control.h"

namespace korvadia {

// Places views of one area from top to bottom, at once. For screens that lay out by themselves:
//     Column column(*_content, scaled(20));
//     column.centered(_picture);
//     column.row(_minimum, _amount, _maximum);
//     column.rest(_list);
class Column {
public:
    Column(const DisplayObject& area, double gap, double margin = 0);
    Column(const Rect& area, double gap) : _area(area), _gap(gap), _y(area.y) {}

    void centered(DisplayObject* view, double width = 0);
    void stretched(DisplayObject* view, double height = 0);
    void left(DisplayObject* view) { put(*view, _area.x); }
    void right(DisplayObject* view);
    template <class... Views>
    void row(Views*... views) {
        place({views...});
    }
    // All of them in what is left, one over the other.
    template <class... Views>
    void rest(Views*... views) {
        for (DisplayObject* view : {static_cast<DisplayObject*>(views)...}) fill(*view);
    }
    void space(double height) { _y += height; }

    double get_y() const { return _y; }  // where the next one goes

private:
    void place(std::initializer_list<DisplayObject*> views);
    void fill(DisplayObject& view);
    void put(DisplayObject& view, double x);

    Rect _area;
    double _gap;
    double _y;
};

}  // namespace korvadia
