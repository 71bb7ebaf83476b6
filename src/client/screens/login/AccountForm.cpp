/*
 * Holds what the account forms share: fields with translated prompts, a button, and one way to
 * send. A subclass calls addField and addButton while it is constructed. Triggering the button or
 * pressing Return ends in submit, which calls the subclass's send only if the form group accepts
 * the fields.
 */
#include "screens/login/AccountForm.h"

#include "ui/boxes/FrameWithButton.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

const AccountForm::FieldKind AccountForm::PLAYER_NAME{"playerName", _id("Player name"), "icon_player_login",
                                                      FormStageText::TYPE_TEXT};
const AccountForm::FieldKind AccountForm::EMAIL{"email", _id("Email"), "icon_message_new", FormStageText::TYPE_TEXT};
const AccountForm::FieldKind AccountForm::PASSWORD{"password", _id("Password"), "icon_lock",
                                                   FormStageText::TYPE_PASSWORD};

Insets paperPadding() { return {scaled(34), 0, scaled(10), 0}; }
Insets panelPadding() { return {scaled(35), scaled(28), scaled(30), scaled(28)}; }

AccountForm::AccountForm(const Insets& padding)
    : KorvaScrollContainer(column({.gap = scaled(15), .padding = padding, .across = Align::stretch})) {
    set_horizontalScrollPolicy(Policy::off);
}

FormStageText* AccountForm::addField(const FieldKind& kind) {
    auto* const field = add<FormStageText>(KorvaFormTheme::TEXTINPUT_SLIM_BLACK_PAPER_STYLE);
    field->set_name(kind.name);
    field->set_type(kind.type);
    field->set_iconTextureName(kind.icon);
    field->set_height(scaled(64));
    field->required = true;
    // Outside a device environment, Enter within a field sends the form. On devices this handler
    // isn't attached.
    if (!KorvaDeviceCapabilities::get_isDeviceEnvironment()) field->on(TextInput::ENTER, this, &AccountForm::submit);
    _formGroup.add(field);
    // The untranslated prompt is kept so that a change of language can translate it afresh. It is
    // a view, so its text must outlive the form.
    _fields.emplace_back(field, kind.prompt);
    return field;
}

void AccountForm::addButton(std::string_view label) {
    const auto button = make<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_name("submit");
    button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    button->on(TRIGGERED, this, &AccountForm::submit);
    _button = add<FrameWithButton>(button);
    _buttonLabel = label;
}

void AccountForm::initialize() {
    KorvaScrollContainer::initialize();
    // Sets the first texts by the same path as a later change of language. The call is virtual, so
    // overrides are reached as well.
    onChangeLanguage();
}

void AccountForm::onChangeLanguage() {
    for (const auto& [field, prompt] : _fields) field->set_prompt(_gettext(prompt));
    // Needs the button, so addButton must have been called before the form is initialized.
    _button->set_label(_gettext(_buttonLabel));
}

void AccountForm::takeKey(int code) {
    if (code == Key::Return) return submit();
    // Any key but Return goes to the first field and selects its whole text. The form must have at
    // least one field.
    FormStageText* const first = _fields.front().first;
    first->selectRange(0, std::numeric_limits<int>::max());
    first->assignFocus();
}

void AccountForm::submit() {
    if (!_formGroup.check()) return;
    // The focused field gives up the focus only after the check has passed, so a rejected form
    // leaves the player in it.
    if (auto* const field = TextInput::get_focused()) field->clearFocus();
    send();
}

}  // namespace korvadia
