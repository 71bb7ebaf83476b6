/*
 * Flattens the display tree into a list in drawing order and answers from it what a player could
 * see, read or touch. The constructor walks down from the stage, and each view hands its matrix,
 * clipped room, allowed flaws and touchability on to its children. Visibility is judged by
 * geometry first and, where that can't settle it, by the stage's pixels with and without the view;
 * the text searches build on this. The entries point to live views, so the stage must not change
 * while a Sight is in use.
 */
#include "playtest/Sight.h"

#include <algorithm>
#include <cmath>

#include "controls/ListBase.h"
#include "controls/TextRenderer.h"
#include "screens/quests/GuidanceShadingUi.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

// The control to which the player would say that the text belongs: the button or row around it.
const DisplayObject* controlAround(const DisplayObject* view) {
    const DisplayObject* control = view;
    // A text renderer can be a control itself, so it is passed over; otherwise the search would
    // end inside the button instead of at it.
    while (control && (dynamic_cast<const TextRenderer*>(control) || !dynamic_cast<const Control*>(control)))
        control = control->get_parent();
    return control ? control : view;
}

int contrastOf(Color a, Color b) {
    // Only the three lowest bytes count, and the largest difference wins: 0x2B201B against
    // 0x2B2A1B gives 10, which is below FAINT.
    const auto in = [&](int shift) { return std::abs(int(a >> shift & 0xff) - int(b >> shift & 0xff)); };
    return std::max({in(0), in(8), in(16)});
}

}  // namespace

std::vector<DisplayObject*> childrenOf(DisplayObject& view) {
    std::vector<DisplayObject*> children;
    if (auto* const container = dynamic_cast<Container*>(&view))
        for (int i = 0; i < container->Container::numChildren(); ++i)
            children.push_back(container->Container::childAt(i));
    return children;
}

// A view counts as being in itself, and null is in nothing.
bool isIn(const DisplayObject* view, const DisplayObject* outer) {
    while (view && view != outer) view = view->get_parent();
    return view;
}

std::string placeText(const Rect& place) {
    const auto whole = [](double number) { return std::to_string(std::lround(number)); };
    return whole(place.x) + "," + whole(place.y) + " " + whole(place.width) + "x" + whole(place.height);
}

Sight::Sight(Stage& stage) : _stage(stage) {
    for (auto* view : childrenOf(stage))
        gather(*view, {}, {.room = stage.get_windowArea(), .allowed = Flaw::none, .isTouchable = true});
}

void Sight::gather(DisplayObject& view, Matrix matrix, Thing thing) {
    if (!view.get_hasVisibleArea()) return;
    const auto children = childrenOf(view);
    matrix = matrix * view.get_matrix();
    thing.view = &view;
    thing.isLeaf = children.empty();
    // A plain container keeps an empty place, so shows() turns it down at once.
    thing.place = thing.isLeaf || thing.as<Control>() ? matrix.bounds(view.localBounds()) : Rect{};
    thing.allowed = thing.allowed | view.get_allowed();
    thing.isTouchable = thing.isTouchable && view.get_touchable();
    _things.push_back(thing);
    if (thing.isLeaf) return;
    // The entry is already stored, so the clip narrows the room of the children but not that of
    // the view itself.
    if (const auto& clip = thing.as<Container>()->get_clip()) thing.room = thing.room.intersected(matrix.bounds(*clip));
    for (auto* child : children) gather(*child, matrix, thing);
}

std::vector<const Sight::Thing*> Sight::aboveShade() const {
    const Rect all = _stage.localBounds().grownBy(-1);
    std::vector<const Thing*> above;
    if (_stage.get_cover()) return above;
    for (auto& thing : _things) {
        const bool isWhole = thing.isTouchable && thing.as<Quad>() && thing.inView().intersected(all) == all;
        // Each further shade discards what was gathered before, so the list begins with the
        // topmost shade itself. Without a shade it holds everything.
        if (isWhole || thing.as<GuidanceShadingUi>()) above.clear();
        above.push_back(&thing);
    }
    return above;
}

// The search starts at the address after the thing, so it must be an element of _things and not a
// copy. Its own descendants don't cover it.
bool Sight::mayBeCovered(const Thing& thing, const Rect& area) const {
    return _stage.get_cover() || std::any_of(&thing + 1, _things.data() + _things.size(), [&](const Thing& over) {
               return over.isLeaf && !over.inView().intersected(area).isEmpty() && !isIn(over.view, thing.view);
           });
}

bool Sight::shows(const Thing& thing, const Rect& area, int contrast) const {
    if (area.intersected(thing.room).isEmpty()) return false;
    // For FAINT, a thing with nothing over it needs no pixels. CLEAR has to measure the contrast
    // even then.
    if (contrast == FAINT && !mayBeCovered(thing, area)) return true;
    const double alpha = thing.view->get_alpha();
    const auto with = _stage.readPixels(area);
    thing.view->DisplayObject::set_alpha(0);
    const auto without = _stage.readPixels(area);
    thing.view->DisplayObject::set_alpha(alpha);
    // One pixel that changes by at least the contrast is enough.
    return !std::ranges::equal(with, without, [&](Color a, Color b) { return contrastOf(a, b) < contrast; });
}

bool Sight::isTaken(const DisplayObject* touched) {
    return !dynamic_cast<const Stage*>(touched) && !dynamic_cast<const ListBase*>(touched);
}

bool Sight::isHit(const Thing& thing, Point at) const {
    const auto* const touched = _stage.hitTest(at);
    // A touch on the button's background counts for its label, and so does one taken by a parent
    // of the thing.
    return isTaken(touched) && (isIn(touched, controlAround(thing.view)) || isIn(thing.view, touched));
}

const std::string& Sight::textOf(const Thing& thing) {
    static const std::string none;
    const auto* const text = thing.as<Text>();
    return text ? text->get_plainText() : none;
}

bool Sight::isTextSeen(const Thing& thing, const std::string& part) const {
    const std::string& text = textOf(thing);
    return !text.empty() && text.find(part) != std::string::npos && isSeen(thing);
}

std::vector<const Sight::Thing*> Sight::texts(const std::string& part) const {
    std::vector<const Thing*> found;
    for (auto thing = _things.rbegin(); thing != _things.rend(); ++thing)
        if (isTextSeen(*thing, part)) found.push_back(&*thing);
    return found;
}

bool Sight::hasText(const std::string& part) const {
    const auto isSought = [&](const Thing& thing) {
        // A name must match as a whole, while a text need only contain the part.
        if (!part.starts_with('#')) return isTextSeen(thing, part);
        return thing.view->get_name() == part.substr(1) && isSeen(thing);
    };
    return std::any_of(_things.rbegin(), _things.rend(), isSought);
}

}  // namespace korvadia
