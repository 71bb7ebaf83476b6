#pragma once

#include "controls/ToggleButton.h"
#include "ui/Kit.h"

namespace korvadia {

// "Visible for", and a choice of who may see an offer. At first the first choice is selected.
class ToggleGroupWithHeadline : public LayoutGroup {
public:
    explicit ToggleGroupWithHeadline(int count);

    void set_toggleLabels(const std::vector<std::string>& labels);
    void set_disabledButtonIndices(const std::vector<int>& indices);  // a disabled choice stays selected
    int get_selectedIndex() const { return _group->get_selectedIndex(); }
    void set_selectedIndex(int index);  // a disabled choice can't be selected

private:
    Ref<ToggleGroup> _group = make<ToggleGroup>();
    std::vector<Radio*> _radios;
};

}  // namespace korvadia
