#pragma once

#include "controls/Layout.h"

namespace korvadia {

// Places the items by a first layout, or by a second one if the first needs more room than there is. Not for lists.
class LayoutWithFallback : public Layout {
public:
    LayoutWithFallback(Ref<Layout> primary, Ref<Layout> secondary);

    Layout& get_activeLayout() const { return _isSecondaryLayoutActive ? *_secondaryLayout : *_primaryLayout; }

    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;
    bool isHorizontal() const override { return get_activeLayout().isHorizontal(); }
    bool stretchesItems() const override { return get_activeLayout().stretchesItems(); }

private:
    const Ref<Layout> _primaryLayout, _secondaryLayout;
    bool _isSecondaryLayoutActive = false;
};

// Buttons side by side in the middle, or one below the other.
Ref<Layout> buttonRow(double gap);

}  // namespace korvadia
