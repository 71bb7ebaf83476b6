#pragma once

#include "ui/Kit.h"
#include "ui/lists/BaseGroupedList.h"

namespace korvadia {

// The title of a group in the overlay frame, on a dark plate. Without a title the row is only a gap.
class OverlayGroupedListHeaderItemRenderer : public AbstractItemRenderer<GroupTitleVo> {
public:
    OverlayGroupedListHeaderItemRenderer();

private:
    void show(const GroupTitleVo& group) override;

    LayoutGroup* _plate = add<LayoutGroup>(row({.padding = {scaled(10), scaled(40)}}));
    Label* _title = _plate->add<Label>("", "NO_GLOW YELLOW_TEXT HEADER_TEXT BOLD");
};

struct GroupFooterVo : Counted {
    GroupFooterVo(std::string label, std::string_view navigationTarget)
        : label(std::move(label)), navigationTarget(navigationTarget) {}
    bool isSameAs(const GroupFooterVo& other) const { return navigationTarget == other.navigationTarget; }

    std::string label;
    std::string navigationTarget;  // a view state's id
};

// The button below a group, which leads to the group's building. A tap raises TAPPED with the record, and bubbles.
class OverlayGroupedListFooterItemRenderer : public AbstractItemRenderer<GroupFooterVo> {
public:
    OverlayGroupedListFooterItemRenderer();

private:
    void show(const GroupFooterVo& footer) override { _button->set_label(footer.label); }

    KorvaButton* _button = add<KorvaButton>("BACKGROUND_BROWN BORDER_ORNAMENTAL_BUTTON");
};

// A list of orders in groups, each with a title and a button. The owner chooses the class of the orders' rows.
class GroupedOrderList : public BaseGroupedList {
public:
    GroupedOrderList();
};

}  // namespace korvadia
