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

// The running commands of each town, as the server last told them. When a command of the active town arrives, the model
// asks for news.
class CommandsMenuBubbleModel : public BaseModel, public UpdatableModel {
public:
    static constexpr int ADDITIONAL_DELAY_TIME = 1500;  // ms after an arrival

    CommandsMenuBubbleModel();
    ~CommandsMenuBubbleModel() override;

    void initialize(Json) override {}  // the commands are requested when a town becomes active
    void update(Json bubble) override;
    void update(Json bubble, int townId);  // commands of a town that isn't active are only stored
    void deleteModel(Json) override {}
    void reset() override;

    void forceUpdate();  // asks the server to send the commands again

    // After a change of town, these are the former town's commands until the server has answered.
    const Ref<ActivitiesVO>& get_activities() const { return _activities; }
    int get_incomingAttacks() const;
    bool get_hasRunningAttackOnAttackSpot() const;
    Ref<ActivitiesVO> getCommandsForTownById(int townId) const;

private:
    void ask();
    void updateCommandsTimer();
    void onCommandsTimerComplete();
    void watchNews();
    void askForNews();

    Ref<ActivitiesVO> _activities;
    std::map<int, Ref<ActivitiesVO>> _activityMap;
    Timer _timer{this, &CommandsMenuBubbleModel::onCommandsTimerComplete};
    DoublingPause _news{this, &CommandsMenuBubbleModel::askForNews};
    DoublingPause _outOfStep{this, &CommandsMenuBubbleModel::ask};

    Inject<ActivitiesSignalMap> _signals;
    Inject<AttackNotificationSignals> _attacks;
    Inject<DoDummyFetchSignal> _doDummyFetch;
    Inject<HeartbeatModel> _heartbeat;
    Inject<Session> _session;
};

}  // namespace korvadia
