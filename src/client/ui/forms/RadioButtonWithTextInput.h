#pragma once

#include "controls/TextInput.h"

namespace korvadia {

class Label;
class Radio;
class ToggleGroup;

// One of several things to type, with a title. Whoever writes in it chooses it, and the others of its group go pale.
class RadioButtonWithTextInput : public Control {
public:
    explicit RadioButtonWithTextInput(Ref<ToggleGroup> group);
    ~RadioButtonWithTextInput() override;

    void set_labelText(std::string text) { change(_labelText, std::move(text), DATA); }
    void set_textInputStyleName(std::string name) { _textInputStyleName = std::move(name); }  // before it is shown
    void set_returnKeyLabel(TextInput::ReturnKey label) { _returnKeyLabel = label; }          // the same
    std::string get_inputText() const;                                                        // only while it is chosen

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
