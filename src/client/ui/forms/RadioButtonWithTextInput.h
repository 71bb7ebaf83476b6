#pragma once

#include "controls/TextInput.h"

namespace korvadia {

class Label;
class Radio;
class ToggleGroup;

// One of several fields of which the player fills in one, with a title. Writing in it selects it, and the other fields
// of its group go pale.
class RadioButtonWithTextInput : public Control {
public:
    explicit RadioButtonWithTextInput(Ref<ToggleGroup> group);
    ~RadioButtonWithTextInput() override;

    void set_labelText(std::string text) { change(_labelText, std::move(text), DATA); }
    // set it before the field is shown
    void set_textInputStyleName(std::string name) { _textInputStyleName = std::move(name); }
    void set_returnKeyLabel(TextInput::ReturnKey label) { _returnKeyLabel = label; }  // also before it is shown
    std::string get_inputText() const;  // empty unless the field is selected

protected:
    void initialize() override;
    void draw() override;

private:
    void onRadioChange();
    void onFocusIn();
    void onFocusOut() { raise(FOCUS_OUT); }
    void onEnter();

    Ref<ToggleGroup> _group;
    std::string _labelText, _textInputStyleName;
    TextInput::ReturnKey _returnKeyLabel = TextInput::ReturnKey::done;
    TextInput* _input = nullptr;
    Radio* _radio = nullptr;
    Label* _title = nullptr;
};

}  // namespace korvadia
