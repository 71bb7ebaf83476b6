/*
 * Asks a guest, in two quest pop-ups, for a player name or for an e-mail address and a password.
 * The button and the Enter key take the same path: the screen checks its fields, writes errors
 * below them or raises formSignal, and the mediator then reads the form from the screen and
 * dispatches it. A refusal comes back as a text on the error signal and is shown in the form. Once
 * the quest is satisfied, the form is hidden and the same button collects the reward instead.
 */
#include "core/Text.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ViewStates.h"
#include "models/account/GuestAccount.h"
#include "screens/quests/BaseQuestScreenMediator.h"
#include "ui/WidgetTools.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

// A field, with a line below it for the error in its text.
class CheckedField : public LayoutGroup {
public:
    CheckedField(const char* icon, std::string prompt, std::string_view type)
        : LayoutGroup(column({.gap = scaled(4), .across = Align::stretch})) {
        set_width(scaled(490));  // wide enough for a whole e-mail address
        _field = add<FormStageText>(KorvaFormTheme::TEXTINPUT_BLACK_PAPER_STYLE);
        _field->set_type(type);
        _field->set_iconTextureName(icon);
        _field->setBackgroundColor(0xFFE9D3);
        _field->set_prompt(std::move(prompt));
        _field->required = true;
        // The group raises Enter again as its own event, so that the screen can listen to the
        // whole field without knowing the text input inside.
        _field->on(TextInput::ENTER, this, [this] { raise(TextInput::ENTER); });
        _error = add<Label>("", "CALIBRI MULTILINE SMALL_TEXT RED_TEXT ALIGN_CENTER NO_GLOW");
        showError("");
    }

    // An empty text removes the error. The server's texts have tags.
    void showError(const std::string& error) {
        // even without an error the line keeps its height
        _error->set_markup(Markup::written(error.empty() ? " " : error));
        error.empty() ? _field->hideErrorHighlight() : _field->showErrorHighlight();
    }
    bool isValid() const { return _field->isValid(); }
    std::string get_text() const { return _field->get_text(); }
    void awaitTyping() { _field->awaitTyping(); }

private:
    FormStageText* _field;
    Label* _error;
};

// Asks a guest for a name or an address. When the quest is satisfied, it shows the reward like other quests.
class GuestQuestScreen : public QuestScreen {
public:
    Signal<> formSignal;  // the player has sent the form, and all fields are valid
    virtual void setErrorMessage(const std::string& text) = 0;

protected:
    void refreshData() override {
        // The base comes first, as it assigns _opensAtEnd; the form can then add its own case. The
        // page thus opens at its end both for an open form and for a reward.
        QuestScreen::refreshData();
        if (!get_quest()) return;
        const bool asks = !get_quest()->get_isSatisfied();
        setShown(*_additionalContent, asks);
        _opensAtEnd |= asks;
    }
    void setComponentVisibility() override {
        QuestScreen::setComponentVisibility();
        // The base hides the button while an unguided quest runs, but here it has to send the
        // form.
        _button->set_visible(true);
    }
    void onButtonClicked() override {
        if (!get_quest()) return;
        // The reward comes before the check: the hidden fields of a satisfied quest must not hold
        // it back.
        if (get_quest()->get_isSatisfied()) return collectRewardSignal.dispatch(get_quest());
        if (checkForm())
            formSignal.dispatch();
        else
            showErrors();
    }
    virtual bool checkForm() = 0;
    void showErrors() {  // the errors stand at the page's end, so it scrolls there
        // A new error text can change the page's height, so the layout is brought up to date
        // before the furthest scroll position is read.
        invalidate(SIZE);
        validate();
        _contentContainer->scrollToPosition(NOT_SET, _contentContainer->get_maxVerticalScrollPosition(), 0.5);
    }
    CheckedField* addField(Ref<CheckedField> field) {
        field->on(TextInput::ENTER, this, &GuestQuestScreen::onButtonClicked);
        return _additionalContent->add(std::move(field));
    }
};

class SetNameQuestScreen : public GuestQuestScreen {
public:
    std::string get_newPlayerName() const { return trimmed(_name->get_text()); }
    void setErrorMessage(const std::string& text) override {
        _name->showError(text);
        showErrors();
    }

private:
    void initializeComponents() override {
        // The base creates _additionalContent, into which addField puts the field, so it has to
        // run first.
        GuestQuestScreen::initializeComponents();
        _name = addField(make<CheckedField>("ringmenu_icon_player", _gettext("Player name"),
                                            FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_NONE));
    }
    // The player can't close the form, but can leave the reward until the warehouse has room.
    void setComponentVisibility() override {
        GuestQuestScreen::setComponentVisibility();
        if (get_quest()->get_isSatisfied()) return;
        _titleBarCloseButton->set_visible(false);
        _name->awaitTyping();
    }
    bool checkForm() override {
        _name->showError(_name->isValid() ? "" : _gettext("Please enter a name!"));
        return _name->isValid();
    }

    CheckedField* _name;
};

class FinishRegistrationQuestScreen : public GuestQuestScreen {
public:
    // The password goes out exactly as typed, since blanks can be part of it; the address is
    // trimmed.
    GuestEmailPassword get_form() const { return {trimmed(_email->get_text()), _password->get_text()}; }
    // The signal hands over a text without naming a field, so it stands below the address. An
    // empty text changes nothing.
    void setErrorMessage(const std::string& text) override {
        if (text.empty()) return;
        _email->showError(text);
        showErrors();
    }

private:
    // The message in checkForm spells out this number, so the two change together.
    static constexpr std::size_t MINIMUM_PW_LENGTH = 6;

    void initializeComponents() override {
        GuestQuestScreen::initializeComponents();
        _email = addField(make<CheckedField>("email_icon", _gettext("Email"), FormStageText::TYPE_EMAIL));
        _password = addField(make<CheckedField>("pw_icon", _gettext("Password"), FormStageText::TYPE_PASSWORD));
    }
    bool checkForm() override {
        const bool isPasswordLong = textLength(_password->get_text()) >= MINIMUM_PW_LENGTH;
        // Both fields get their message before the result is returned, so two errors can show at
        // once. A valid password of five characters gets the message about length, one of six gets
        // none.
        _email->showError(_email->isValid() ? "" : _gettext("Please enter a valid email address!"));
        _password->showError(!_password->isValid() ? _gettext("Please enter a password!")
                             : !isPasswordLong     ? _gettext("Your password must be at least 6 characters long!")
                                                   : "");
        return _email->isValid() && isPasswordLong;
    }

    CheckedField *_email, *_password;
};

// Sends the form when the player taps the button.
template <class Screen, class Error>
class GuestQuestMediator : public BaseQuestScreenMediator {
protected:
    void onRegister() override {
        _view->formSignal.add(this, [this] {
            // formSignal leaves the screen only after its check for a quest, so there is one here.
            // A form for a quest that no longer runs is dropped.
            if (!_view->get_quest()->get_isRunning()) return;
            send();
        });
        _error->add(this, [this](const std::string& text) { _view->setErrorMessage(text); });
        BaseQuestScreenMediator::onRegister();
    }
    virtual void send() = 0;

    Inject<Screen> _view;
    Inject<Error> _error;
};

class SetNameQuestMediator : public GuestQuestMediator<SetNameQuestScreen, SetGuestPlayerNameErrorSignal> {
    void send() override { _setName->dispatch(_view->get_newPlayerName()); }
    Inject<SetGuestPlayerNameSignal> _setName;
};

class FinishRegistrationQuestMediator
    : public GuestQuestMediator<FinishRegistrationQuestScreen, SetGuestEmailPasswordErrorSignal> {
    void onRegister() override {
        // Recorded at each registration, whether or not the guest sends the form.
        DeviceStorageHelper::saveRegisterQuestShownTime();
        GuestQuestMediator::onRegister();
    }
    void send() override { _register->dispatch(_view->get_form()); }
    Inject<SetGuestEmailPasswordSignal> _register;
};

void wireGuestQuestScreens(Wiring& wiring) {
    wiring.popUp<SetNameQuestScreen, SetNameQuestMediator>(ViewStates::SET_NAME_QUEST_SCREEN);
    wiring.popUp<FinishRegistrationQuestScreen, FinishRegistrationQuestMediator>(
        ViewStates::FINISH_REGISTRATION_QUEST_SCREEN);
}

}  // namespace korvadia
