#pragma once

#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

class KorvaButton;

// The title of a section that the player opens and closes.
class ExpandableTitleWithOrnament : public TitleWithOrnamentalLine {
public:
    static constexpr EventId<> ToggleButtonPressed{"ToggleButton.pressed"};  // bubbles

    explicit ExpandableTitleWithOrnament(std::string styleName = {});

    void refreshState();  // the button follows `isActive`

    bool isActive = false;  // open

protected:
    void refreshLayout() override;

private:
    KorvaButton* _toggleButton;
};

}  // namespace korvadia
