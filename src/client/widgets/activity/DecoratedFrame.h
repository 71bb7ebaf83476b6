#pragma once

#include <vector>

#include "controls/Control.h"

namespace korvadia {

class ActivityButtonUi;

// A column of buttons between two scrolls, low on one edge of the control layer. It closes the gaps of hidden buttons,
// and is hidden when all buttons are.
//     ActivityButtonUi* _construction = addButton("building");
class DecoratedFrame : public Control {
public:
    static constexpr std::string_view LEFT = "left", RIGHT = "right";

protected:
    explicit DecoratedFrame(std::string_view side = LEFT);
    ActivityButtonUi* addButton(std::string activityType);

    void draw() override;

private:
    DisplayObject* addDecoration(const char* picture);

    const std::string_view _side;
    std::vector<ActivityButtonUi*> _buttons;
    DisplayObject* _top;
    DisplayObject* _bottom;
};

}  // namespace korvadia
