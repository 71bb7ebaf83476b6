#pragma once

#include <map>
#include <vector>

#include "models/buildings/BuildingStaticData.h"
#include "models/villages/DataFarmtowns.h"

namespace korvadia {

struct Power;

// What a claim brings from a village that costs battle points: `amount` of each resource.
struct ResourceClaimData : Counted {
    int amount = 0;
    int cooldownInSec = 0;
};

struct UnitClaimData : Counted {
    std::string unitType;
    int amount = 0;
    int cooldownInSec = 0;
};

// The rules of worlds in which villages cost battle points. Options and levels are numbered from 1.
class StaticFarmtownDataModel : public Listener, public StaticDataModel {
public:
    using ResourceClaims = std::vector<Ref<ResourceClaimData>>;
    using UnitClaims = std::vector<Ref<UnitClaimData>>;

    void initialize(Json initialData) override;
    void reset() override { _rules = {}; }

    int getUnlockCost(int unlockedFarmtownAmount) const;  // the price of another village
    // The lists are empty if there is no such level. A hymn to Aphrodite raises the amounts.
    ResourceClaims getResourceClaimList(int farmtownLevel, bool hasResearchedBooty, const Ref<Power>& hymn) const;
    UnitClaims getUnitClaimList(int farmtownLevel) const;
    // These return 0 if the world requires no level.
    int getRequiredStorageLevelByResourceOption(int option) const { return levelOf(_rules.resourceOptions, option); }
    int getRequiredFarmLevelByUnitOption(int option) const { return levelOf(_rules.unitOptions, option); }
    int getMaxResourcesPerDay(int farmtownLevel) const;

    int getNumberOfUnlockedResourceOptions(int storageLevel) const {
        return countOpen(_rules.resourceOptions, storageLevel);
    }
    int getNumberOfUnlockedUnitOptions(int farmLevel) const { return countOpen(_rules.unitOptions, farmLevel); }
    // The first options in the form for the farm assistant, with their amounts at each level.
    DataFarmtowns::Options getFarmAssistantCompliantClaimValues(int unlockedOptions, bool hasResearchedBooty,
                                                                const Ref<Power>& hymn) const;

    int get_minTradingCapacity() const { return _rules.minTradingCapacity; }
    int get_maxTradingCapacity() const { return _rules.maxTradingCapacity; }
    int get_maxFarmtownLevel() const { return _rules.maxFarmtownLevel; }
    double get_bootyAmountModifier() const { return _rules.bootyAmountModifier; }
    double get_bootyTimeModifier() const { return _rules.bootyTimeModifier; }

private:
    using Requirements = std::vector<BuildingDependency>;

    void readUnitClaims(Json data);
    void readResourceClaims(Json amounts, Json times, bool isForBooty);
    void readLimits(Json limits);
    static Requirements requirementsOf(Json list);
    static int levelOf(const Requirements& requirements, int option);
    static int countOpen(const Requirements& requirements, int level);

    static constexpr int MOST_LEVELS = 100;

    struct Rules {
        std::vector<int> unlockCosts;
        std::map<std::pair<int, bool>, ResourceClaims> resourceClaims;  // by level, and by whether booty is researched
        std::map<int, UnitClaims> unitClaims;                           // by level
        Requirements resourceOptions, unitOptions;
        std::vector<int> maxResourcesPerDay;
        int minTradingCapacity = 0, maxTradingCapacity = 0, maxFarmtownLevel = 0;
        double bootyAmountModifier = std::numeric_limits<double>::quiet_NaN();
        double bootyTimeModifier = std::numeric_limits<double>::quiet_NaN();
    } _rules;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
};

// The effects of marketplaces and trade offices.
class StaticTradeDataModel : public Listener, public StaticDataModel {
public:
    void initialize(Json initialData) override;
    void reset() override { tradeOfficeTradeRatioBonus = _capacityPerLevel = _capacityPerLevelWithOffice = 0; }

    int getMaxCapacity(bool hasTradeOffice, int marketLevel) const;

    double tradeOfficeTradeRatioBonus = 0;

private:
    int _capacityPerLevel = 0, _capacityPerLevelWithOffice = 0;
};

struct StaticAttackSpotDataModel : Listener, StaticDataModel {
    void initialize(Json initialData) override { maxAttackSpotLevel = initialData["attack_spot_max_level"].integer(); }
    void reset() override { maxAttackSpotLevel = 0; }

    int maxAttackSpotLevel = 0;
};

}  // namespace korvadia
