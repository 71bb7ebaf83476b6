#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A button on a piece of paper, with a word below it. A tap raises TRIGGERED, which bubbles.
class KorvaButtonWithBgAndSubtitle : public LayoutGroup {
public:
    explicit KorvaButtonWithBgAndSubtitle(std::string buttonStyleName);

    void set_subtitleText(std::string text) { _subtitle->set_text(std::move(text)); }

private:
    Label* _subtitle;
};

}  // namespace korvadia
