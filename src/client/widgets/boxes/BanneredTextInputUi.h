#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class AssetLoadedImage;
class FormStageText;
class Label;

// A framed text field under a banner, with a line for what is wrong with its text.
class BanneredTextInputUi : public LayoutGroup {
public:
    BanneredTextInputUi();

    void set_bannerText(std::string text);
    void set_iconTextureName(const std::string& name);  // before the field
    void set_errorText(const std::string& markup);      // marks the field too, unless it is empty

    FormStageText& get_textInput() { return *_input; }  // for its properties
    std::string get_textInputValue() const;
    bool get_isValid() const;

private:
    Label* _bannerText;
    LayoutGroup* _inputRow;
    AssetLoadedImage* _icon = nullptr;
    FormStageText* _input;
    Label* _errorLine;
};

}  // namespace korvadia
