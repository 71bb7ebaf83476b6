/*
 * Stores the player's heroes and answers questions about them by town, type or name. Records are
 * turned into heroes by `parseData`, which also keeps the list of timed cures in step. Later
 * changes and removals send the hero's id through the shared update signal, while the first load
 * sends `initializedSignal` instead. Names and exclusiveness come from StaticHeroesModel, and
 * states that depend on time are judged by the server's time in milliseconds.
 */
#include "models/heroes/PlayerHeroesModel.h"

#include <algorithm>

#include "core/Text.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/units/UnitsHelper.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void PlayerHeroesModel::initialize(Json initialData) {
    BaseUpdatableModel::initialize(initialData["player_heroes"]);
    initializedSignal.dispatch();
}

// The signal is sent only if `store` reports success, and it carries just the id, so listeners
// look the hero up themselves.
void PlayerHeroesModel::update(Json record) {
    if (store(record)) _heroUpdate->dispatch({record["id"].integer()});
}

// The id serves as text for the key of the stored record and as a number for the signal. If
// nothing was erased, no signal is sent.
void PlayerHeroesModel::deleteModel(Json deletion) {
    const Json id = deletion["deleted_id"];
    if (_data.erase(id.text())) _heroUpdate->dispatch({id.integer()});
}

// A cure still running is added to the timables, and a cure time of 0 removes the hero from them.
// A time that has passed changes neither. A record with an id below 1 is returned without touching
// the timables.
Ref<PlayerHeroData> PlayerHeroesModel::parseData(Json raw) {
    const auto hero = PlayerHeroData::parse(raw);
    if (hero->id < 1) return hero;
    if (hero->isInjured(_heartbeat->get_currentServertime())) _timables->addTimable(*hero);
    // a cure that has just ended is still watched, as the news of its end must be fetched
    if (hero->curedAtInSeconds == 0) _timables->removeTimable(*hero);
    return hero;
}

std::vector<Ref<PlayerHeroData>> PlayerHeroesModel::getPlayerHeroesAsVector() const {
    std::vector<Ref<PlayerHeroData>> all;
    for (PlayerHeroData& hero : records()) all.push_back(&hero);
    // The sort is stable, so heroes with equal names keep the order of the records.
    std::ranges::stable_sort(all, [&](auto& a, auto& b) { return sortHeroesByName(*a, *b) < 0; });
    return all;
}

Ref<PlayerHeroData> PlayerHeroesModel::getPlayerHeroForTown(int townId) const {
    for (PlayerHeroData& hero : records())
        if (hero.homeTownId == townId) return &hero;
    return nullptr;
}

// The time must be in milliseconds. A hero who is travelling, injured or assigned to a command
// yields null, just as a town without a hero does.
Ref<UnitHeroVo> PlayerHeroesModel::getAttackingHeroOfTown(int townId, double serverTimeMs) const {
    const auto hero = getPlayerHeroForTown(townId);
    if (!hero || !hero->isAbleToAttack(serverTimeMs)) return nullptr;
    const auto attacker = UnitsHelper::getHeroAsAUnitVo(hero->heroType);
    attacker->total = 1;
    return attacker;
}

Ref<PlayerHeroData> PlayerHeroesModel::getPlayerHeroByType(std::string_view heroType) const {
    for (PlayerHeroData& hero : records())
        if (hero.heroType == heroType) return &hero;
    return nullptr;
}

bool PlayerHeroesModel::isNewsDue(double serverTimeMs) const {
    for (const PlayerHeroData& hero : records())
        if (hero.isNewsDue(serverTimeMs)) return true;
    return false;
}

// A hero whose type is missing from the static heroes isn't counted, since nothing tells whether
// he is exclusive.
int PlayerHeroesModel::getNumberOfNonExclusivePlayerHeroes() const {
    int count = 0;
    for (const PlayerHeroData& hero : records())
        if (const auto kind = _staticHeroes->getAvailableHeroByType(hero.heroType)) count += !kind->isExclusive;
    return count;
}

// Exclusive heroes play no part: in a world with 3 ordinary heroes and 1 exclusive one, owning the
// 3 is enough.
bool PlayerHeroesModel::hasRecruitedAllHeroes(int numberOfNonExclusiveHeroes) const {
    if (numberOfNonExclusiveHeroes == -1) numberOfNonExclusiveHeroes = _staticHeroes->get_numberOfNonExclusiveHeroes();
    return numberOfNonExclusiveHeroes == getNumberOfNonExclusivePlayerHeroes();
}

int PlayerHeroesModel::sortHeroesByName(const PlayerHeroData& hero1, const PlayerHeroData& hero2) const {
    const auto nameOf = [&](const PlayerHeroData& hero) { return lowerCase(_staticHeroes->getNameOf(hero.heroType)); };
    return compareTexts(nameOf(hero1), nameOf(hero2));
}

}  // namespace korvadia
