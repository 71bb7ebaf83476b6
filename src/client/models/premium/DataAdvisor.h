#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// One bonus of an advisor.
struct AdvisorFeatureVo {
    std::string get_iconTexture() const;
    std::string get_bannerDescription() const { return amt + " " + shortDescription; }

    std::string type;
    std::string amt;  // formatted, like "+30%"
    std::string shortDescription;
    std::string longDescription;
};

// The data of an advisor that are the same for all players of a world.
struct StaticAdvisorData : Counted {
    explicit StaticAdvisorData(Json initialData);
    static int compareFeatures(const AdvisorFeatureVo& a, const AdvisorFeatureVo& b);

    std::string advisorType;
    std::string name;
    std::string description;
    int cost = 0;      // gold
    int duration = 0;  // days
    std::vector<AdvisorFeatureVo> features;
};

// An advisor for a screen, together with what the player has bought.
struct AdvisorData : StaticAdvisorData {
    explicit AdvisorData(const StaticAdvisorData& staticData) : StaticAdvisorData(staticData) {}
    bool isForSale() const { return isFreeTrial || !price.empty(); }

    int endTime = 0;
    bool activated = false;
    bool autoextend = false;
    bool isFreeTrial = false;  // a quest offers the advisor for free
    bool isOrderable = true;   // false during a purchase, and once the free trial was ordered
    std::string price;         // formatted; empty while the device's store can't be reached
};

// The advisors of this world.
struct DataAdvisor {
    static constexpr std::string_view TYPE_CURATOR = "curator", TYPE_TRADER = "trader", TYPE_PRIEST = "priest",
                                      TYPE_COMMANDER = "commander", TYPE_CAPTAIN = "captain", TYPE_NONE = "none";
    static constexpr std::string_view ADVISOR_TYPES[] = {TYPE_CURATOR, TYPE_TRADER, TYPE_PRIEST, TYPE_COMMANDER,
                                                         TYPE_CAPTAIN};
    static constexpr int CURRENTLY_IMPLEMENTED_CURATOR_VIEW_COUNT = 2;
    static constexpr std::string_view CURRENTLY_UNIMPLEMENTED_CAPTAIN_FEATURES[] = {"captain_attack_planer"};

    static void setInitialData(Json premiumFeatures);  // without data there are no advisors
    static Ref<StaticAdvisorData> getByType(std::string_view advisorType);
};

}  // namespace korvadia
