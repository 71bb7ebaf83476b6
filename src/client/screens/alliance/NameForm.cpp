/*
 * Builds a column with one required text field and a button. Enter and the button both lead to
 * submit, which raises the name only after the form's check.
 */
#include "screens/alliance/NameForm.h"

#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

NameForm::NameForm(std::string prompt, std::string buttonLabel)
    : LayoutGroup(column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::center})) {
    _name = add<FormStageText>(KorvaFormTheme::TEXTINPUT_DEFAULT);
    _name->set_prompt(std::move(prompt));
    _name->set_width(scaled(450));
    _name->required = true;
    _name->on(TextInput::ENTER, this, &NameForm::submit);
    _form.add(_name);

    auto* const button = add<KorvaButton>(std::move(buttonLabel), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_name("submit");
    button->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
    button->on(TRIGGERED, this, &NameForm::submit);
}

void NameForm::submit() {
    // If the check fails, no event is raised. The field isn't cleared in either case.
    if (_form.check()) raise(SUBMITTED, _name->get_text());
}

}  // namespace korvadia
