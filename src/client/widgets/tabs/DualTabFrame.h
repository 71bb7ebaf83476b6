#pragma once

#include "widgets/tabs/TabFrameElement.h"

namespace korvadia {

// Shows one of two tabs, and has its size. With one of them inaccessible it shows the other, and never switches.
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
