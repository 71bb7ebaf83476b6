/*
 * Completes the login form with a link for a forgotten password and bubbles the typed data once
 * AccountForm has checked it.
 */
#include "screens/login/LoginFrame.h"

#include "ui/Kit.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

LoginFrame::LoginFrame(const std::string& playerName)
    : AccountForm(paperPadding()), _forgotPassword(add<ButtonWithLabelCropper>()) {
    _playerName->set_text(playerName);
    _forgotPassword->set_name("forgotPassword");
    _forgotPassword->set_height(scaled(40));
    _forgotPassword->set_labelFactory(Factory<TextRenderer>::of<Label>("", "CALIBRI LARGE_TEXT BOLD NO_GLOW"));
    _forgotPassword->on(TRIGGERED, this, [this] { bubble(FORGOT_PASSWORD_BUTTON_TRIGGERED); });
    addButton(_id("Log in"));
}

void LoginFrame::onChangeLanguage() {
    // The base class translates the prompts and the main button. The extra button's label is set
    // only here.
    AccountForm::onChangeLanguage();
    _forgotPassword->set_label(_gettext("Forgot password?"));
}

void LoginFrame::send() {
    // The data is a temporary, so a listener must copy what it needs later.
    bubble(LOGIN_BUTTON_TRIGGERED, LoginFormData{_playerName->get_text(), _password->get_text()});
}

}  // namespace korvadia
