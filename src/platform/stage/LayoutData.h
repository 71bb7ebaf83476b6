#pragma once

#include <array>
#include <optional>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class DisplayObject;

// Points to a view without keeping it.
class WeakView {
public:
    WeakView(DisplayObject* view = nullptr);
    DisplayObject* get() const;  // null once the view has ended
    bool operator==(const WeakView& other) const { return get() == other.get(); }

private:
    friend class DisplayObject;
    struct Life : Counted {
        DisplayObject* view = nullptr;
    };
    struct Owner {
        Ref<Life> life;
        ~Owner() {
            if (life) life->view = nullptr;
        }
    };
    Ref<Life> _life;
};

// How the layout above it places a view:
//     title->anchor().top(10).centerX();
//     text->anchor().top(5, title).left(20).right(20);
class LayoutData : public Counted {
public:
    enum Side { TOP, RIGHT, BOTTOM, LEFT, CENTER_X, CENTER_Y };
    struct Anchor {
        std::optional<double> offset;  // empty: not anchored on this side
        WeakView to;                   // none: the group itself
        bool operator==(const Anchor&) const = default;
    };

    // Distances to the edges of the group, or to the near edge of another view. Two opposite distances stretch the
    // view.
    LayoutData& top(std::optional<double> offset, DisplayObject* to = nullptr) { return set(TOP, offset, to); }
    LayoutData& right(std::optional<double> offset, DisplayObject* to = nullptr) { return set(RIGHT, offset, to); }
    LayoutData& bottom(std::optional<double> offset, DisplayObject* to = nullptr) { return set(BOTTOM, offset, to); }
    LayoutData& left(std::optional<double> offset, DisplayObject* to = nullptr) { return set(LEFT, offset, to); }
    LayoutData& centerX(std::optional<double> offset = 0, DisplayObject* to = nullptr) {
        return set(CENTER_X, offset, to);
    }
    LayoutData& centerY(std::optional<double> offset = 0, DisplayObject* to = nullptr) {
        return set(CENTER_Y, offset, to);
    }
    LayoutData& center() { return centerX().centerY(); }
    LayoutData& sides(double offset) { return left(offset).right(offset); }
    LayoutData& fill(double offset = 0) { return sides(offset).top(offset).bottom(offset); }

    // The view's size in percent of the group's; along a row or column, of the room that the other views leave.
    LayoutData& percentWidth(std::optional<double> percent) { return set(_percentWidth, percent); }
    LayoutData& percentHeight(std::optional<double> percent) { return set(_percentHeight, percent); }

    const Anchor& get(Side side) const { return _anchors[side]; }
    std::optional<double> get_percentWidth() const { return _percentWidth; }
    std::optional<double> get_percentHeight() const { return _percentHeight; }

    Signal<> changed;

    // For a picture that a layout has stretched: the size that it had before, and the one that the layout gave it.
    struct Stretch {
        double own = 0;
        std::optional<double> to;
    };
    Stretch stretchedWidth, stretchedHeight;

private:
    LayoutData& set(Side side, std::optional<double> offset, DisplayObject* to);
    LayoutData& set(std::optional<double>& percent, std::optional<double> value);

    std::array<Anchor, 6> _anchors;
    std::optional<double> _percentWidth, _percentHeight;
};

}  // namespace korvadia
