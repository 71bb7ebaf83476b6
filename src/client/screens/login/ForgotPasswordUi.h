#pragma once

#include "screens/login/AccountForm.h"

namespace korvadia {

// Asks for the name and address to which the server mails a link for a new password.
class ForgotPasswordUi : public AccountForm {
public:
    // Bubbles, with the player's name and e-mail address.
    static constexpr EventId<const std::string&, const std::string&> FORGOT_PASSWORD_REQUEST{"FORGOT_PASSWORD_REQUEST"};

    ForgotPasswordUi();

private:
    void send() override;

    FormStageText* _playerName;
    FormStageText* _email;
};

}  // namespace korvadia
