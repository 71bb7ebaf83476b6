#pragma once

#include <map>
#include <vector>

#include "models/heroes/HeroOrders.h"
#include "models/heroes/PlayerHeroData.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class PlayerArtifactLevels;
class PlayerModel;

// What holds for all heroes of a player.
struct HeroesMetaModelData : Counted {
    static Ref<HeroesMetaModelData> parse(Json raw);

    bool isMaxLevel(int level) const;
    int getRequiredExperienceForLevel(int level) const;
    int getMissingExperience(const PlayerHeroData& hero) const;  // for his next level; 0: he can't rise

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
struct HeroOverviewSlot : Counted {
    static constexpr std::string_view CONTAINS_HERO = "containsHeroState", UNLOCKED = "unlockedSlotState",
                                      LOCKED = "lockedSlotState";

    HeroOverviewSlot(std::string_view state, int id) : id(id), state(state) {}
    explicit HeroOverviewSlot(Ref<PlayerHeroData> hero)
        : id(hero ? hero->id : 0), state(CONTAINS_HERO), playerHero(std::move(hero)) {}

    int id;  // his hero's, or below 0
    std::string_view state;
    Ref<PlayerHeroData> playerHero;
    int requiredCultureLevelToUnlock = 0;
};

class HeroesMetaModel : public HeroOrders, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _metaData = nullptr; }

    static bool isHeroesEnabled(Json initialData) { return initialData["feature_flags"]["heroes_enabled"].flag(); }
    Ref<HeroesMetaModelData> get_heroesMetaModelData() const { return _metaData; }  // none: a world without heroes
    int getTrainingPrice(const PlayerHeroData& hero) const;  // in coins, for his next level; 0: he can't rise
    // The heroes, the free slots, and the next one that he can unlock.
    std::vector<Ref<HeroOverviewSlot>> getHeroesForOverview(const std::vector<Ref<PlayerHeroData>>& playerHeroes,
                                                            int numberOfAvailableHeroes) const;

    void assignHeroToTown(const std::string& heroType, int targetTownId);
    // Both name the town that is his home.
    void unassignHeroFromTown(const std::string& heroType, int targetTownId);
    void cancelTownAssignment(const std::string& heroType, int targetTownId);
    void levelUpHero(const std::string& heroType, int experience);
    void instantHealHero(const std::string& heroType, int goldCosts);
    void halveCureTime(const std::string& heroType);
    void openSlot();

    Signal<>& get_updateSignal() { return _updateSignal; }
    Signal<> initializedSignal;

private:
    Inject<PlayerArtifactLevels> _artifacts;
    Inject<PlayerModel> _player;
    Ref<HeroesMetaModelData> _metaData;
    Signal<> _updateSignal;
};

}  // namespace korvadia
