/*
 * Declares the login form, which adds a name, a password and a second button to AccountForm and
 * reports both buttons as events.
 */
#pragma once

#include "screens/login/AccountForm.h"

namespace korvadia {

class Button;

// Name and password as the player typed them.
struct LoginFormData {
    std::string playerName, password;
};

class LoginFrame : public AccountForm {
public:
    // Both events bubble.
    static constexpr EventId<const LoginFormData&> LOGIN_BUTTON_TRIGGERED{"LOGIN_BUTTON_TRIGGERED"};
    static constexpr EventId<> FORGOT_PASSWORD_BUTTON_TRIGGERED{"FORGOT_PASSWORD_BUTTON_TRIGGERED"};

    explicit LoginFrame(const std::string& playerName);

    void onChangeLanguage() override;

private:
    void send() override;

    // These initializers also add the fields to the form, so the order of the members is the order
    // of the children.
    FormStageText* _playerName = addField(PLAYER_NAME);
    FormStageText* _password = addField(PASSWORD);
    Button* _forgotPassword;
};

}  // namespace korvadia
