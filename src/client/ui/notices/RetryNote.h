#pragma once

#include <vector>

#include "ui/Kit.h"

namespace korvadia {

// Stands in for a page that could not be read, with a button to read it again.
class RetryNote : public LayoutGroup {
public:
    explicit RetryNote(const std::string& colour = "YELLOW_TEXT");

    // Hides all other parts of the page but the frame, and shows the note in their place; or shows the parts again.
    void standIn(const std::vector<DisplayObject*>& frame = {});
    void stepAside();

    Signal<> retrySignal;

private:
    std::vector<Ref<DisplayObject>> _hidden;
};

}  // namespace korvadia
