#pragma once

#include "controls/AnchorLayout.h"
#include "controls/LinearLayout.h"
#include "controls/TileLayout.h"

namespace korvadia {

// Holds views that belong together and places them by a layout:
//     auto* bar = screen.add<LayoutGroup>(row(scaled(10)));
//     bar->add<Button>(_gettext("Cancel"), "cancel-button");
// Without a size of its own the group is as large as its children need. Touches beside the children go to what lies
// below the group, unless the group listens to TOUCH.
class LayoutGroup : public Control {
public:
    explicit LayoutGroup(Ref<Layout> layout = {}, std::string styleName = {});

    using DisplayObject::place;

    const Ref<Layout>& get_layout() const { return _layout; }
    void set_layout(Ref<Layout> layout);  // null: the children stay where they are

    // Lies behind the children, as large as the group, and takes no part in the layout.
    void set_background(Ref<DisplayObject> background);
    DisplayObject* get_background() const { return _background.get(); }

    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    void draw() override;
    void placeChildren();  // and takes the size that the layout gives
    virtual LayoutBounds get_bounds() const;
    void onChildrenChanged() override;
    void childLayoutChanged(DisplayObject& child) override;

    Ref<Layout> _layout;
    bool _isPlacing = false;  // what children tell now is the layout's own doing

private:
    LayoutResult place();
    void onLayoutChanged() { invalidate(LAYOUT); }

    Ref<DisplayObject> _background;
};

}  // namespace korvadia
