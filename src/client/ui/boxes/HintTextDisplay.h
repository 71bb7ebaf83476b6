#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A hint below a title, on a piece of paper.
class HintTextDisplay : public LayoutGroup {
public:
    HintTextDisplay();

    void set_titleText(std::string text) { _title->set_text(std::move(text)); }
    void set_hintText(const Markup& text) { _hint->set_markup(text); }
    void setHintStyle(std::string tokens);

private:
    LayoutGroup* _plate;
    Label *_title, *_hint = nullptr;
};

}  // namespace korvadia
