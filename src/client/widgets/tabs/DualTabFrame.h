#pragma once

#include "widgets/tabs/TabFrameElement.h"

namespace korvadia {

// Shows one of two tabs, and takes that tab's size. If one tab is inaccessible, it always shows the other.
class DualTabFrame : public LayoutGroup {
public:
    using Contents = std::array<Ref<TabFrameContent>, 2>;

    DualTabFrame() { on(TabFrameElement::TAB_TRIGGERED, this, &DualTabFrame::switchTabs); }

    void set_data(Contents contents);  // makes new elements
    TabFrameElement* get_leftTab() const { return _tabs[0]; }
    TabFrameElement* get_rightTab() const { return _tabs[1]; }

private:
    void switchTabs();
    void showTab(bool isLeft);

    Contents _contents;
    std::array<TabFrameElement*, 2> _tabs{};
};

}  // namespace korvadia
