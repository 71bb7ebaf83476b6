#pragma once

#include "controls/LayoutGroup.h"
#include "stage/Image.h"

namespace korvadia {

class Scroller;

// A rectangle of one colour that fades from one edge to the other.
class Gradient : public Quad {
public:
    enum Edge { BOTTOM, LEFT, TOP, RIGHT };
    Gradient(double width, double height, double alpha, Color color, Edge edge);
};

// Lies over a scroller, and darkens each edge beyond which there is more.
class ScrollerGradients : public LayoutGroup {
public:
    // Lays the gradients over the scroller, in place of the present ones.
    static void lay(Ref<ScrollerGradients> gradients, Scroller& scroller, Ref<ScrollerGradients>& present);

protected:
    ScrollerGradients();

    virtual void set_gradientVisible(Gradient::Edge edge, bool isVisible) = 0;

private:
    void follow(const Scroller& scroller);
};

class SimpleScrollerGradients : public ScrollerGradients {
public:
    SimpleScrollerGradients();  // the usual brown
    SimpleScrollerGradients(int size, double alpha, Color color);

    bool isShownAt(Gradient::Edge edge) const { return childAt(edge)->get_visible(); }

protected:
    void set_gradientVisible(Gradient::Edge edge, bool isVisible) override { childAt(edge)->set_visible(isVisible); }
};

}  // namespace korvadia
