#pragma once

#include "practice/servers/Gate.h"

namespace korvadia::practice {

// Answers the client's store: what it sells, and the booking of purchases.
Page answerStore(Realm& realm, const PageRequest& request);
// The player's purchases that aren't booked yet will be booked in the other world.
void movePurchases(World& from, World& to, Id player);

}  // namespace korvadia::practice
