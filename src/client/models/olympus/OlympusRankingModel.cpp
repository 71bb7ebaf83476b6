/*
 * Requests the Olympus ranking and replaces the stored rows with the answer before it raises the
 * success signal, so listeners find the complete new list. The rows reuse the domination ranking's
 * type, with temples and holding time in its fields.
 */
#include "models/olympus/OlympusRankingModel.h"

#include "foundation/texts/Underscore.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void OlympusRankingModel::reset() {
    ReadingModel::reset();
    _ranking.clear();
}

void OlympusRankingModel::read() {
    ask(ApiRequest("ApiOlympusRanking", "read"), {this, &OlympusRankingModel::parseData});
}

void OlympusRankingModel::parseData(Json answer) {
    _ranking.clear();
    // The list may be under "ranking" or be the answer itself. Ranks follow its order: with two
    // rows stored, the next gets 2 + 1 = 3.
    for (const Json entry : (answer.has("ranking") ? answer["ranking"] : answer).items())
        _ranking.push_back(parseRankingEntry(int(_ranking.size()) + 1, entry));
    readSuccessSignal.dispatch();
}

Ref<RankingVo> OlympusRankingModel::parseRankingEntry(int rank, Json entry) {
    const auto alliance = make<RankingVo>();
    alliance->rank = rank;
    alliance->isOddRow = rank % 2 == 1;
    alliance->allianceId = entry["alliance_id"].integer();
    alliance->allianceName = entry["alliance_name"].text();
    // A missing id, an empty name or the literal text "null" each mark the alliance as dissolved.
    alliance->isInvalidAlliance =
        alliance->allianceId == 0 || alliance->allianceName.empty() || alliance->allianceName == "null";
    if (alliance->isInvalidAlliance) alliance->allianceName = _gettext("Dissolved Alliance");
    alliance->validCitiesAmount = entry["owned_temples"].integer();
    alliance->dominationPercentage = entry["seconds_held"].number(0);
    alliance->isInLastStand = entry["is_current_holder"].flag();
    alliance->creationTimestampInSec = HeartbeatModel::currentServerTimeMs / 1000;
    return alliance;
}

}  // namespace korvadia
