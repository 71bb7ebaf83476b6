#pragma once

#include "models/gods/ArtifactOwnerVO.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

// The levels of the player's artifacts. All records from the server are written into one list.
class PlayerArtifactLevels : public BaseUpdatableCollection<> {
public:
    PlayerArtifactLevels() { reset(); }
    void reset() final;

    // all six artifacts; those that the player lacks have level 0
    Ref<ArtifactOwnerVO> getOwnedArtifacts() const { return _owned; }

private:
    std::string_view getInitialKey() const override { return "player_artifact_levels"; }
    Ref<CollectionRecord> parseData(Json raw) override;

    Ref<ArtifactOwnerVO> _owned;
};

}  // namespace korvadia
