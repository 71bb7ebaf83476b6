#pragma once

#include <string>

#include "server/BaseModel.h"

namespace korvadia {

// The player's session with a world.
class WorldLoginModel : public BaseModel {
public:
    const std::string& get_sessionId() const { return _sessionId; }
    bool get_isAuthenticated() const { return !_sessionId.empty(); }
    const std::string& get_worldUrl() const { return _worldUrl; }

    // The town to open first; 0 while the player is in no world.
    int get_initialTownId() const { return _initialTownId; }
    void set_initialTownId(int townId) { _initialTownId = townId; }

    // An address goes over to the secure protocol as soon as it is known; only hosts that the settings name may stay on
    // the plain one, unless their server asks for it.
    void forceSecureWorldUrl(bool alsoThoseHosts = false);

    void enter(std::string worldUrl, std::string sessionId, int initialTownId);
    void logout() { enter({}, {}, 0); }

private:
    std::string _sessionId;
    std::string _worldUrl;
    int _initialTownId = 0;
};

}  // namespace korvadia
