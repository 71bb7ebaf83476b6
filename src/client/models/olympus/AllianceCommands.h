#pragma once

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

class OlympusTemples;

// The attacks and supports of the player's alliance that are on their way to one temple.
struct AllianceTempleMovementVO : Counted {
    static Ref<AllianceTempleMovementVO> parse(Json raw);
    bool isSameAs(const AllianceTempleMovementVO& other) const { return temple_id == other.temple_id; }

    int temple_id = 0;
    int count_attacks = 0;
    int count_supports = 0;
    std::string temple_name;  // set by getDataForView()
};

class AllianceCommands : public BaseUpdatableCollection<AllianceTempleMovementVO> {
public:
    // Only known temples to which something is on its way.
    std::vector<Ref<AllianceTempleMovementVO>> getDataForView() const;

private:
    std::string_view getInitialKey() const override { return "temple_commands"; }

    Inject<OlympusTemples> _temples;
};

}  // namespace korvadia
