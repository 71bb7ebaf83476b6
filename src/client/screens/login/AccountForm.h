#pragma once

#include "device/Keys.h"
#include "ui/forms/FormGroup.h"
#include "ui/navigation/NavigableViews.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

class FormStageText;
class FrameWithButton;

// A form whose fields are all required, and a button that sends it. It scrolls if it has too little room.
class AccountForm : public KorvaScrollContainer, public ILocalizable {
public:
    void onChangeLanguage() override;
    void takeKey(int code);  // handles Tab and Return while no field has the focus

protected:
    struct FieldKind {
        const char* name;
        std::string_view prompt;
        const char* icon;
        std::string_view type;
    };
    static const FieldKind PLAYER_NAME, EMAIL, PASSWORD;

    explicit AccountForm(const Insets& padding);

    FormStageText* addField(const FieldKind& kind);
    void addButton(std::string_view label);  // in English
    virtual void send() = 0;                 // called when every field is valid
    void initialize() override;

    FormGroup _formGroup;

private:
    void submit();

    std::vector<std::pair<FormStageText*, std::string_view>> _fields;  // the fields and their prompts, in English
    FrameWithButton* _button = nullptr;
    std::string_view _buttonLabel;
};

// The paddings for a form in the paper frame, and for one in the panel.
Insets paperPadding();
Insets panelPadding();

}  // namespace korvadia
