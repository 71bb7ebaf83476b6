/*
 * Builds the form that requests a new password and bubbles the entered name and address.
 * AccountForm checks the fields before it calls send.
 */
#include "screens/login/ForgotPasswordUi.h"

#include "core/Text.h"
#include "ui/Kit.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

ForgotPasswordUi::ForgotPasswordUi() : AccountForm(panelPadding()) {
    add<Label>(_gettext("If you have forgotten your password or would like to change your password, enter your player "
                        "name here along with the email address that you used during the registration. Then you will "
                        "receive an email with which you can select a new password."),
               Label::INTERSTITIAL_TEXT_STYLE);
    _playerName = addField(PLAYER_NAME);
    _email = addField(EMAIL);
    // EMAIL itself has the plain text type. The change applies to this field alone.
    _email->set_type(FormStageText::TYPE_EMAIL);
    for (auto* field : {_playerName, _email})
        field->on(FOCUS_OUT, this, [this, field] { _formGroup.checkSingleItem(*field); });
    addButton(_id("Request"));
}

void ForgotPasswordUi::send() {
    // Spaces around a pasted name or address are cut off.
    bubble(FORGOT_PASSWORD_REQUEST, trimmed(_playerName->get_text()), trimmed(_email->get_text()));
}

}  // namespace korvadia
