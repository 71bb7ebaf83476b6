#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "stage/DisplayObject.h"

namespace korvadia {

class KeptPicture;

// Holds children and draws them in order, the first at the back.
class Container : public DisplayObject {
public:
    Container();
    ~Container() override;

    // Makes a child and gives a pointer to it, which is good for as long as the child stays here.
    template <class T, class... Values>
    T* add(Values&&... values) {
        auto child = make<T>(static_cast<Values&&>(values)...);
        addChild(child);
        return child.get();
    }
    // Adds a view that exists already.
    template <class T>
    T* add(Ref<T> child) {
        addChild(child);
        return child.get();
    }

    // A child of this container moves to the given place, without events. A child of another container leaves that one
    // first.
    void addChild(Ref<DisplayObject> child) { addChildAt(std::move(child), numChildren()); }
    virtual void addChildAt(Ref<DisplayObject> child, int index);
    virtual void removeChild(DisplayObject* child, bool dispose = false);
    void removeChildAt(int index, bool dispose = false) { removeChild(childAt(index), dispose); }
    virtual void removeChildren(bool dispose = false);
    virtual void setChildIndex(DisplayObject* child, int index);
    virtual void swapChildren(DisplayObject* one, DisplayObject* other);
    virtual void sortChildren(bool (*before)(const DisplayObject&, const DisplayObject&));  // keeps the order of equals

    virtual int numChildren() const { return static_cast<int>(_children.size()); }
    virtual DisplayObject* childAt(int index) const { return _children.at(index).get(); }
    virtual int childIndex(const DisplayObject* child) const;  // -1: not here
    DisplayObject* childNamed(std::string_view name) const;
    bool contains(const DisplayObject* object) const;  // at any depth, itself included

    // Only what lies in this rectangle is drawn and touched. It is in the container's own coordinates.
    const std::optional<Rect>& get_clip() const { return _clip; }
    void set_clip(std::optional<Rect> clip);

    // Keeps the children as a picture, until unflatten(). The picture is drawn anew only when something inside changes,
    // so that moving, scaling and fading the whole is cheap.
    void flatten();
    void unflatten();

    void dispose() override;
    Rect localBounds() const override;
    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    void draw(Painter& painter) override;
    void drawChildren(Painter& painter);
    // A child has come, gone or moved to another place in the order, by whatever call.
    virtual void onChildrenChanged() {}
    virtual void childLayoutChanged(DisplayObject& child) { (void)child; }
    // All children, also where a subclass shows others to its callers.
    const std::vector<Ref<DisplayObject>>& ownChildren() const { return _children; }

private:
    friend class DisplayObject;
    friend class Stage;
    friend class Painter;
    Container* asContainer() override { return this; }
    void pictureChanged() override;
    void detach(DisplayObject& child);
    void orderChanged();

    std::vector<Ref<DisplayObject>> _children;
    std::optional<Rect> _clip;
    std::unique_ptr<KeptPicture> _flat;
};

}  // namespace korvadia
