#pragma once

#include <map>
#include <vector>

#include "models/heroes/HeroOrders.h"
#include "models/heroes/PlayerHeroData.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class PlayerArtifactLevels;
class PlayerModel;

// The data that concern all heroes of the player.
struct HeroesMetaModelData : Counted {
    static Ref<HeroesMetaModelData> parse(Json raw);

    bool isMaxLevel(int level) const;
    int getRequiredExperienceForLevel(int level) const;
    // what the hero still lacks for his next level; 0 if he can't rise
    int getMissingExperience(const PlayerHeroData& hero) const;

    int id = 0;
    int playerId = 0;
    int availableSlots = 0;
    int freeSlots = 0;
    int cultureSlots = 0;
    int extraHeroSlots = 0;
    int culturePointsForNextSlot = 0;
    int travelTimeToTown = 0;  // in seconds, like the next two
    int fullCureDuration = 0;
    int halveCureTimeThreshold = 0;  // a cure that is shorter than this can't be halved
    bool isFirstCall = false;
    std::map<int, int> experienceLimits;  // the experience that each level needs
    int maxLevel = 0;
};

// A place in the overview of the heroes.
struct HeroOverviewSlot : Counted {
    static constexpr std::string_view CONTAINS_HERO = "containsHeroState", UNLOCKED = "unlockedSlotState",
                                      LOCKED = "lockedSlotState";

    HeroOverviewSlot(std::string_view state, int id) : id(id), state(state) {}
    explicit HeroOverviewSlot(Ref<PlayerHeroData> hero)
        : id(hero ? hero->id : 0), state(CONTAINS_HERO), playerHero(std::move(hero)) {}

    int id;  // the hero's id; negative if there is no hero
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
    Ref<HeroesMetaModelData> get_heroesMetaModelData() const { return _metaData; }  // null in a world without heroes
    int getTrainingPrice(const PlayerHeroData& hero) const;  // in coins, for the next level; 0 if the hero can't rise
    // The slots with heroes, the free slots, and the next slot that can be unlocked.
    std::vector<Ref<HeroOverviewSlot>> getHeroesForOverview(const std::vector<Ref<PlayerHeroData>>& playerHeroes,
                                                            int numberOfAvailableHeroes) const;

    void assignHeroToTown(const std::string& heroType, int targetTownId);
    // For these, `targetTownId` is the hero's home town.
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
