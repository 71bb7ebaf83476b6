#pragma once

#include "practice/servers/Gate.h"

namespace korvadia::practice {

// Answers the client's store: what it sells, and the booking of purchases.
Page answerStore(Realm& realm, const PageRequest& request);

}  // namespace korvadia::practice
