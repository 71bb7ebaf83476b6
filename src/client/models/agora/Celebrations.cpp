/*
 * Turns the server's JSON for celebrations into records and tells whether a town may start one.
 * AgoraData::parse reads the player's culture and hands each entry of its "celebrations" object to
 * CelebrationData::parse. The list and the cost and building checks then work on these stored
 * records and ask the server nothing.
 */
#include "models/agora/Celebrations.h"

namespace korvadia {

Ref<Celebration> Celebration::parse(Json raw) {
    auto celebration = make<Celebration>();
    celebration->id = raw["id"].integer();
    celebration->townId = raw["town_id"].integer();
    celebration->celebrationType = raw["celebration_type"].text();
    celebration->completedAtUTC = raw["finished_at"].integer();
    return celebration;
}

Ref<CelebrationData> CelebrationData::parse(std::string celebrationType, Json raw) {
    auto data = make<CelebrationData>();
    data->celebrationType = std::move(celebrationType);
    data->durationInSec = raw["time"].integer();
    data->neededAcademyLevel = raw["needed_academy"].integer();
    data->requiredResources = ResourcesVo::parse(raw["needed_resources"]);
    // Gold and battle points come in fields beside the resources. They are written into the same
    // ResourcesVo, so this has to follow the line that creates it.
    data->requiredResources->gold = raw["needed_gold"].integer();
    data->requiredResources->battlepoints = raw["needed_kill_points_per_level"].integer();
    return data;
}

bool CelebrationData::hasUnfulfilledBuildingDependencies(int currentAcademyLevel, bool hasTheater) const {
    // A level equal to the needed one is enough: 30 needed at academy level 30 leaves nothing
    // unfulfilled. A missing theater counts only for the theater celebration.
    return (get_isTheaterNeeded() && !hasTheater) || neededAcademyLevel > currentAcademyLevel;
}

bool CelebrationData::hasSufficientResourcesToStart(const ResourcesVo& current) const {
    // Having exactly the cost is enough: 50 gold needed and 50 owned gives true. The resources are
    // compared only if neither gold nor battle points are above zero.
    if (requiredResources->gold > 0) return requiredResources->gold <= current.gold;
    if (requiredResources->battlepoints > 0) return requiredResources->battlepoints <= current.battlepoints;
    return current.isEqualOrMoreThan(*requiredResources);
}

Ref<AgoraData> AgoraData::parse(Json culture) {
    auto agora = make<AgoraData>();
    agora->cultureLevel = culture["cultural_step"].integer();
    agora->culturePoints = culture["cultural_points"].integer();
    agora->playerTownSum = culture["player_town_sum"].integer();
    agora->neededCulturalPointsForNextLevel = culture["needed_cultural_points_for_next_step"].integer();
    agora->battlepoints = culture["player_kills"].integer();
    agora->neededBattlepointsForNextLevel = culture["needed_kills_for_next"].integer();
    for (const auto& [type, data] : culture["celebrations"].members())
        agora->_celebrations[type] = CelebrationData::parse(type, data);
    return agora;
}

std::array<Ref<CelebrationData>, 4> AgoraData::get_celebrationsAsList() const {
    return {getCelebrationData(Celebration::PARTY), getCelebrationData(Celebration::OLYMPIC_GAMES),
            getCelebrationData(Celebration::TRIUMPH), getCelebrationData(Celebration::THEATER)};
}

Ref<CelebrationData> AgoraData::getCelebrationData(std::string_view type) const {
    // The map compares with std::less<>, so a string_view is looked up without building a
    // std::string.
    const auto found = _celebrations.find(type);
    return found == _celebrations.end() ? nullptr : found->second;
}

}  // namespace korvadia
