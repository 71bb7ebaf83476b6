#pragma once

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"
#include "server/Session.h"

namespace korvadia {

// The player in the current world.
class PlayerModel : public Listener {
public:
    void initialize(Json initialData);
    void reset() { _session->player = nullptr; }

    // None until a login into a world has completed, and after the logout.
    Ref<Credentials> get_playerCredentials() const { return _session->player; }
    void set_playerCredentials(Ref<Credentials> credentials) { _session->player = std::move(credentials); }

    int id = 0;
    int playerGamePhase = 0;
    int boughtGold = 0;

private:
    Inject<Session> _session;
};

}  // namespace korvadia
