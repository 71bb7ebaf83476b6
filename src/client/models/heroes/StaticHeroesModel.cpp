/*
 * Loads the world's heroes into a map by type and answers lookups, name queries and counts from
 * it. The types are also written to the static set in HeroTypes, so code without access to this
 * model can check them. The map and the set are filled and cleared together and must stay in step.
 */
#include "models/heroes/StaticHeroesModel.h"

#include <algorithm>

namespace korvadia {

void StaticHeroesModel::initialize(Json initialData) {
    // Clearing first keeps heroes of an earlier load from lingering among the new ones.
    reset();
    for (const auto& [type, raw] : initialData["data_heroes"].members()) {
        // The key is the member's name in the record, not the `id` inside it.
        _heroes[type] = StaticHeroData::parse(raw);
        HeroTypes::HERO_TYPES.insert(type);
    }
}

void StaticHeroesModel::reset() {
    _heroes.clear();
    HeroTypes::HERO_TYPES.clear();
}

std::vector<Ref<StaticHeroData>> StaticHeroesModel::get_allHeroesAsVector() const {
    std::vector<Ref<StaticHeroData>> all;
    for (const auto& [type, hero] : _heroes) all.push_back(hero);
    // The map is ordered by type, so the order by name has to be made here.
    std::ranges::stable_sort(all, [](auto& a, auto& b) { return StaticHeroData::compareByName(*a, *b) < 0; });
    return all;
}

Ref<StaticHeroData> StaticHeroesModel::getAvailableHeroByType(std::string_view heroType) const {
    const auto found = _heroes.find(heroType);
    return found == _heroes.end() ? nullptr : found->second;
}

std::string StaticHeroesModel::getNameOf(std::string_view heroType) const {
    const auto hero = getAvailableHeroByType(heroType);
    return hero ? hero->name : std::string(heroType);
}

int StaticHeroesModel::get_numberOfNonExclusiveHeroes() const {
    return static_cast<int>(std::ranges::count_if(_heroes, [](auto& hero) { return !hero.second->isExclusive; }));
}

}  // namespace korvadia
