/*
 * Maps artifact ids to the player's level and bonus text; an id that was never set reads as level
 * 0 with an empty text.
 */
#pragma once

#include <map>
#include <string>

#include "core/Ref.h"

namespace korvadia {

// The player's artifacts, by their ids.
struct ArtifactOwnerVO : Counted {
    struct Ownership {
        int level = 0;  // 0 if the player doesn't own the artifact
        std::string bonusDescription;
    };

    // A second call for the same id replaces both the level and the text.
    void setArtifactOwnership(std::string artifactId, int level, std::string bonusDescription = {}) {
        ownershipData.insert_or_assign(std::move(artifactId), Ownership{level, std::move(bonusDescription)});
    }
    int getForType(std::string_view artifactId) const { return of(artifactId).level; }
    std::string getBonusDescriptionForType(std::string_view artifactId) const {
        return of(artifactId).bonusDescription;
    }

    // The transparent std::less<> lets a string_view be looked up without making a string.
    std::map<std::string, Ownership, std::less<>> ownershipData;

private:
    Ownership of(std::string_view artifactId) const {
        const auto found = ownershipData.find(artifactId);
        return found == ownershipData.end() ? Ownership() : found->second;
    }
};

}  // namespace korvadia
