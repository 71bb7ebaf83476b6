#pragma once

#include "models/activities/SpellWatch.h"

namespace korvadia {

// Has a page read again when a hymn to Aphrodite begins or ends, as villages then give more, or less.
class HymnWatch : public SpellWatch {
    std::vector<Ref<Power>> getSpells() const override { return _powers->getHymns(); }
};

}  // namespace korvadia
