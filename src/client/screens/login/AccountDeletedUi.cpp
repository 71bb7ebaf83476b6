/*
 * Builds the notice about a deleted account and connects its button to the server request. The
 * button bubbles REQUEST_ACCOUNT_RESTORE, the mediator hears it on the view and dispatches the
 * request signal. When the answer arrives as AccountRestoredSignal with true, the mediator turns
 * the same view into its success state.
 */
#include "screens/login/AccountDeletedUi.h"

#include "foundation/texts/StringHelper.h"
#include "messages/LogoutSignals.h"
#include "screens/login/AccountForm.h"
#include "server/api/Waiting.h"
#include "ui/boxes/FrameWithButton.h"

namespace korvadia {

AccountDeletedUi::AccountDeletedUi(const std::string& playerName)
    : KorvaScrollContainer(column({.gap = scaled(20), .padding = panelPadding(), .across = Align::stretch})) {
    // The two labels are already children here, because their member initializers run before this
    // body. That puts them above the button, which is added last.
    _heading->set_text(_gettext("Your account is marked for deletion."));
    // Set as markup because the player's name is in bold. The success text has no such part and is
    // set as plain text.
    _description->set_markup(
        _markup("The account %1s has been marked for deletion either due to inactivity or at your request.",
                StringHelper::toBold(playerName)) +
        "\n\n" + _gettext("It will be removed from our systems after a short grace period.") + "\n\n" +
        _gettext(
            "If you would like to prevent the deletion and continue using this account you can restore the account."));
    const auto button =
        make<KorvaButton>(_gettext("Restore account"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_name("restore");
    button->set_width(scaled(KorvaButton::BIG_WIDTH));
    button->set_customTriggered(REQUEST_ACCOUNT_RESTORE);
    _button = add<FrameWithButton>(button);
}

void AccountDeletedUi::showSuccessState() {
    _heading->set_text(_gettext("Account restoration has been requested."));
    _description->set_text(
        _gettext("It may take a few moments for the request to be received in all our systems. Please wait a short "
                 "time before attempting to login again."));
    // Hiding alone would leave the button's space in the column, so it is taken out of the layout,
    // too.
    _button->set_visible(false);
    _button->set_includeInLayout(false);
}

class AccountDeletedUiMediator : public Mediator {
public:
    void onRegister() override {
        _view->on(AccountDeletedUi::REQUEST_ACCOUNT_RESTORE, this, &AccountDeletedUiMediator::requestRestore);
        _restored->add(this, &AccountDeletedUiMediator::onRestored);
    }

private:
    void requestRestore() {
        // The signal is dispatched from within the waiting helper, not directly from the button's
        // event.
        _waiting.ask([this] { _requestRestore->dispatch(); });
    }

    void onRestored(bool isRestored) {
        if (isRestored) _view->showSuccessState();
    }

    Waiting _waiting;
    Inject<AccountDeletedUi> _view;
    Inject<AccountRestoredSignal> _restored;
    Inject<RequestAccountRestoreSignal> _requestRestore;
};

void wireAccountDeletedUi(Wiring& wiring) { wiring.mediator<AccountDeletedUi, AccountDeletedUiMediator>(); }

}  // namespace korvadia
