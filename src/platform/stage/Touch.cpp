/*
 * Finds the touches that concern an object by climbing from the target of a touch through its
 * parents. The pointers returned lead into the list that the event was made from and are valid no
 * longer than that list.
 */
#include "stage/Touch.h"

#include <algorithm>

#include "stage/Container.h"

namespace korvadia {

namespace {

// A touch without a target concerns no object, as the climb then starts at null.
bool concerns(const Touch& touch, const DisplayObject& object) {
    const DisplayObject* view = touch.target.get();
    while (view && view != &object) view = view->get_parent();
    return view;
}

}  // namespace

const Touch* Touches::on(const DisplayObject& object) const {
    const auto found = std::ranges::find_if(_all, [&](auto& touch) { return concerns(touch, object); });
    return found == _all.end() ? nullptr : &*found;
}

const Touch* Touches::on(const DisplayObject& object, TouchPhase phase) const {
    const auto found =
        std::ranges::find_if(_all, [&](auto& touch) { return touch.phase == phase && concerns(touch, object); });
    return found == _all.end() ? nullptr : &*found;
}

// A finger that has just been lifted still counts, as the event carries it once more: with two
// fingers on the object and one ending, the result is 2.
int Touches::countOn(const DisplayObject& object) const {
    return std::ranges::count_if(_all, [&](auto& touch) { return concerns(touch, object); });
}

const Touch* Touches::withId(int id) const {
    const auto found = std::ranges::find(_all, id, &Touch::id);
    return found == _all.end() ? nullptr : &*found;
}

}  // namespace korvadia
