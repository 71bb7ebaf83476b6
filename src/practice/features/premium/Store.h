#pragma once

#include "practice/servers/Gate.h"

namespace korvadia::practice {

// What the clients' store asks a world: what it sells, and to book what was paid for.
Page answerStore(Realm& realm, const PageRequest& request);

}  // namespace korvadia::practice
