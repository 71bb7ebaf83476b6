#pragma once

#include "screens/login/AccountForm.h"
#include "server/Credentials.h"

namespace korvadia {

class Label;

class RegisterFrame : public AccountForm {
public:
    // Both events bubble.
    static constexpr EventId<Ref<RegisterIntentData>> VALIDATE_REGISTER_FORM{"VALIDATE_REGISTER_FORM"};
    static constexpr EventId<const std::string&> REGISTRATION_SUBMITTED{"REGISTRATION_SUBMITTED"};  // the player's name

    RegisterFrame();

    void showErrors(const RegisterIntentData& intent);

private:
    // A field, and under it the server's objection to its text.
    struct Entry {
        void show(const RegisterIntentData::Errors& errors) const;

        FormStageText* input;
        Label* errorText;
    };

    Entry addEntry(const FieldKind& kind);
    void send() override;

    Entry _playerName = addEntry(PLAYER_NAME), _email = addEntry(EMAIL), _password = addEntry(PASSWORD);
};

}  // namespace korvadia
