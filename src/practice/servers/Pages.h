#pragma once

#include "practice/servers/Gate.h"

namespace korvadia::practice {

struct Backstage {
    Realm& realm;
    Faults& faults;
    Complaints& complaints;
    bool hasControl;
};

// Answers all requests that aren't calls of the game: map files, pictures, error reports, web pages, and the control
// address.
Page answerPage(const PageRequest& request, const Backstage& backstage);

}  // namespace korvadia::practice
