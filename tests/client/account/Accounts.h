/*
 * Gives tests a player who registers, plays as a guest, leaves a world and logs in again, using
 * the game's own login flow and signals. What the game would show as dialogs, toasts and errors is
 * recorded instead, so that a test can read it. Entering a world waits until both the login and
 * the towns are there, and then forgets the calls made so far. Leaving waits for the login screen
 * and hands its target to the flow, which the real screen would do.
 */
#pragma once

#include "messages/DialogData.h"
#include "messages/ErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/account/CredentialManagers.h"
#include "models/account/LoginManager.h"
#include "models/account/LoginNavigationTarget.h"
#include "models/town/TownModel.h"
#include "practice/World.h"
#include "support/PracticePlayer.h"

namespace korvadia {

// A player who enters and leaves worlds.
class Accounts : public PracticePlayer {
protected:
    using Step = LoginFlow::Step;

    struct Screen : Listener {
        void showDialog(const Ref<DialogData>& asked) { dialog = asked; }
        void showToast(const std::string& text) { toasts.push_back(text); }
        // Errors join the toasts in one list, so a growing list tells a waiting test that
        // something was reported, whichever way it came.
        void showError(const Ref<AError>& error) { toasts.push_back(error->toString()); }
        Ref<DialogData> dialog;
        std::vector<std::string> toasts;
    };

    explicit Accounts(practice::Options options = {}) : PracticePlayer(std::move(options)) {
        get<ShowDialogSignal>().add(&screen, &Screen::showDialog);
        get<ToastNotificationSignal>().add(&screen, &Screen::showToast);
        get<ErrorSignal>().add(&screen, &Screen::showError);
    }

    void enterWorld() {
        // A failed ASSERT ends only this method, and the test that called it goes on. The toasts
        // are printed because they often tell why the world wasn't reached.
        ASSERT_TRUE(until([&] { return isInWorld(); })) << testing::PrintToString(screen.toasts);
        // Drops the calls made while entering, so that takeCalls later returns only what the test
        // itself has caused.
        servers.takeCalls();
    }
    // Credentials alone aren't enough, as the towns may arrive after them.
    bool isInWorld() { return get<LoginManager>().get_currentCredentials() && get<TownModel>().get_hasTowns(); }
    void playAsGuest() {
        flow.playAsNewGuest();
        enterWorld();
    }
    void registerPlayer(const std::string& name = "Leonidas") {
        RegisterIntentData form;
        form.userName = name;
        form.email = "leonidas@sparta.example";
        form.password = "molon labe";
        ASSERT_TRUE(get<LoginManager>().registerPlayer(form));
        enterWorld();
    }
    // The login screen does this when it is opened.
    bool isAtLogin() { return navigation.places.back() == "main.LoginScreen"; }
    const LoginNavigationTarget& loginTarget() {
        // Kept in a member, so that the returned reference stays valid after this method. The next
        // call replaces it.
        target = as<LoginNavigationTarget>(as<NavigationChain>(navigation.last)->get_finalTarget());
        return *target;
    }
    void leaveWorld() {
        get<WorldLogoutSignal>().dispatch();
        ASSERT_TRUE(until([&] { return isAtLogin(); }));
        // Must come after the wait, because the target is taken from the last navigation.
        flow.enter(loginTarget());
        settle();
    }
    // The calls that the servers have received since the last time.
    std::vector<std::string> takeCalls() {
        std::vector<std::string> names;
        for (const auto& call : servers.takeCalls()) names.push_back(call.name);
        return names;
    }
    Ref<Credentials> autoLogin() { return get<AutoLoginCredentialManager>().get_storedCredentials(); }
    Ref<Credentials> guest() { return get<DirectPlayCredentialManager>().get_storedCredentials(); }

    LoginFlow& flow = get<LoginFlow>();
    Screen screen;
    Ref<LoginNavigationTarget> target;
};

}  // namespace korvadia
