#pragma once

#include <vector>

#include "ui/Kit.h"

namespace korvadia {

// Stands in a page that could not be read, and has it read again.
class RetryNote : public LayoutGroup {
public:
    explicit RetryNote(const std::string& colour = "YELLOW_TEXT");

    // Hides all other parts of its page but the frame, and shows itself in their place; or gives it back to them.
    void standIn(const std::vector<DisplayObject*>& frame = {});
    void stepAside();

    Signal<> retrySignal;

private:
    std::vector<Ref<DisplayObject>> _hidden;
};

}  // namespace korvadia
