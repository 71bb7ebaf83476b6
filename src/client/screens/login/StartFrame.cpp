/*
 * Builds the start page of the login and decides what its first button offers. When the mediator
 * is registered, it derives two flags from the stored guest credentials and the login flag and
 * sets them on the view. The setters invalidate the view, and the next draw turns the flags into
 * the button's label, event and visibility. The buttons send their events directly, so the
 * mediator has no handlers for them.
 */
#include "screens/login/StartFrame.h"

#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/device/FileHelper.h"
#include "messages/SoundSignal.h"
#include "models/account/CredentialManagers.h"
#include "screens/login/AccountForm.h"
#include "ui/boxes/FrameWithButton.h"

namespace korvadia {

StartFrame::StartFrame()
    : LayoutGroup(column({.gap = scaled(16), .padding = paperPadding(), .across = Align::center})) {
    const auto entry = make<KorvaButton>(KorvaButton::STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON);
    entry->set_name("entry");
    entry->set_width(scaled(KorvaButton::BIG_WIDTH));
    _entry = add<FrameWithButton>(entry);
    _entry->anchor().percentWidth(100);
    _login = add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _login->set_name("login");
    _login->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    // This event is fixed, while that of the entry button depends on the flags and is set in
    // refreshData.
    _login->set_customTriggered(SHOW_LOGIN);
    _register = add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _register->set_name("register");
    _register->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    _register->set_customTriggered(SHOW_REGISTER);
}

void StartFrame::draw() {
    // Has to come before the layout, which needs to know whether the entry button takes part.
    if (isInvalid(DATA)) refreshData();
    LayoutGroup::draw();
}

void StartFrame::refreshData() {
    // If both flags are set, the new player wins in the label and in the event below. If neither
    // is set, the button gives up its place too.
    const bool hasEntry = _offersNewPlayer || _offersDirectPlay;
    _entry->set_visible(hasEntry);
    _entry->set_includeInLayout(hasEntry);
    _entry->set_label(_offersNewPlayer ? _gettext("New player") : _gettext("Play"));
    _entry->set_customButtonEvent(_offersNewPlayer ? NEW_DIRECT_PLAY : LOGIN_DIRECT_PLAY);
    _login->set_label(_gettext("Log in"));
    _register->set_label(_gettext("Or register"));
}

class StartFrameMediator : public Mediator {
public:
    static constexpr std::string_view LOGIN_MIGRATION_KEY = "login_migration";

    void onRegister() override {
        handleStartSound();
        const bool hasGuest = _guests->get_hasPlayableGuest();
        const auto guest = _guests->get_storedCredentials();
        // A guest is lost if its stored credentials are valid and have no password, yet the guest
        // can't be played.
        const bool isGuestLost = !hasGuest && guest && guest->isValid() && !guest->hasPassword;
        _view->set_isSupposedToShowDirectPlayButton(hasGuest);
        // On a device where the login flag is set and no guest is stored, both values are false,
        // which leaves logging in and registering.
        _view->set_isSupposedToShowNewPlayerButton(isGuestLost || (!hasGuest && !isLoginFlagSet()));
    }

private:
    using Store = EncryptedLocalStoreService;

    void handleStartSound() {
        // On a device where nobody has entered a world yet, the start is silent.
        if (isLoginFlagSet()) _sound->dispatch({.name = SoundNames::LOGIN, .volume = 0.35});
    }

    // Whether somebody has already entered a world on this device. Earlier versions stored that in a file.
    static bool isLoginFlagSet() {
        if (Store::getProperty(LOGIN_MIGRATION_KEY) != LOGIN_MIGRATION_KEY) {
            const auto earlier = FileHelper::readObjectFromAMFFile("data/app_storage/appData.amf");
            // Set whether or not the file holds the flag, so the file is read at the first call
            // and skipped from then on.
            Store::setProperty(LOGIN_MIGRATION_KEY, LOGIN_MIGRATION_KEY);
            if (earlier && earlier->view()["LOGIN"].flag()) Store::setProperty("LOGIN", "LOGIN");
        }
        return Store::getProperty("LOGIN") == "LOGIN";
    }

    Inject<DirectPlayCredentialManager> _guests;
    Inject<SoundSignal> _sound;
    Inject<StartFrame> _view;
};

void wireStartFrame(Wiring& wiring) { wiring.mediator<StartFrame, StartFrameMediator>(); }

}  // namespace korvadia
