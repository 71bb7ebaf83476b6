/*
 * Provides the account pages of the settings: changing and confirming the email address,
 * requesting a new password, restarting and deleting the account. Each page only builds its form
 * and reports a button press, as a signal with the entered values or as an event. Its mediator
 * passes these on to the settings model and turns the answers, which arrive through the settings
 * signals, into new text, a return to the overview or a logout. The pages therefore never call the
 * model themselves. The last function registers each page with its mediator under the settings
 * holder.
 */
#include "core/Text.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "screens/settings/SettingsPage.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// The e-mail address

class PlayerSettingsChangeEmailScreen : public SettingsPage {
public:
    PlayerSettingsChangeEmailScreen() : SettingsPage(_gettext("Change email")) {
        _description = _contentContainer->add<Label>("", "YELLOW_TEXT MULTILINE");
        _form = addGroup();
        _currentEmail = addText({}, addCaption(_gettext("Current email address"), _form));
        _newEmail = addField("email", _gettext("New email address"), FormStageText::TYPE_EMAIL, _form);
        _newEmail->autoCorrect = true;
        _password = addField("password", _gettext("Password"), FormStageText::TYPE_PASSWORD, _form);
        // The address loses surrounding blanks, which are easily typed or pasted by mistake. The
        // password goes out exactly as entered, because blanks may belong to it.
        const auto send = [this] { changeEmailSignal.dispatch(trimmed(_newEmail->get_text()), _password->get_text()); };
        addButton(_gettext("Confirm changes"), send, _form);
        // Whether a change is allowed is unknown until the status arrives, so the form stays
        // hidden until then.
        setShown(*_form, false);
    }

    // Can be called again whenever the status changes. The description is replaced in every state,
    // but the form appears only in NORMAL; in ACTIVE and PENDING the text alone explains the
    // situation.
    void set_status(const EmailStatusVo& status) {
        _description->set_markup(describe(status));
        _currentEmail->set_text(status.currentEmail);
        setShown(*_form, status.state == EmailStatusVo::NORMAL);
    }

    Signal<const std::string&, const std::string&> changeEmailSignal;  // the address and the password

private:
    // Every state other than ACTIVE and PENDING gets the instructions at the end, which fit the
    // form that set_status shows for NORMAL.
    static Markup describe(const EmailStatusVo& status) {
        // Colours the parts that the player should notice, such as the addresses, before they are
        // put into the sentences.
        const auto lit = [](const std::string& text) { return StringHelper::toFontColorBeige(text); };
        if (status.state == EmailStatusVo::ACTIVE)
            return paragraphs({_gettext("A confirmation email has been sent."),
                               _markup("We have sent you an email to your new address (%1s). Please check your inbox "
                                       "and click on the link to confirm your changes.",
                                       lit(status.newEmail)),
                               _markup("In case you wish to reverse your changes, we have sent you an email to your "
                                       "old address (%1s). Simply click on the link in it.",
                                       lit(status.oldEmail))});
        if (status.state == EmailStatusVo::PENDING)
            return paragraphs(
                {_gettext("Your change is currently not possible."),
                 _markup("You recently changed your email address to %1s. For security reasons, it is only possible to "
                         "change your email address every 14 days. Thank you for understanding.",
                         lit(status.newEmail)),
                 _markup("The waiting period ends %1s.", DateUtils::getColloquialDate(status.waitingEndsAt))});
        return paragraphs(
            {_gettext("Please enter your email address and confirm the changes with your password."),
             lit(_gettext("Important:")) + " " +
                 _gettext("We will send you an email which you must confirm to the address. We will also send another "
                          "email to the old address, and you can undo your changes within 14 days. You may not change "
                          "your email again during this period.")});
    }
    // Joins the texts with a blank line between them but none at the start: A, B and C become A,
    // gap, B, gap, C. The test looks at what has been collected so far, so an empty first text
    // leaves no gap before the second.
    static Markup paragraphs(std::initializer_list<Markup> texts) {
        Markup all;
        for (const auto& text : texts) all += (all.empty() ? Markup() : Markup::written("<br><br>")) + text;
        return all;
    }

    Label *_description, *_currentEmail;
    LayoutGroup* _form;
    FormStageText *_newEmail, *_password;
};

class PlayerSettingsChangeEmailScreenMediator : public SettingsMediator<PlayerSettingsChangeEmailScreen> {
    void onRegister() override {
        // This override replaces the one of the base class, so the base has to be called
        // explicitly or its own registrations would be missing. The other mediators below do the
        // same.
        SettingsMediator::onRegister();
        // Registered before the status is requested at the end, so that even an immediate answer
        // finds its handler.
        _signals->add(PlayerSettingsSignalMap::EMAIL_STATUS_AVAILABLE, this,
                      [this](Ref<EmailStatusVo> status) { _view->set_status(*status); });
        _view->changeEmailSignal.add(this, [this](const std::string& email, const std::string& password) {
            _settings->changeEmail(email, password);
        });
        waitFor([this] { _settings->getEmailStatus(); });
    }
};

// Offers two independent steps: having the code sent again, and entering it. The address at the
// bottom tells the player which mailbox to look in.
class PlayerSettingsValidateEmailScreen : public SettingsPage {
public:
    PlayerSettingsValidateEmailScreen() : SettingsPage(_gettext("Email address")) {
        addText(_gettext("Request your activation code again."));
        addButton(_gettext("Resend email"), [this] { requestNewValidationCodeSignal.dispatch(); });
        addText(_gettext("Confirm your email address with the activation code that you have received via email."));
        _code = addField("code", _gettext("Activation code"), FormStageText::TYPE_TEXT);
        _code->autoCorrect = true;
        // The field is read when the button is pressed, and the code is passed on unchanged.
        addButton(_gettext("Confirm"), [this] { validateEmailSignal.dispatch(_code->get_text()); });
        _email = addText({}, addCaption(_gettext("Current email address")));
    }

    void set_email(std::string email) { _email->set_text(std::move(email)); }
    // Called only after the model has reported success; a rejected code leaves the player on this
    // page with the input intact.
    void emailValidated() { show(SettingsScreens::OVERVIEW); }

    Signal<const std::string&> validateEmailSignal;
    Signal<> requestNewValidationCodeSignal;

private:
    FormStageText* _code;
    Label* _email;
};

class PlayerSettingsValidateEmailScreenMediator : public SettingsMediator<PlayerSettingsValidateEmailScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // Showing the address from the model at this signal fills in the label if it was empty
        // when the page opened.
        _signals->add(PlayerSettingsSignalMap::SETTING_CATEGORIES_AVAILABLE, this, [this] { showEmail(); });
        // Shows a known address at once, without waiting for an answer. If it is still unknown,
        // the label stays empty until the signal above arrives.
        showEmail();
        waitFor([this] {
            // the address is still unknown if the player hasn't come from the menu
            if (_settings->get_playerEmail().empty()) _settings->getEmailSettings();
        });
        _signals->add(PlayerSettingsSignalMap::EMAIL_VALIDATED, this, [this] { _view->emailValidated(); });
        _view->validateEmailSignal.add(this, [this](const std::string& code) { _settings->validateEmail(code); });
        _view->requestNewValidationCodeSignal.add(this, [this] { _settings->resendValidationEmail(); });
    }
    void showEmail() { _view->set_email(_settings->get_playerEmail()); }
};

// Password, restart and end

class PlayerSettingsNewPasswordScreen : public SettingsPage {
public:
    // A plain event is enough here, as the request carries no input; pages with fields use typed
    // signals instead.
    static constexpr EventId<> CHANGE_PASSWORD{"changePassword"};

    PlayerSettingsNewPasswordScreen() : SettingsPage(_gettext("Change password")) {
        addText(_gettext("Request a new password here.") + "\n\n" +
                _gettext("Your password will be changed for all worlds and will be valid immediately."));
        addButton(_gettext("Request a new password"), [this] { raise(CHANGE_PASSWORD); });
    }
};

class PlayerSettingsNewPasswordScreenMediator : public SettingsMediator<PlayerSettingsNewPasswordScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        _view->on(PlayerSettingsNewPasswordScreen::CHANGE_PASSWORD, this, [this] { _settings->changePassword(); });
    }
};

class PlayerSettingsRestartScreen : public SettingsPage {
public:
    PlayerSettingsRestartScreen() : SettingsPage(_gettext("Restart")) {
        addText(
            _gettext("You can restart your game here. To prevent abuse of your account, you will receive an email with "
                     "a link. Once you click on this link, you can start playing in this world again from the "
                     "beginning."));
        // Keeps the box and its text side by side. Both get this row as their parent instead of
        // the page.
        auto* const confirmation = _contentContainer->add<LayoutGroup>(row(scaled(12)));
        // The callback is empty because a tick has no effect of its own; the state is read when
        // the restart button is pressed.
        _isConfirmed = addCheck({}, "confirmed", [](FormCheck&) {}, confirmation);
        addText(_gettext("I hereby confirm that I would like to restart the game. I'm aware that all of my cities, "
                         "units, and any other conquests and achievements will be lost with the restart."),
                confirmation)
            ->anchor()
            .percentWidth(100);
        _password = addField("password", _gettext("Password"), FormStageText::TYPE_PASSWORD);
        // The page sends the request whether or not the box is ticked and passes the state along,
        // so the receiver has to look at the bool.
        addButton(_gettext("Restart"),
                  [this] { restartSignal.dispatch(_password->get_text(), _isConfirmed->get_isSelected()); });
    }

    void onSuccess() { show(SettingsScreens::OVERVIEW); }

    Signal<const std::string&, bool> restartSignal;  // the password, and whether the player has ticked the confirmation

private:
    FormCheck* _isConfirmed;
    FormStageText* _password;
};

class PlayerSettingsRestartScreenMediator : public SettingsMediator<PlayerSettingsRestartScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // This answer concerns the request only. As the text on the page says, the restart itself
        // follows once the player has opened the link from the email.
        _signals->add(PlayerSettingsSignalMap::REQUEST_RESTART_RESPONSE, this, [this] { _view->onSuccess(); });
        _view->restartSignal.add(this, [this](const std::string& password, bool isConfirmed) {
            _settings->requestRestart(password, isConfirmed);
        });
    }
};

class PlayerSettingsDeleteAccountScreen : public SettingsPage {
public:
    PlayerSettingsDeleteAccountScreen() : SettingsPage(_gettext("Delete account")) {
        addText(_gettext("Once you have authorized your account to be deleted, you are no longer able to log in. Your "
                         "account will be deleted after about 7 days. ") +
                "\n\n" +
                _gettext("Only your account on this world will be deleted. Your forum account and accounts on other "
                         "servers will remain.") +
                "\n\n" +
                _gettext("For security reasons, you will receive an email from us with a link for you to confirm that "
                         "you wish to delete your account."));
        _password = addField("password", _gettext("Password"), FormStageText::TYPE_PASSWORD);
        addButton(_gettext("Delete account"), [this] { deleteAccountSignal.dispatch(_password->get_text()); });
    }

    Signal<const std::string&> deleteAccountSignal;  // with the password

private:
    FormStageText* _password;
};

class PlayerSettingsDeleteAccountScreenMediator : public SettingsMediator<PlayerSettingsDeleteAccountScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // Unlike the other pages, this one doesn't return to the overview: once the request has
        // been answered, the player is logged out of the world.
        _signals->add(PlayerSettingsSignalMap::DELETE_ACCOUNT_RESPONSE, this, [this] { _logout->dispatch(); });
        _view->deleteAccountSignal.add(this,
                                       [this](const std::string& password) { _settings->deleteAccount(password); });
    }

    Inject<WorldLogoutSignal> _logout;
};

void wireAccountScreens(Wiring& wiring) {
    // All five pages live inside the settings screen, so they are registered as its children and
    // not as view states of their own. The second argument is the name under which a page is
    // opened, as with show and OVERVIEW above.
    const auto holder = ViewStates::SETTINGS;
    wiring.holderScreen<PlayerSettingsChangeEmailScreen, PlayerSettingsChangeEmailScreenMediator>(
        holder, SettingsScreens::CHANGE_EMAIL);
    wiring.holderScreen<PlayerSettingsValidateEmailScreen, PlayerSettingsValidateEmailScreenMediator>(
        holder, SettingsScreens::VALIDATE_EMAIL);
    wiring.holderScreen<PlayerSettingsNewPasswordScreen, PlayerSettingsNewPasswordScreenMediator>(
        holder, SettingsScreens::NEW_PASSWORD);
    wiring.holderScreen<PlayerSettingsRestartScreen, PlayerSettingsRestartScreenMediator>(holder,
                                                                                          SettingsScreens::RESTART);
    wiring.holderScreen<PlayerSettingsDeleteAccountScreen, PlayerSettingsDeleteAccountScreenMediator>(
        holder, SettingsScreens::DELETE_ACCOUNT);
}

}  // namespace korvadia
