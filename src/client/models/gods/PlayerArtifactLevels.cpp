/*
 * Starts each known artifact at level 0, then overwrites its level as records are parsed.
 */
#include "models/gods/PlayerArtifactLevels.h"

#include "models/gods/DataArtifacts.h"

namespace korvadia {

void PlayerArtifactLevels::reset() {
    BaseUpdatableCollection::reset();
    // A new list is made, so holders of the earlier one keep its old levels.
    _owned = make<ArtifactOwnerVO>();
    for (const auto& id : DataArtifacts::getAllIds()) _owned->setArtifactOwnership(id, 0);
}

Ref<CollectionRecord> PlayerArtifactLevels::parseData(Json raw) {
    _owned->setArtifactOwnership(raw["artifact"].text(), raw["level"].integer(), raw["bonus_description"].text());
    return CollectionRecord::parse(raw);
}

}  // namespace korvadia
