/*
 * Sends the calls for the child list on to an inner view port, so that what is added here scrolls.
 * Indices and counts are those of the content and leave out the window, the bars and raw children.
 */
#pragma once

#include "controls/Scroller.h"
#include "controls/ViewPort.h"

namespace korvadia {

// A scroller whose children scroll. What `addRawChild` adds lies above them and stays where it is.
class ScrollContainer : public Scroller {
public:
    explicit ScrollContainer(Ref<Layout> layout = {}, std::string styleName = {});

    const Ref<Layout>& get_layout() const { return _content->get_layout(); }
    void set_layout(Ref<Layout> layout) { _content->set_layout(std::move(layout)); }
    ViewPort& get_content() const { return *_content; }

    // Scrolls as little as needed.
    void scrollToChild(DisplayObject& child, std::optional<double> seconds = {});

    void addChildAt(Ref<DisplayObject> child, int index) override { _content->addChildAt(std::move(child), index); }
    // Takes raw children as well, which it knows by their parent.
    void removeChild(DisplayObject* child, bool dispose = false) override;
    void removeChildren(bool dispose = false) override { _content->removeChildren(dispose); }
    void setChildIndex(DisplayObject* child, int index) override { _content->setChildIndex(child, index); }
    void swapChildren(DisplayObject* one, DisplayObject* other) override { _content->swapChildren(one, other); }
    int numChildren() const override { return _content->numChildren(); }
    DisplayObject* childAt(int index) const override { return _content->childAt(index); }
    int childIndex(const DisplayObject* child) const override { return _content->childIndex(child); }

private:
    // Not owned: the base class holds the view port, so this pointer is good only as long as that
    // one stays set.
    ViewPort* _content;
};

}  // namespace korvadia
