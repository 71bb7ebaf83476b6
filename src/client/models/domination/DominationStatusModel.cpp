/*
 * Holds the latest state of the world's domination contest and decides when it must be read again.
 * An answer goes through initialize, which replaces every field and then signals success; a reset
 * takes the same path without the signal. Between reads, a fitting notification marks the state as
 * outdated, and the next parse clears that mark. The lookups by alliance all search the ranking
 * list.
 */
#include "models/domination/DominationStatusModel.h"

#include <algorithm>

#include "server/sync/NotificationVO.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

Ref<RankingVo> parseRanking(Json raw, bool isOddRow) {
    auto alliance = make<RankingVo>();
    alliance->rank = raw["rank"].integer();
    alliance->allianceId = raw["id"].integer();
    alliance->allianceName = raw["alliance_name"].text();
    alliance->validCitiesAmount = raw["owned_cities"].integer();
    alliance->dominationPercentage = raw["domination_percentage"].number(0);
    alliance->isInLastStand = raw["is_in_last_stand"].flag();
    alliance->isOddRow = isOddRow;
    return alliance;
}

}  // namespace

void DominationStatusModel::injected(MassNotificationSignal& notices) {
    notices.add(this, [this](const NotificationVO& notice) {
        // The mark is only ever added to here, so an unrelated notice that follows can't wipe it
        // out.
        _isOutdated |= notice.params["notification_type"].text().starts_with("domination_");
    });
}

void DominationStatusModel::initialize(Json answer) {
    parse(answer);
    // This comes last, so that listeners find the whole state already replaced.
    readSuccessSignal.dispatch();
}

void DominationStatusModel::parse(Json answer) {
    _isOutdated = false;
    const Json status = answer["status"], world = answer["world_statistics"];
    era = status["era"].text();
    currentGoal = status["current_goal"].number(0);
    nextCalculationTimestamp = status["next_calculation_timestamp"].integer();
    winningAllianceId = status["winning_alliance_id"].integer();
    shutdownTimestamp = status["shutdown_timestamp"].integer();
    ownedCities = world["owned_cities"].integer();
    totalCities = world["total_cities"].integer();
    rankingList.clear();
    // The row's parity is taken before it is added: the first sees size 0 and is odd, the second
    // sees 1 and is even. Rows are new objects at each read, so one kept from earlier doesn't
    // change.
    for (const Json alliance : answer["alliance_ranking"].items())
        rankingList.push_back(parseRanking(alliance, rankingList.size() % 2 == 0));
}

bool DominationStatusModel::isReadDue() const {
    // Once the contest is over, not even a notice makes a read due.
    if (era == POST_DOMINATION) return false;
    // Before the first read the timestamp is 0, which makes a read due at once.
    return _isOutdated || _heartbeat->get_currentServertimeInSec() >= nextCalculationTimestamp;
}

Ref<RankingVo> DominationStatusModel::getAllianceData(int allianceId) const {
    const auto found = std::ranges::find(rankingList, allianceId, &RankingVo::allianceId);
    return found == rankingList.end() ? nullptr : *found;
}

std::string DominationStatusModel::getAllianceName(int allianceId) const {
    const auto alliance = getAllianceData(allianceId);
    return alliance ? alliance->allianceName : "-";
}

double DominationStatusModel::getAllianceDominationPercentage(int allianceId) const {
    const auto alliance = getAllianceData(allianceId);
    // An alliance outside the ranking gets 0 too; use getAllianceData to tell it from one that
    // really has 0.
    return alliance ? alliance->dominationPercentage : 0;
}

int DominationStatusModel::getAmountOfControlledCitiesByAlliance(int allianceId) const {
    const auto alliance = getAllianceData(allianceId);
    return alliance ? alliance->validCitiesAmount : 0;
}

}  // namespace korvadia
