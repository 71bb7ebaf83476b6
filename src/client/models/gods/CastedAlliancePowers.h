#pragma once

#include "models/gods/Power.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

struct AlliancePowerVo : Counted {
    static Ref<AlliancePowerVo> parse(Json raw);  // none for a power that nobody knows
    Ref<Power> power;
};

// The powers that the player's alliance has from its temples.
class CastedAlliancePowers : public BaseUpdatableCollection<AlliancePowerVo> {
public:
    static constexpr std::string_view ORIGIN_SMALL_TEMPLES = "small", ORIGIN_LARGE_TEMPLES = "large";

    std::vector<Ref<Power>> getCastedAlliancePowers() const;
    std::vector<Ref<Power>> getCastedAlliancePowersForScreen(std::string_view screenId) const;  // the tab of an origin

protected:
    std::string_view getInitialKey() const override { return "casted_alliance_powers"; }
};

}  // namespace korvadia
