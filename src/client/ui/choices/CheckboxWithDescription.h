#pragma once

#include "ui/Kit.h"
#include "ui/forms/FormCheck.h"

namespace korvadia {

// A check box and its text. A tap anywhere on them changes the choice.
class CheckboxWithDescription : public LayoutGroup {
public:
    static constexpr EventId<> CHECKBOX_SELECTION_CHANGED{"CHECKBOX_SELECTION_CHANGED"};  // by a tap; bubbles
    static constexpr const char* BACKGROUND_BOX = "BACKGROUND_BOX";

    explicit CheckboxWithDescription(std::string text = {}, std::string styleName = {});

    void set_text(std::string text) { _description->set_text(std::move(text)); }
    bool get_isCheckboxSelected() const { return _box->get_isSelected(); }
    void set_isCheckboxSelected(bool isSelected) { _box->set_isSelected(isSelected); }

    std::string id;  // for the owner's use

protected:
    void initialize() override;

private:
    void onTap();

    FormCheck* _box = add<FormCheck>("FORM_CHECK_CALIBRI_SMALL");
    Label* _description = add<Label>("", "MULTILINE");
};

}  // namespace korvadia
