#pragma once

#include <limits>

#include "models/gods/PowerDescriptions.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// A spell, a boost or a reward. It has the data of its kind and, if somebody owns or has cast it, those of this very
// power. DataPowers makes them.
struct Power : Counted {
    static constexpr std::string_view SPELL_TARGET_TOWN = "target_town", SPELL_TARGET_MOVEMENT = "target_movement";

    void setStaticData(JsonValue record);
    bool setDynamicData(Json data);  // false, and nothing changes, if the data have no configuration
    void setEndingTime(Json data);
    void setAsAlliancePower(std::string origin);  // `origin`: from a "small" or a "large" temple
    // Takes the new progress of a capped power that gives battle points. The texts change only with
    // updateDescription().
    void updateDynamicConfigurationFields(Json data);
    void updateDescription() { descriptions.setDynamicData(_configuration); }
    Ref<Power> clone() const;  // the copy has no configuration, and is neither stashable nor an alliance's power

    static Json getConfiguration(Json data);  // a missing value if there is none
    // These tell whether `a` comes before `b`.
    static bool comparePowersBySortIndex(const Ref<Power>& a, const Ref<Power>& b) {
        return a->sortIndex < b->sortIndex;
    }
    static bool comparePowersByEndTimeAscending(const Ref<Power>& a, const Ref<Power>& b) {
        return a->endsAt < b->endsAt;
    }

    bool get_isSpell() const { return !godType.empty(); }
    bool get_isTownSpell() const { return target == SPELL_TARGET_TOWN; }
    bool get_hasExtensionsRemaining() const { return isExtendible && _remainingExtensions > 0; }
    Json get_configuration() const { return _configuration; }
    std::string get_textureId() const;
    std::string get_stoneTextureId() const { return "big_" + powerType; }
    std::string getAlliancePowerTextureIdByOrigin() const;
    std::string get_name() const { return descriptions.get_name(); }
    Markup get_descriptionText() const { return descriptions.get_description(); }
    Markup get_effects() const { return descriptions.get_effects(); }
    std::string get_subType() const { return descriptions.get_subType(); }
    bool get_isUnitTypePower() const { return descriptions.get_isUnitTypePower(); }
    int get_level() const { return descriptions.cf ? descriptions.cf : descriptions.get_level(); }
    int get_amount() const { return descriptions.get_amount(); }
    Ref<ResourcesVo> get_resources() const { return isWasteable ? descriptions.get_resourcesElement() : nullptr; }
    void set_cf(int cf) { descriptions.cf = cf; }

    std::string powerType;
    std::string godType;  // empty if the power is no spell
    std::string target;
    int sortIndex = 0;
    int favor = 0;
    int furyPercentage = 0;
    bool passive = false;
    bool only_own_towns = false;
    bool isNegative = false;
    bool isExtendible = false;
    bool isUpgradable = false;
    bool isCapped = false;
    bool isWasteable = false;
    PowerDescriptions descriptions;

    int id = 0;
    double endsAt = std::numeric_limits<double>::quiet_NaN();  // in seconds; infinite if the power never ends
    bool isStashable = false;
    std::string alliancePowerOrigin;

private:
    JsonValue _configuration;
    int _remainingExtensions = 0;
    bool _isAlliancePower = false;
};

}  // namespace korvadia
