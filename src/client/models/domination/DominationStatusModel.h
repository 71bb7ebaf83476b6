#pragma once

#include <string>
#include <vector>

#include "core/Inject.h"
#include "core/Number.h"
#include "models/domination/RankingVo.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class HeartbeatModel;
class MassNotificationSignal;

// How far the contest for the rule over the world has come, as of the last calculation. Moments are the server's, in
// seconds.
class DominationStatusModel : public BaseModel {
public:
    static constexpr std::string_view PRE_DOMINATION = "pre_domination", DOMINATION = "domination",
                                      POST_DOMINATION = "post_domination";

    void initialize(Json answer);
    void reset() { parse({}); }
    void injected(MassNotificationSignal& notices);

    bool isReadDue() const;  // another calculation is over, or a turn of the contest was told

    Ref<RankingVo> getAllianceData(int allianceId) const;
    std::string getAllianceName(int allianceId) const;  // "-" for one that isn't in the ranking
    double getAllianceDominationPercentage(int allianceId) const;
    int getAmountOfControlledCitiesByAlliance(int allianceId) const;
    int getUnownedCities() const { return difference(totalCities, ownedCities); }

    std::string era;                   // empty until it was read
    double currentGoal = 0;            // the share of the valid cities that an alliance must rule, in per cent
    int nextCalculationTimestamp = 0;  // before the contest: its beginning
    int winningAllianceId = 0;
    int shutdownTimestamp = 0;
    int ownedCities = 0;  // valid ones that belong to alliances
    int totalCities = 0;
    std::vector<Ref<RankingVo>> rankingList;

    Signal<> readSuccessSignal;

private:
    void parse(Json answer);

    bool _isOutdated = false;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
