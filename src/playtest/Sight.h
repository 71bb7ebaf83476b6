#pragma once

#include <string>
#include <vector>

#include "stage/Container.h"

namespace korvadia {

class Stage;

// What is on the stage at one moment, as a player sees it. It is outdated as soon as time passes.
class Sight {
public:
    struct Thing {
        DisplayObject* view;
        Rect place;  // on the stage; a plain container has none
        Rect room;   // the part of the window that clips leave visible
        Flaw allowed;
        bool isTouchable;
        bool isLeaf;

        Rect inView() const { return place.intersected(room); }
        template <class T>
        T* as() const {
            return dynamic_cast<T*>(view);
        }
    };

    explicit Sight(Stage& stage);

    // Everything that isn't hidden by itself or by a parent, from the lowest to the topmost. Things may cover each
    // other.
    const std::vector<Thing>& get_things() const { return _things; }
    std::vector<const Thing*> aboveShade() const;  // the things above the topmost shade that takes all touches

    // Whether a thing is visible at all, or clearly visible in this part of the stage. If something lies over it, the
    // pixels decide.
    bool isSeen(const Thing& thing) const { return shows(thing, thing.inView(), FAINT); }
    bool isClear(const Thing& thing, const Rect& area) const { return shows(thing, area, CLEAR); }
    // whether the touch has met something; a new page or row takes no taps at first
    static bool isTaken(const DisplayObject* touched);
    // whether a touch there reaches the thing, or the control around it
    bool isHit(const Thing& thing, Point at) const;

    // The visible texts that contain `part`, the topmost first.
    std::vector<const Thing*> texts(const std::string& part = {}) const;
    bool hasText(const std::string& part) const;           // `part` may also be "#name"
    static const std::string& textOf(const Thing& thing);  // empty: the thing is no text

    template <class T>
    T* find() const {  // gives the topmost view of this type
        for (auto thing = _things.rbegin(); thing != _things.rend(); ++thing)
            if (auto* found = thing->as<T>()) return found;
        return nullptr;
    }

private:
    static constexpr int FAINT = 12, CLEAR = 56;  // the least difference in a colour that counts, of 255

    void gather(DisplayObject& view, Matrix matrix, Thing outer);
    bool shows(const Thing& thing, const Rect& area, int contrast) const;
    bool mayBeCovered(const Thing& thing, const Rect& area) const;
    bool isTextSeen(const Thing& thing, const std::string& part) const;

    Stage& _stage;
    std::vector<Thing> _things;
};

// All children of a container that are drawn, even if it hides them from others.
std::vector<DisplayObject*> childrenOf(DisplayObject& view);
bool isIn(const DisplayObject* view, const DisplayObject* outer);
template <class T>
T* around(const DisplayObject* view) {
    for (auto* outer = view ? view->get_parent() : nullptr; outer; outer = outer->get_parent())
        if (auto* found = dynamic_cast<T*>(outer)) return found;
    return nullptr;
}
std::string placeText(const Rect& place);  // "10,20 300x40"

}  // namespace korvadia
