#pragma once

#include <map>
#include <string>

#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatModel;
class PremiumFeatureUpdateSignal;

// Until when each advisor serves the player.
class PremiumFeaturesModel : public BaseModel, public UpdatableModel {
public:
    static constexpr double ONE_DAY_IN_SECONDS = 86400;

    void initialize(Json initialData) override;
    void update(Json endTimes) override;
    void deleteModel(Json) override {}
    void reset() override { _endTimes.clear(); }

    bool isAdvisorCurrentlyActive(std::string_view advisorType) const;
    int getEndTimeFor(std::string_view advisorType) const;  // seconds; 0: he has never served
    // After a purchase in the store, before the server knows of it.
    void extendAdvisorUnsynchronized(const std::string& advisorType, int days);

    PremiumFeatureUpdateSignal& get_updateSignal() { return *_updateSignal; }

private:
    double endOf(std::string_view advisorType) const;

    Inject<HeartbeatModel> _heartbeat;
    Inject<PremiumFeatureUpdateSignal> _updateSignal;
    std::map<std::string, double, std::less<>> _endTimes;
};

}  // namespace korvadia
