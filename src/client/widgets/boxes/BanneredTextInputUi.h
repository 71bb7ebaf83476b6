#pragma once

#include "controls/LayoutGroup.h"
#include "stage/Markup.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

class Label;

// A framed text field under a banner, with a line for what is wrong with its text.
class BanneredTextInputUi : public LayoutGroup {
public:
    BanneredTextInputUi();

    void set_bannerText(std::string text);
    void set_errorText(const Markup& text);  // marks the field too, unless it is empty

    FormStageText& get_textInput() { return *_input; }  // for its properties
    std::string get_textInputValue() const { return _input->get_text(); }
    bool get_isValid() const { return _input->isValid(); }

protected:
    void initialize() override;  // takes the focus where there is a keyboard

private:
    Label* _bannerText;
    FormStageText* _input;
    Label* _errorLine;
};

}  // namespace korvadia
