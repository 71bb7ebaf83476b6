/*
 * Builds the registration form and takes its content through validation. send bubbles a new
 * intent, which the mediator picks up from the view and gives to MasterLoginModel. The answer
 * arrives later by signal and leads either to the registration through LoginManager or to error
 * texts under the fields.
 */
#include "screens/login/RegisterFrame.h"

#include "core/Text.h"
#include "models/account/LoginManager.h"
#include "models/account/MasterLoginModel.h"
#include "ui/Kit.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

// The entries are initialised as members, before this body runs, so the button comes after the
// fields.
RegisterFrame::RegisterFrame() : AccountForm(paperPadding()) { addButton(_id("Register")); }

RegisterFrame::Entry RegisterFrame::addEntry(const FieldKind& kind) {
    // Braces evaluate from left to right, so the field is added first and its error text lands
    // below it.
    const Entry entry{addField(kind), add<Label>("", "CALIBRI MULTILINE RED_TEXT BOLD NO_GLOW")};
    entry.show({});
    return entry;
}

void RegisterFrame::Entry::show(const RegisterIntentData::Errors& errors) const {
    const bool isWrong = errors && !errors->empty();
    errorText->set_visible(isWrong);
    // An invisible label would still take up room between the fields.
    errorText->set_includeInLayout(isWrong);
    if (!isWrong) return input->hideErrorHighlight();
    Markup text;
    // Puts each message on its own line: two messages are joined by one line break, a single one
    // gets none.
    for (const auto& message : *errors) text += (text.empty() ? "" : "\n") + Markup::written(message);
    errorText->set_markup(text);
    input->showErrorHighlight();
}

void RegisterFrame::showErrors(const RegisterIntentData& intent) {
    _playerName.show(intent.userNameErrors);
    _email.show(intent.emailErrors);
    _password.show(intent.passwordErrors);
}

void RegisterFrame::send() {
    const auto intent = make<RegisterIntentData>();
    intent->userName = trimmed(_playerName.input->get_text());
    intent->email = trimmed(_email.input->get_text());
    // Not trimmed, unlike the name and the email, as spaces can belong to a password.
    intent->password = _password.input->get_text();
    bubble(VALIDATE_REGISTER_FORM, intent);
}

class RegisterFrameMediator : public Mediator {
public:
    void onRegister() override {
        _view->on(RegisterFrame::VALIDATE_REGISTER_FORM, this, &RegisterFrameMediator::validate);
        _masterLogin->validationResultSignal.add(this, &RegisterFrameMediator::onValidated);
    }

private:
    void validate(Ref<RegisterIntentData> intent) {
        _asked = intent;
        _masterLogin->validateRegisterForm(intent);
    }

    void onValidated(Ref<RegisterIntentData> intent) {
        if (intent != _asked) return;  // the answer belongs to a form that the player has left
        _asked = nullptr;
        // registerPlayer runs only for a valid intent. If it returns false, the form stays and
        // showErrors is called as after a failed validation.
        if (intent->get_isValid() && _loginManager->registerPlayer(*intent))
            return _view->bubble(RegisterFrame::REGISTRATION_SUBMITTED, intent->userName);
        _view->showErrors(*intent);
    }

    // The intent whose answer is awaited. Sending again replaces it, so the answer to the earlier
    // one is dropped.
    Ref<RegisterIntentData> _asked;

    Inject<LoginManager> _loginManager;
    Inject<MasterLoginModel> _masterLogin;
    Inject<RegisterFrame> _view;
};

void wireRegisterFrame(Wiring& wiring) { wiring.mediator<RegisterFrame, RegisterFrameMediator>(); }

}  // namespace korvadia
