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

// The state of the contest for the rule over the world, as of the last calculation. Moments are the server's, in
// seconds.
class DominationStatusModel : public BaseModel {
public:
    static constexpr std::string_view PRE_DOMINATION = "pre_domination", DOMINATION = "domination",
                                      POST_DOMINATION = "post_domination";

    void initialize(Json answer);
    void reset() { parse({}); }
    void injected(MassNotificationSignal& notices);

    // true if the time of the next calculation has come, or the server has announced a new phase of the contest
    bool isReadDue() const;

    Ref<RankingVo> getAllianceData(int allianceId) const;
    std::string getAllianceName(int allianceId) const;  // "-" if the alliance isn't in the ranking
    double getAllianceDominationPercentage(int allianceId) const;
    int getAmountOfControlledCitiesByAlliance(int allianceId) const;
    int getUnownedCities() const { return difference(totalCities, ownedCities); }

    std::string era;                   // empty until the status was read
    double currentGoal = 0;            // the share of the valid cities that an alliance must rule, in per cent
    int nextCalculationTimestamp = 0;  // before the contest, the moment when it begins
    int winningAllianceId = 0;
    int shutdownTimestamp = 0;
    int ownedCities = 0;  // valid cities that belong to alliances
    int totalCities = 0;
    std::vector<Ref<RankingVo>> rankingList;

    Signal<> readSuccessSignal;

private:
    void parse(Json answer);

    bool _isOutdated = false;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
