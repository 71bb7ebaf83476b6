#pragma once

#include "controls/LayoutGroup.h"
#include "stage/Markup.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

class Label;

// A framed text field under a banner, with a line that says what is wrong with the text.
class BanneredTextInputUi : public LayoutGroup {
public:
    BanneredTextInputUi();

    void set_bannerText(std::string text);
    void set_errorText(const Markup& text);  // a text also marks the field as wrong

    FormStageText& get_textInput() { return *_input; }  // for setting properties of the field
    std::string get_textInputValue() const { return _input->get_text(); }
    bool get_isValid() const { return _input->isValid(); }

protected:
    void initialize() override;  // gives the field the focus if the player uses a mouse

private:
    Label* _bannerText;
    FormStageText* _input;
    Label* _errorLine;
};

}  // namespace korvadia
