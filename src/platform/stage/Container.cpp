/*
 * Keeps an ordered list of children and passes drawing, touches, bounds and disposal on to them.
 * Changes to the list end in orderChanged(), which reports the change and calls the hook for
 * subclasses. Events go out in the middle of adding and removing, and their listeners may change
 * the tree, so the code checks the parent again after each. Calls that name Container:: outright
 * go past overrides, as a subclass may show its callers other children than the real ones.
 */
#include "stage/Container.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/Loop.h"
#include "stage/KeptPicture.h"
#include "stage/RenderTexture.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

constexpr double flatMargin = 8;  // texts may glow beyond their bounds
constexpr double flatLargest = 2048;

}  // namespace

// Defined here, like the destructor, because the unique_ptr needs the whole KeptPicture type,
// which the header only declares.
Container::Container() = default;

// Children that are referenced elsewhere live on, and must not point to a container that is gone.
Container::~Container() {
    for (auto& child : _children) child->_parent = nullptr;
}

void Container::addChildAt(Ref<DisplayObject> child, int index) {
    if (child->_parent == this) {
        Container::setChildIndex(child.get(), index);
        return;
    }
    // Walking up from here finds the child if it is this container or holds it; adding it would
    // close a loop.
    for (const DisplayObject* above = this; above; above = above->_parent)
        if (above == child.get()) throw std::invalid_argument("A view can't be put into itself");
    child->removeFromParent();
    // Clamped only now, as leaving the old parent sends events whose listeners may change this
    // list.
    index = std::clamp(index, 0, static_cast<int>(_children.size()));
    _children.insert(_children.begin() + index, child);
    child->_parent = this;
    orderChanged();
    child->bubble(ADDED);
    // A listener of ADDED may have taken the child away again.
    if (_stage && child->_parent == this) _stage->enter(*child);
}

void Container::removeChild(DisplayObject* child, bool dispose) {
    if (!child || child->_parent != this) return;
    const Ref<DisplayObject> kept = child;
    // Pointers to the child that callers still hold stay good until the turn ends.
    Loop::current().keepForTurn(kept);
    // Sent while the child still has its parent, so the event can climb the tree. A listener may
    // remove the child itself, and then nothing is left to do.
    child->bubble(REMOVED);
    if (child->_parent != this) return;
    if (_stage)
        _stage->leave(*child, dispose);
    else {
        detach(*child);
        if (dispose) child->dispose();
    }
}

// The child must be in the list, and the caller must hold a reference, as erasing drops the
// container's own.
void Container::detach(DisplayObject& child) {
    child._parent = nullptr;
    _children.erase(std::find(_children.begin(), _children.end(), &child));
    orderChanged();
}

void Container::orderChanged() {
    changed();
    onChildrenChanged();
}

void Container::removeChildren(bool dispose) {
    // A copy, as each removal changes the list. Children that a listener has already moved
    // elsewhere are skipped by removeChild().
    const auto all = _children;
    for (auto child = all.rbegin(); child != all.rend(); ++child) Container::removeChild(child->get(), dispose);
}

void Container::setChildIndex(DisplayObject* child, int index) {
    const int old = Container::childIndex(child);
    if (old < 0) throw std::invalid_argument("Not a child of this container");
    index = std::clamp(index, 0, static_cast<int>(_children.size()) - 1);
    if (index == old) return;
    const auto from = _children.begin() + old, to = _children.begin() + index;
    // The index is the final place. In A B C D, moving A to 2 gives B C A D, and moving D to 1
    // gives A D B C; the others keep their order.
    if (old < index)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    orderChanged();
}

void Container::swapChildren(DisplayObject* one, DisplayObject* other) {
    const int first = Container::childIndex(one), second = Container::childIndex(other);
    if (first < 0 || second < 0) throw std::invalid_argument("Not a child of this container");
    std::swap(_children[first], _children[second]);
    orderChanged();
}

void Container::sortChildren(bool (*before)(const DisplayObject&, const DisplayObject&)) {
    std::stable_sort(_children.begin(), _children.end(), [&](auto& a, auto& b) { return before(*a, *b); });
    orderChanged();
}

int Container::childIndex(const DisplayObject* child) const {
    const auto found = std::find(_children.begin(), _children.end(), child);
    return found == _children.end() ? -1 : static_cast<int>(found - _children.begin());
}

DisplayObject* Container::childNamed(std::string_view name) const {
    for (auto& child : _children)
        if (child->get_name() == name) return child.get();
    return nullptr;
}

bool Container::contains(const DisplayObject* object) const {
    while (object && object != this) object = object->_parent;
    return object;
}

void Container::set_clip(std::optional<Rect> clip) {
    if (_clip == clip) return;
    _clip = clip;
    changed();
}

void Container::dispose() {
    if (!beginDispose()) return;
    removeListeners();
    // A copy, as disposing of a child may change the list.
    const auto all = _children;
    for (auto& child : all) child->dispose();
}

// Invisible children count, and the clip is ignored. Without children the result is the default
// rectangle.
Rect Container::localBounds() const {
    Rect all;
    bool isFirst = true;
    for (auto& child : _children) {
        const Rect box = child->get_matrix().bounds(child->localBounds());
        // The first box replaces the default rectangle instead of joining it, so the origin isn't
        // drawn in.
        all = std::exchange(isFirst, false) ? box : all.united(box);
    }
    return all;
}

DisplayObject* Container::hitTest(Point local, bool forTouch) {
    if (forTouch && !(get_visible() && get_touchable())) return nullptr;
    if (_clip && !_clip->contains(local)) return nullptr;
    // Backwards, as the last child is drawn on top. The container itself is never the hit.
    for (auto child = _children.rbegin(); child != _children.rend(); ++child) {
        const Matrix& matrix = (*child)->get_matrix();
        // A child scaled to nothing has no inverse matrix, and nothing of it to touch.
        if (matrix.determinant() == 0) continue;
        if (auto* hit = (*child)->hitTest(matrix.inverted() * local, forTouch)) return hit;
    }
    return nullptr;
}

void Container::draw(Painter& painter) {
    const Rect area = _flat ? localBounds().grownBy(flatMargin) : Rect{};
    // The margin counts: contents of 100 x 50 need a picture of 116 x 66, and a side above 2032 is
    // drawn directly.
    if (!_flat || std::max(area.width, area.height) > flatLargest) {
        drawChildren(painter);
        return;
    }
    if (RenderTexture* const picture = _flat->renew(area)) {
        // The inner scope ends the drawing into the picture before the picture itself is drawn.
        RenderTexture::Drawing drawing(*picture, _flat->get_matrix());
        drawChildren(drawing.painter);
    }
    painter.picture(*_flat->get_picture().get_texture(), _flat->get_area());
}

void Container::drawChildren(Painter& painter) {
    if (_clip) painter.cut(*_clip);
    for (auto& child : _children) painter.object(*child);
}

void Container::flatten() {
    if (!_flat) _flat = std::make_unique<KeptPicture>();
    changed();
}

void Container::unflatten() {
    _flat = nullptr;
    changed();
}

void Container::pictureChanged() {
    DisplayObject::pictureChanged();
    if (_flat) _flat->forget();
}

}  // namespace korvadia
