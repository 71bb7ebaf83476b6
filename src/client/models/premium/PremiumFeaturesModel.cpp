#include "models/premium/PremiumFeaturesModel.h"

#include "core/Number.h"
#include "messages/ErrorSignals.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumRequestSignals.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/TimableController.h"

namespace korvadia {

// After a lost answer the news show whether the trial has begun, and this signal follows them. So the trial can be
// ordered again if it hasn't.
void PremiumFeaturesModel::postConstruct() {
    _readAgain->add(this, [this] { _startedTrials.erase(std::exchange(_lostTrial, {})); });
}

void PremiumFeaturesModel::reset() {
    _endTimes.clear();
    _startedTrials.clear();
    _lostTrial.clear();
}

void PremiumFeaturesModel::initialize(Json initialData) {
    reset();
    for (const auto type : DataAdvisor::ADVISOR_TYPES) _endTimes.emplace(type, initialData["premium"][type].number(0));
    awaitEnds();
}

// If several advisors were extended, the signal names the curator, as the towns' queues depend on him.
void PremiumFeaturesModel::update(Json endTimes) {
    std::string extended(DataAdvisor::TYPE_NONE);
    for (auto& [type, end] : _endTimes) {
        const double before = std::exchange(end, endTimes[type].number(0));
        if (end > before && extended != DataAdvisor::TYPE_CURATOR) extended = type;
    }
    awaitEnds();
    _updateSignal->dispatch(extended);
}

// Has the news fetched when an advisor's time ends, as the server may extend it automatically.
void PremiumFeaturesModel::awaitEnds() {
    for (int advisor = 0; const auto& [type, end] : _endTimes)
        if (++advisor; isAdvisorCurrentlyActive(type)) _timables->await("PremiumFeatures", advisor, end * 1000);
}

bool PremiumFeaturesModel::isAdvisorCurrentlyActive(std::string_view advisorType) const {
    return endOf(advisorType) > cutFraction(_heartbeat->get_currentServertime() / 1000);
}

int PremiumFeaturesModel::getEndTimeFor(std::string_view advisorType) const { return boundedInt(endOf(advisorType)); }

// The news tell the advisor's new end.
void PremiumFeaturesModel::extendAdvisor(const std::string& advisorType) {
    _polling->registerForNotification("PremiumFeatures");
    give(ApiRequest("ApiPremium", "extendFeature")
             .with("feature_type", advisorType)
             .with("disable_auto_extension", false)
             .provenBy([=, this] { return endOf(advisorType); })
             .onSuccess(this, &PremiumFeaturesModel::onExtended, advisorType, isTrialStarted(advisorType))
             .onFailure(this, &PremiumFeaturesModel::onNotExtended, advisorType));
}

void PremiumFeaturesModel::startTrial(const std::string& advisorType) {
    if (!_startedTrials.insert(advisorType).second) return;
    _polling->registerForNotification("TutorialQuest");
    extendAdvisor(advisorType);
}

// An order whose answer was lost may have been repeated with success: then its trial counts as started again.
void PremiumFeaturesModel::onExtended(Json, std::string advisorType, bool isTrial) {
    _lostTrial.clear();
    if (isTrial && _startedTrials.insert(advisorType).second) _updateSignal->dispatch("none");
}

void PremiumFeaturesModel::onNotExtended(AError& error, std::string advisorType) {
    if (error.is<APIResultError>() && _startedTrials.erase(advisorType)) _updateSignal->dispatch("none");
    if (error.is<APIError>()) _lostTrial = advisorType;
    onApiRequestFail(error);
}

void PremiumFeaturesModel::extendAdvisorUnsynchronized(const std::string& advisorType, int days) {
    const double from =
        isAdvisorCurrentlyActive(advisorType) ? endOf(advisorType) : _heartbeat->get_currentServertime() / 1000;
    _endTimes[advisorType] = from + days * ONE_DAY_IN_SECONDS;
    _updateSignal->dispatch(advisorType);
}

double PremiumFeaturesModel::endOf(std::string_view advisorType) const {
    const auto found = _endTimes.find(advisorType);
    return found == _endTimes.end() ? 0 : found->second;
}

}  // namespace korvadia
