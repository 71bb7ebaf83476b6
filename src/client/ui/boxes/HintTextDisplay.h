#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A hint in markup below a title, on a piece of paper.
class HintTextDisplay : public LayoutGroup {
public:
    HintTextDisplay();

    void set_titleText(std::string text) { _title->set_text(std::move(text)); }
    const std::string& get_hintText() const { return _hint->get_text(); }
    void set_hintText(std::string markup) { _hint->set_text(std::move(markup)); }
    void setHintStyle(std::string tokens);

private:
    LayoutGroup* _plate;
    Label *_title, *_hint = nullptr;
};

}  // namespace korvadia
