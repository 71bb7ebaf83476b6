#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Signal.h"
#include "server/Credentials.h"

namespace korvadia {

class AppActivityLogSignal;
class MarketModel;
class MasterLoginModel;
class WorldLoginModel;
class WorldLoginSequencer;

// Every login begins here, one attempt at a time. An attempt ends in a world, fails or is given up.
class LoginManager : public Listener {
public:
    // False: another attempt is under way.
    bool login(const std::string& playerName, const std::string& password);
    bool registerPlayer(const RegisterIntentData& intentData);
    bool newDirectPlayer();
    bool autoLogin(Ref<Credentials> credentials);  // with stored credentials, also those of a guest
    // These continue the attempt into the chosen world.
    void loginToWorld(const std::string& worldId);
    void loginToNewWorld(const std::string& worldId);
    bool get_isUnderWay() const { return _attempt != nullptr; }
    void renewSession();  // renews the session with the master server; then the player chooses a world again
    void giveUp();
    void logout();

    const Ref<Credentials>& get_currentCredentials() const { return _current; }  // the player who is in a world
    // Of the player who is in a world or on his way there, with the world that he wanted last.
    const Ref<Credentials>& get_latestCredentials() const { return _current ? _current : _attempt; }
    bool get_isAdminLogin() const { return _current && _current->passwordHash.empty(); }
    void reset() { giveUp(); }  // a logout drops the answers that an attempt waits for
    void postConstruct();

    Signal<> worldRequiredSignal;  // the player has to choose a world
    Signal<> loginSuccessSignal;
    Signal<> loginFailSignal;
    Signal<> loginPreventedSignal;
    Signal<const std::string&> accountDeleted;  // the player's name

private:
    bool begin(Ref<Credentials> attempt);
    Ref<Credentials> newAttempt(const std::string& playerName = {}) const;
    bool chooseWorld(const std::string& worldId);
    void onMasterLoginSuccess();
    void onMasterLoginFail();
    void onWorldLoginSuccess();
    void onWorldLoginFail();

    Ref<Credentials> _attempt;
    Ref<Credentials> _current;

    Inject<AppActivityLogSignal> _activityLog;
    Inject<MarketModel> _market;
    Inject<MasterLoginModel> _masterLogin;
    Inject<WorldLoginModel> _worldLogin;
    Inject<WorldLoginSequencer> _sequencer;
};

}  // namespace korvadia
