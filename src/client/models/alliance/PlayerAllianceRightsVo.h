/*
 * Holds the player's alliance rights as plain flags, which setData overwrites together and reset
 * clears together.
 */
#pragma once

#include "core/Json.h"

namespace korvadia {

// What the player may do in his alliance.
struct PlayerAllianceRightsVo {
    // A new right needs a line here besides its field, or it stays false whatever the server says.
    void setData(Json rights) {
        founder = rights["founder"].flag();
        leader = rights["leader"].flag();
        diplomacy = rights["diplomacy"].flag();
        forum_mod = rights["forum_mod"].flag();
        invite = rights["invite"].flag();
        mass_mail = rights["mass_mail"].flag();
        internal_forum = rights["internal_forum"].flag();
        reservationtool_admin = rights["reservationtool_admin"].flag();
    }
    // Assigns a freshly built value, so the initializers below decide what a cleared right is.
    void reset() { *this = {}; }

    bool founder = false;
    bool leader = false;
    bool diplomacy = false;
    bool forum_mod = false;
    bool invite = false;
    bool mass_mail = false;
    bool internal_forum = false;
    bool reservationtool_admin = false;
};

}  // namespace korvadia
