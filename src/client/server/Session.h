#pragma once

#include <string>

#include "server/Credentials.h"

namespace korvadia {

// Where calls go, with which keys, and in whose name. The models of accounts and towns fill it.
struct Session {
    std::string get_marketId() const;   // until one is chosen, the one that was chosen last on this device
    std::string get_masterUrl() const;  // of the accounts' server
    bool get_isInWorld() const { return !worldKey.empty(); }
    // Makes the world's address secure, but for hosts that may stay on plain HTTP.
    void forceSecureWorldUrl(bool alsoThoseHosts = false);

    std::string chosenMarketId;
    std::string masterKey;
    std::string worldUrl;
    std::string worldKey;
    int initialTownId = 0;    // the town to open first; 0 outside a world
    int activeTownId = 0;     // 0 while no town is active
    int answeredTownId = 0;   // while an answer brings the models up to date: the one that its call has named
    Ref<Credentials> player;  // none until a login into a world has completed
};

}  // namespace korvadia
