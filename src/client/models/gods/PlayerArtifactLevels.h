#pragma once

#include "models/gods/ArtifactOwnerVO.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

// The levels of the player's artifacts. Every record of the server writes into the one list.
class PlayerArtifactLevels : public BaseUpdatableCollection<> {
public:
    PlayerArtifactLevels() { reset(); }
    void reset() final;

    Ref<ArtifactOwnerVO> getOwnedArtifacts() const { return _owned; }  // all six, with level 0 for those he lacks

private:
    std::string_view getInitialKey() const override { return "player_artifact_levels"; }
    Ref<CollectionRecord> parseData(Json raw) override;

    Ref<ArtifactOwnerVO> _owned;
};

}  // namespace korvadia
