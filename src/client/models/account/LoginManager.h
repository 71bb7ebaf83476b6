#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Signal.h"
#include "server/Credentials.h"

namespace korvadia {

class MarketModel;
class MasterLoginModel;
class WorldLoginModel;
class WorldLoginSequencer;

// Every way to log in begins here, one attempt at a time. An attempt ends in a world, with a failure, or when it is
// given up.
class LoginManager : public Listener {
public:
    // False: another attempt is under way.
    bool login(const std::string& playerName, const std::string& password);
    bool registerPlayer(const RegisterIntentData& intentData);
    bool newDirectPlayer();
    bool autoLogin(Ref<Credentials> credentials);  // with stored ones, the guest's as well
    // The attempt goes on into this world.
    void loginToWorld(const std::string& worldId);
    void loginToNewWorld(const std::string& worldId);
    bool get_isUnderWay() const { return _attempt != nullptr; }
    void renewSession();  // with the accounts: the player then chooses a world anew
    void giveUp();
    void logout();

    const Ref<Credentials>& get_currentCredentials() const { return _current; }  // of who is in a world
    // Of who is in a world, or on his way there: the world is the one that he wanted last.
    const Ref<Credentials>& get_latestCredentials() const { return _current ? _current : _attempt; }
    bool get_isAdminLogin() const { return _current && _current->passwordHash.empty(); }
    void reset() { giveUp(); }
    void postConstruct();

    Signal<> worldRequiredSignal;  // the player has to choose one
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

    Inject<MarketModel> _market;
    Inject<MasterLoginModel> _masterLogin;
    Inject<WorldLoginModel> _worldLogin;
    Inject<WorldLoginSequencer> _sequencer;
};

}  // namespace korvadia
