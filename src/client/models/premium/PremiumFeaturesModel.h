#pragma once

#include <map>
#include <set>
#include <string>

#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class ReadAgainSignal;
class HeartbeatModel;
class NotificationPollingService;
class PremiumFeatureUpdateSignal;
class TimableController;

// How long each advisor still serves the player.
class PremiumFeaturesModel : public BaseModel, public UpdatableModel {
public:
    static constexpr double ONE_DAY_IN_SECONDS = 86400;

    void initialize(Json initialData) override;
    void postConstruct();
    void update(Json endTimes) override;
    void deleteModel(Json) override {}
    void reset() override;

    bool isAdvisorCurrentlyActive(std::string_view advisorType) const;
    int getEndTimeFor(std::string_view advisorType) const;  // in seconds; 0 if the advisor has never served the player
    void extendAdvisor(const std::string& advisorType);     // costs gold
    // Starts the free trial that a quest offers. A second order would cost gold, so it is only possible if the first
    // has certainly not started the trial.
    void startTrial(const std::string& advisorType);
    bool isTrialStarted(std::string_view advisorType) const { return _startedTrials.contains(advisorType); }
    // After a purchase in the device's store, while the server doesn't know of it yet.
    void extendAdvisorUnsynchronized(const std::string& advisorType, int days);

    PremiumFeatureUpdateSignal& get_updateSignal() { return *_updateSignal; }

private:
    double endOf(std::string_view advisorType) const;
    void awaitEnds();
    void onExtended(Json, std::string advisorType, bool isTrial);
    void onNotExtended(AError& error, std::string advisorType);

    Inject<HeartbeatModel> _heartbeat;
    Inject<NotificationPollingService> _polling;
    Inject<PremiumFeatureUpdateSignal> _updateSignal;
    Inject<ReadAgainSignal> _readAgain;
    Inject<TimableController> _timables;
    std::set<std::string, std::less<>> _startedTrials;
    std::string _lostTrial;
    std::map<std::string, double, std::less<>> _endTimes;
};

}  // namespace korvadia
