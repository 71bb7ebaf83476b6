#pragma once

#include "core/Inject.h"
#include "server/Session.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// The player in the current world.
class PlayerModel : public Listener, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json player) override;
    void deleteModel(Json) override {}
    void reset() override;

    // Null until a login into a world has completed, and after the logout.
    Ref<Credentials> get_playerCredentials() const { return _session->player; }
    void set_playerCredentials(Ref<Credentials> credentials) { _session->player = std::move(credentials); }

    int playerId = -1;  // this and the game phase are -1 outside a world
    int playerGamePhase = -1;
    bool dominationArtifactUnlocked = false;
    bool olympusArtifactUnlocked = false;
    bool hasSuccessfullyPurchasedGold = false;

private:
    Inject<Session> _session;
};

}  // namespace korvadia
