#pragma once

#include "account/Credentials.h"
#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class ResetManager;

// The player in the current world.
class PlayerModel : public Listener {
public:
    void initialize(Json initialData);
    void injected(ResetManager& resets);
    void reset() { _credentials = nullptr; }

    // None until a login into a world has completed, and after the logout.
    Ref<Credentials> get_playerCredentials() const { return _credentials; }
    void set_playerCredentials(Ref<Credentials> credentials) { _credentials = std::move(credentials); }

    int id = 0;
    int playerGamePhase = 0;
    int boughtGold = 0;

private:
    Ref<Credentials> _credentials;
};

}  // namespace korvadia
