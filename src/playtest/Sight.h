#pragma once

#include <string>
#include <vector>

#include "stage/Container.h"

namespace korvadia {

class Stage;

// What is on the stage at one moment, as a player sees it. Good until time passes.
class Sight {
public:
    struct Thing {
        DisplayObject* view;
        Rect place;  // on the stage; of a plain container, none
        Rect room;   // what window and clips leave to it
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

    // All that nothing above them in the tree hides, the lowest first. They may be covered.
    const std::vector<Thing>& get_things() const { return _things; }
    std::vector<const Thing*> aboveShade() const;  // above the last that takes all touches

    // Whether it shows in this part of the stage, at all or well. Where something lies over it, the pixels decide.
    bool isSeen(const Thing& thing) const { return shows(thing, thing.inView(), FAINT); }
    bool isClear(const Thing& thing, const Rect& area) const { return shows(thing, area, CLEAR); }
    static bool isTaken(const DisplayObject* touched);  // by something: a page or row that has just come takes no taps
    bool isHit(const Thing& thing, Point at) const;     // a touch there goes to it, or to the control around it

    // Seen texts that contain this, the topmost first.
    std::vector<const Thing*> texts(const std::string& part = {}) const;
    bool hasText(const std::string& part) const;           // or "#name"
    static const std::string& textOf(const Thing& thing);  // empty: it is none

    template <class T>
    T* find() const {  // the topmost
        for (auto thing = _things.rbegin(); thing != _things.rend(); ++thing)
            if (auto* found = thing->as<T>()) return found;
        return nullptr;
    }

private:
    static constexpr int FAINT = 12, CLEAR = 56;  // of 255, in any colour

    void gather(DisplayObject& view, Matrix matrix, Thing outer);
    bool shows(const Thing& thing, const Rect& area, int contrast) const;
    bool mayBeCovered(const Thing& thing, const Rect& area) const;
    bool isTextSeen(const Thing& thing, const std::string& part) const;

    Stage& _stage;
    std::vector<Thing> _things;
};

// A container's children as they are drawn, whatever it shows to others.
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
