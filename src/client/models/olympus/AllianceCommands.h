#pragma once

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

class OlympusTemples;

// What the player's alliance has under way towards one temple.
struct AllianceTempleMovementVO : Counted {
    static Ref<AllianceTempleMovementVO> parse(Json raw);
    bool isSameAs(const AllianceTempleMovementVO& other) const { return temple_id == other.temple_id; }

    int temple_id = 0;
    int count_attacks = 0;
    int count_supports = 0;
    std::string temple_name;  // once it was listed
};

class AllianceCommands : public BaseUpdatableCollection<AllianceTempleMovementVO> {
public:
    // Those with something under way, towards a temple that is known.
    std::vector<Ref<AllianceTempleMovementVO>> getDataForView() const;

private:
    std::string_view getInitialKey() const override { return "temple_commands"; }

    Inject<OlympusTemples> _temples;
};

}  // namespace korvadia
