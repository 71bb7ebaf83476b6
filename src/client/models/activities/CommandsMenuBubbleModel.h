#pragma once

#include <map>

#include "core/Timer.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class ActivitiesSignalMap;
class AttackNotificationSignals;
class DoDummyFetchSignal;
class HeartbeatModel;
struct ActivitiesVO;
struct Session;

// The running commands of each town, as they were last told. It asks for news when one of the active town's arrives.
class CommandsMenuBubbleModel : public BaseModel, public UpdatableModel {
public:
    static constexpr int ADDITIONAL_DELAY_TIME = 1500;  // ms after an arrival

    CommandsMenuBubbleModel();
    ~CommandsMenuBubbleModel() override;

    void initialize(Json) override {}  // asked for when a town becomes active
    void update(Json bubble) override;
    void update(Json bubble, int townId);  // those of another town than the active one are only stored
    void deleteModel(Json) override {}
    void reset() override;

    void forceUpdate();  // asks the server to send them again

    // After a change of town they are the former's, until the server has answered.
    const Ref<ActivitiesVO>& get_activities() const { return _activities; }
    int get_incomingAttacks() const;
    bool get_hasRunningAttackOnAttackSpot() const;
    Ref<ActivitiesVO> getCommandsForTownById(int townId) const;

private:
    void updateCommandsTimer();
    void onCommandsTimerComplete();
    void watchNews();
    void askForNews();

    Ref<ActivitiesVO> _activities;
    std::map<int, Ref<ActivitiesVO>> _activityMap;
    Timer _timer{this, &CommandsMenuBubbleModel::onCommandsTimerComplete};
    DoublingPause _news{this, &CommandsMenuBubbleModel::askForNews};

    Inject<ActivitiesSignalMap> _signals;
    Inject<AttackNotificationSignals> _attacks;
    Inject<DoDummyFetchSignal> _doDummyFetch;
    Inject<HeartbeatModel> _heartbeat;
    Inject<Session> _session;
};

}  // namespace korvadia
