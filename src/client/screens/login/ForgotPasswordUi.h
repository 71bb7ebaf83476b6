#pragma once

#include "screens/login/AccountForm.h"

namespace korvadia {

// Asks for the mail with which a player can choose a new password.
class ForgotPasswordUi : public AccountForm {
public:
    // Bubbles: the player's name and his address.
    static constexpr EventId<const std::string&, const std::string&> FORGOT_PASSWORD_REQUEST{"FORGOT_PASSWORD_REQUEST"};

    ForgotPasswordUi();

private:
    void send() override;

    FormStageText* _playerName;
    FormStageText* _email;
};

}  // namespace korvadia
