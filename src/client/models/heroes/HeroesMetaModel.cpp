/*
 * Keeps the slots, cure times and experience limits that the player's heroes share, and derives
 * prices and the overview's slots from them. A record is parsed into a new data object that
 * replaces the old one, and then a signal is sent. The data are null until a world with heroes has
 * been initialized and again after a reset, so the calculations here check for that. The orders at
 * the end only send a request and leave the stored data as they are; new values come in through
 * `update`.
 */
#include "models/heroes/HeroesMetaModel.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "models/gods/DataArtifacts.h"
#include "models/gods/PlayerArtifactLevels.h"
#include "models/player/PlayerModel.h"

namespace korvadia {

Ref<HeroesMetaModelData> HeroesMetaModelData::parse(Json raw) {
    auto data = make<HeroesMetaModelData>();
    data->id = raw["id"].integer();
    data->playerId = raw["player_id"].integer();
    data->availableSlots = raw["available_slots"].integer();
    data->freeSlots = raw["free_slots"].integer();
    data->cultureSlots = raw["_culture_slots"].integer();
    data->extraHeroSlots = raw["extra_hero_slots"].integer();
    data->culturePointsForNextSlot = raw["culture_points_for_next_slot"].integer();
    data->travelTimeToTown = raw["travel_time_to_town"].integer();
    data->fullCureDuration = raw["cure_time"].integer();
    data->halveCureTimeThreshold = raw["limit_for_halve_cure"].integer();
    data->isFirstCall = raw["is_first_call"].flag();
    // The limits come as an object whose keys are the levels in text form. The highest key becomes
    // `maxLevel`, whatever the order of the members.
    for (const auto& [level, points] : raw["experience_limits"].members()) {
        data->experienceLimits[toInt(level)] = points.integer();
        data->maxLevel = std::max(data->maxLevel, toInt(level));
    }
    return data;
}

// A level without a limit is never the highest. A gap in the table also ends the climb: with
// limits for 1, 2, 3 and 5, both 3 and 5 count as highest. Testing `maxLevel` first keeps `level +
// 1` from being computed for the top entry.
bool HeroesMetaModelData::isMaxLevel(int level) const {
    return experienceLimits.contains(level) && (level == maxLevel || !experienceLimits.contains(level + 1));
}

// Levels below 2 need nothing, even if the table has an entry for them. A level that the table
// lacks gives 0 too.
int HeroesMetaModelData::getRequiredExperienceForLevel(int level) const {
    const auto limit = experienceLimits.find(level);
    return level < 2 || limit == experienceLimits.end() ? 0 : limit->second;
}

// With 250 points at level 3 and a limit of 400 for level 4, 150 are missing. At the highest level
// `next` is 0, so the result can't rise above 0. Adding 1.0 makes the sum a double, which can't
// overflow as an int would.
int HeroesMetaModelData::getMissingExperience(const PlayerHeroData& hero) const {
    const double next = isMaxLevel(hero.level) ? 0 : getRequiredExperienceForLevel(boundedInt(hero.level + 1.0));
    return std::max(0, difference(next, hero.experiencePoints));
}

// The signal is sent even if the world has no heroes, so its listeners must expect null data.
void HeroesMetaModel::initialize(Json initialData) {
    const bool hasHeroes = isHeroesEnabled(initialData) && initialData.has("heroes_model");
    _metaData = hasHeroes ? HeroesMetaModelData::parse(initialData["heroes_model"]) : nullptr;
    initializedSignal.dispatch();
}

// A record without an id changes nothing and sends no signal. Any other replaces the data as a
// whole, so a Ref taken earlier still shows the old values.
void HeroesMetaModel::update(Json record) {
    if (!record.has("id")) return;
    _metaData = HeroesMetaModelData::parse(record);
    _updateSignal.dispatch();
}

// One coin for each point of experience, less the discount of the golden fleece.
int HeroesMetaModel::getTrainingPrice(const PlayerHeroData& hero) const {
    const int level = _artifacts->getOwnedArtifacts()->getForType(DataArtifacts::ARTIFACT_GOLDEN_FLEECE);
    // The unlocked Olympus artifact sets the discount to 10 percent, whatever the fleece's level.
    // Otherwise a fleece of level 5 saves 6 percent, and 150 missing points cost 141 coins.
    const double saved = _player->olympusArtifactUnlocked ? 10 : 1.2 * level;
    return _metaData ? boundedInt(std::round(_metaData->getMissingExperience(hero) * (1 - saved / 100))) : 0;
}

// With 2 heroes, 3 available slots and 5 available heroes, the list holds the 2 heroes, an
// unlocked slot with id -3 and a locked one with id -4. Without meta data it holds just the
// heroes.
std::vector<Ref<HeroOverviewSlot>> HeroesMetaModel::getHeroesForOverview(
    const std::vector<Ref<PlayerHeroData>>& playerHeroes, int numberOfAvailableHeroes) const {
    std::vector<Ref<HeroOverviewSlot>> slots;
    for (const auto& hero : playerHeroes) slots.push_back(make<HeroOverviewSlot>(hero));
    if (!_metaData) return slots;
    // The list grows with each call, so the ids taken from its size are negative and distinct. The
    // returned Ref points to the slot in the list, which lets the caller fill in more fields.
    const auto addEmpty = [&](std::string_view state) {
        return slots.emplace_back(make<HeroOverviewSlot>(state, -1 - static_cast<int>(slots.size())));
    };
    while (std::ssize(slots) < std::min(_metaData->availableSlots, numberOfAvailableHeroes))
        addEmpty(HeroOverviewSlot::UNLOCKED);
    // At most one locked slot is added, and none once there is a slot for each available hero.
    if (std::ssize(slots) < numberOfAvailableHeroes)
        addEmpty(HeroOverviewSlot::LOCKED)->requiredCultureLevelToUnlock = _metaData->culturePointsForNextSlot;
    return slots;
}

void HeroesMetaModel::assignHeroToTown(const std::string& heroType, int targetTownId) {
    give(heroCall("assignToTown", heroType).with("target_town_id", targetTownId));
}

void HeroesMetaModel::unassignHeroFromTown(const std::string& heroType, int targetTownId) {
    give(heroCall("unassignFromTown", heroType).with("target_town_id", targetTownId));
}

void HeroesMetaModel::cancelTownAssignment(const std::string& heroType, int targetTownId) {
    give(heroCall("cancelTownTravel", heroType).with("target_town_id", targetTownId));
}

void HeroesMetaModel::levelUpHero(const std::string& heroType, int experience) {
    give(heroCall("levelUpHero", heroType).with("amount", experience));
}

void HeroesMetaModel::instantHealHero(const std::string& heroType, int goldCosts) {
    give(heroCall("healInstant", heroType).with("costs", goldCosts));
}

void HeroesMetaModel::halveCureTime(const std::string& heroType) { give(heroCall("halveCureTime", heroType)); }

void HeroesMetaModel::openSlot() { give(heroCall("buyPremiumSlot")); }

}  // namespace korvadia
