#pragma once

#include <string>
#include <string_view>

#include "core/JsonValue.h"

namespace korvadia {

struct BenefitConstants {
    static constexpr std::string_view AUGMENTATION_TYPES[] = {
        "party",       "augmentation_favor", "augmentation_resource", "augmentation_buildings", "augmentation_units",
        "augmentation"};
};

// Something that a world announces for a while: an effect that helps every player, or the icon or info page of an
// event.
class Benefit : public Counted {
public:
    static Ref<Benefit> parse(Json entry);  // null if the parameters can't be read

    bool isLargeIcon() const { return benefitType == "largeicon"; }
    bool isInfoPage() const { return benefitType == "infopage"; }
    bool isAugmentation() const;
    bool hasStarted(int currentServerTimeInSec) const { return currentServerTimeInSec >= start; }
    bool isActive(int currentServerTimeInSec) const {
        return hasStarted(currentServerTimeInSec) && currentServerTimeInSec < endTimeSec;
    }

    static std::string getLocalizedUnitSubtype(std::string_view subtype);
    static std::string getLocalizedBuildingSubtype(std::string_view subtype);

    std::string benefitType;
    double start = 0;  // not a number if the entry has none
    double endTimeSec = 0;
    JsonValue params;

    // Only effects have these.
    std::string name;
    std::string iconTextureId;
    std::string effectsText;

private:
    void setData();
};

}  // namespace korvadia
