/*
 * Turns the server's JSON about farming villages into the lists that the farm assistant shows, and
 * keeps the player's selections when those lists are loaded again. A fresh parse chooses defaults
 * from what is ready to loot; keepChoice for towns and keepChoices for villages then copy earlier
 * choices over them from the previous object, so they have to run after the parse. An answer to a
 * claim takes another path: it becomes a small update whose values take() writes into the existing
 * village list.
 */
#include "models/villages/FarmAssistantData.h"

#include <algorithm>

namespace korvadia {

namespace {

Ref<FarmAssistantCityInfoVo> cityOf(Json raw) {
    auto city = make<FarmAssistantCityInfoVo>();
    city->townId = raw["id"].integer();
    city->name = raw["city_name"].text();
    city->points = raw["points"].integer();
    city->resources = ResourcesVo::parse(raw["resources"]);
    city->resources->population = raw["resources"]["population"].integer();
    city->resourceCap = raw["resource_cap"].integer();
    return city;
}

// The strict comparison on a fractional second means that a village with loot time 1000 isn't
// ready at 1000000 ms, but is at 1000001 ms. The relation and the loot time must be set on the
// village before this is called.
bool isReadyToLoot(const FarmTownVo& village, double serverTimeMs) {
    return village.get_canBeClaimed() && serverTimeMs / 1000 > village.lootableAtUTC;
}

}  // namespace

Ref<FarmAssistantIslandData> FarmAssistantIslandData::parse(Json raw) {
    auto island = make<FarmAssistantIslandData>();
    island->header->id = raw["island_id"].integer();
    island->header->conqueredFarmtowns = raw["conquered_farm_town_count"].integer();
    island->header->lootableFarmtowns = raw["lootable_farmtowns"].integer();
    for (const Json town : raw["cities"].items()) {
        const auto city = island->children.emplace_back(cityOf(town));
        city->islandId = island->header->id;
        city->selectable = island->header->lootableFarmtowns > 0;
    }
    // With no lootable village selectedCity stays empty, which differs from NONE: keepChoice
    // ignores an empty value but carries NONE over as a choice of the player.
    if (!island->children.empty() && island->children.front()->selectable)
        island->select(island->children.front()->townId);
    return island;
}

void FarmAssistantIslandData::select(int townId) {
    // The id is stored even if no town has it. So select(NONE) clears the flags of the towns and
    // still remembers that the player wanted none.
    selectedCity = townId;
    for (const auto& city : children) city->selected = city->townId == townId;
}

void FarmAssistantIslandData::keepChoice(const FarmAssistantIslandData& before) {
    if (before.header->id != header->id || !before.selectedCity) return;
    // The choice is taken over before looking at the villages, so it outlasts a rest. If town 7
    // was selected and a reload finds 0 lootable villages, no flag is set but 7 stays stored; the
    // next reload with 2 lootable villages selects 7 again.
    selectedCity = before.selectedCity;
    if (header->lootableFarmtowns > 0) select(*selectedCity);
}

FarmAssistantSelectionVo::FarmAssistantSelectionVo(const FarmAssistantIslands& islands) {
    for (const auto& island : islands)
        std::ranges::copy_if(island->children, std::back_inserter(cities), &FarmAssistantCityInfoVo::selected);
}

Ref<FarmAssistantFarmTownsDataVo> FarmAssistantFarmTownsDataVo::parse(Json raw, double serverTimeMs) {
    auto data = make<FarmAssistantFarmTownsDataVo>();
    data->hasBootyResearched = raw["city_has_booty"].flag();
    data->resourceCap = raw["city_resource_cap"].integer();
    data->isForcedLoyaltyActive = raw["forced_loyalty_active"].flag();
    for (const Json row : raw["farmtowns"].items()) {
        const auto village = data->farmTowns.emplace_back(FarmTownVo::parse(row));
        // These rows have their own keys for the id and the loot time, so the values that
        // FarmTownVo::parse read for them are replaced here. The relation does come from that
        // parse and is needed for the readiness below.
        village->id = row["farmtown_id"].integer();
        village->xAbsolute = row["farmtown_x_absolute"].integer();
        village->yAbsolute = row["farmtown_y_absolute"].integer();
        village->lootableAtUTC = row["loot_time"].integer();
        village->isCurrentlySelected = isReadyToLoot(*village, serverTimeMs);
    }
    // Descending by relation: revolting (2), conquered (1), then not conquered (0). Being stable,
    // the sort keeps the server's order among equals.
    std::ranges::stable_sort(data->farmTowns, std::greater(), [](auto& village) { return village->relationIndicator; });
    return data;
}

void FarmAssistantFarmTownsDataVo::take(const FarmAssistantUpdateDataVo& update) {
    if (city) city->resources = update.updatedCityResources;
    for (const auto& news : update.farmTownsToUpdate) {
        const auto found = std::ranges::find(farmTowns, news->id, [](auto& village) { return village->id; });
        // The update may name villages that aren't in this list; they are skipped, not added.
        if (found == farmTowns.end()) continue;
        FarmTownVo& village = **found;
        village.moodPercentage = news->moodPercentage;
        village.relationIndicator = news->relationIndicator;
        village.level = news->level;
        village.lootableAtUTC = news->lootableAtUTC;
        village.isCurrentlySelected = news->isCurrentlySelected;
        // The claim ends the player's choice, so a later keepChoices won't restore it from this
        // object.
        village.isChoiceOfPlayer = false;
    }
}

void FarmAssistantFarmTownsDataVo::keepChoices(const FarmAssistantFarmTownsDataVo& before) {
    for (const auto& old : before.farmTowns)
        for (const auto& village : farmTowns)
            if (old->isChoiceOfPlayer && village->id == old->id && village->lootableAtUTC == old->lootableAtUTC &&
                village->get_canBeClaimed()) {
                // Marked again, so that the choice also lasts through the reload after this one.
                village->isChoiceOfPlayer = true;
                village->isCurrentlySelected = old->isCurrentlySelected;
            }
}

Ref<FarmAssistantUpdateDataVo> FarmAssistantUpdateDataVo::parse(Json raw, double serverTimeMs) {
    auto update = make<FarmAssistantUpdateDataVo>();
    update->updatedCityResources = ResourcesVo::parse(raw["resources"]);
    // The village ids are the keys of this object. Just the fields that take() copies are filled;
    // name, ratio and the others keep their defaults.
    for (const auto& [id, row] : raw["handled_farms"].members()) {
        const auto village = update->farmTownsToUpdate.emplace_back(make<FarmTownVo>());
        village->id = toInt(id);
        village->moodPercentage = row["satisfaction"].integer();
        village->relationIndicator = row["relation_status"].integer();
        village->level = row["expansion_stage"].integer();
        village->lootableAtUTC = row["lootable_at"].integer();
        village->isCurrentlySelected = isReadyToLoot(*village, serverTimeMs);
    }
    return update;
}

int FarmAssistantFarmtownResourcesVO::getAmount() const {
    // The first option whose time is among the selected ones wins. With options of 300 s for 20
    // and 600 s for 35, and selected times 600 and 1200, the result is 35; without a match it is
    // 0.
    for (const auto& [option, load] : loads_data.view().members())
        if (std::ranges::count(selected_times, load["time"].integer())) return load["resources"].integer();
    return 0;
}

}  // namespace korvadia
