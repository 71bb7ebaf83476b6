#pragma once

#include <string>

#include "server/Credentials.h"

namespace korvadia {

// What calls need: the servers' addresses, the keys, the player and his town. The models of accounts and towns fill it.
struct Session {
    std::string get_marketId() const;   // the chosen market, or else the last one that was chosen on this device
    std::string get_masterUrl() const;  // the address of the master server, which keeps the accounts
    bool get_isInWorld() const { return !worldKey.empty(); }
    // Changes the world's address to HTTPS. Hosts that may use plain HTTP keep it, unless `alsoThoseHosts` is set.
    void forceSecureWorldUrl(bool alsoThoseHosts = false);

    std::string chosenMarketId;
    std::string masterKey;
    std::string worldUrl;
    std::string worldKey;
    int initialTownId = 0;    // the town to open first; 0 outside a world
    int activeTownId = 0;     // 0 while no town is active
    int answeredTownId = 0;   // the town that a call was for, while its answer updates the models; else 0
    Ref<Credentials> player;  // null until a login into a world has completed
};

}  // namespace korvadia
