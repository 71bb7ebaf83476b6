#pragma once

#include "models/gods/Power.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

struct AlliancePowerVo : Counted {
    static Ref<AlliancePowerVo> parse(Json raw);  // null if the game doesn't know the power
    Ref<Power> power;
};

// The powers that the player's alliance gets from its temples.
class CastedAlliancePowers : public BaseUpdatableCollection<AlliancePowerVo> {
public:
    static constexpr std::string_view ORIGIN_SMALL_TEMPLES = "small", ORIGIN_LARGE_TEMPLES = "large";

    std::vector<Ref<Power>> getCastedAlliancePowers() const;
    // `screenId` is the tab for one origin
    std::vector<Ref<Power>> getCastedAlliancePowersForScreen(std::string_view screenId) const;

protected:
    std::string_view getInitialKey() const override { return "casted_alliance_powers"; }
};

}  // namespace korvadia
