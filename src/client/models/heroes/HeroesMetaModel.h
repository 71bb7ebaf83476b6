#pragma once

#include <map>
#include <vector>

#include "models/heroes/PlayerHeroData.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// What holds for all heroes of a player.
struct HeroesMetaModelData : Counted {
    static Ref<HeroesMetaModelData> parse(Json raw);

    bool isMaxLevel(int level) const;
    int getRequiredExperienceForLevel(int level) const;

    int id = 0;
    int playerId = 0;
    int availableSlots = 0;
    int freeSlots = 0;
    int cultureSlots = 0;
    int extraHeroSlots = 0;
    int culturePointsForNextSlot = 0;
    int travelTimeToTown = 0;  // seconds, as the next two
    int fullCureDuration = 0;
    int halveCureTimeThreshold = 0;  // a shorter cure can't be halved
    bool isFirstCall = false;
    std::map<int, int> experienceLimits;  // by the level that they reach
    int maxLevel = 0;
};

// A place in the overview of the heroes.
struct HeroOverviewSlot {
    static constexpr std::string_view CONTAINS_HERO = "containsHeroState", UNLOCKED = "unlockedSlotState",
                                      LOCKED = "lockedSlotState";

    std::string_view state;
    Ref<PlayerHeroData> playerHero;
    int requiredCultureLevelToUnlock = 0;
};

class HeroesMetaModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _metaData = nullptr; }

    static bool isHeroesEnabled(Json initialData) { return initialData["feature_flags"]["heroes_enabled"].flag(); }
    Ref<HeroesMetaModelData> get_heroesMetaModelData() const { return _metaData; }  // none: a world without heroes
    // The heroes, the free slots, and the next one that he can unlock.
    std::vector<HeroOverviewSlot> getHeroesForOverview(const std::vector<Ref<PlayerHeroData>>& playerHeroes,
                                                       int numberOfAvailableHeroes) const;

    Signal<>& get_updateSignal() { return _updateSignal; }
    Signal<> initializedSignal;

private:
    Ref<HeroesMetaModelData> _metaData;
    Signal<> _updateSignal;
};

}  // namespace korvadia
