#pragma once

#include "models/happenings/SpawnMission.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"
#include "server/time/EndWatch.h"

namespace korvadia {

class HeartbeatModel;
class HeartbeatSignal;
class RemoteNotificationModel;
struct ResourcesVo;

// The event of the gate, which the player closes with six stones.
class SpawnHappeningGeneralModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _state = {}; }

    bool get_isHappeningActive() const;
    std::string get_skin() const { return _state.skin; }
    double get_startsAtInSeconds() const { return _state.startsAtInSeconds; }
    double get_endsAtInSeconds() const { return _state.endsAtInSeconds; }
    int get_currentStoneAmount() const { return _state.stones; }
    bool get_isFinished() const { return _state.isFinished; }
    std::string get_rewardType() const { return _state.rewardType; }  // the id of a power
    int get_rewardAmount() const { return _state.rewardAmount; }

    void claimEndReward();

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void parseData(Json record);

    struct {
        std::string skin;
        double startsAtInSeconds = std::numeric_limits<double>::quiet_NaN(), endsAtInSeconds = startsAtInSeconds;
        int stones = 0;
        bool isFinished = false;
        std::string rewardType;
        int rewardAmount = 0;
    } _state;
    Signal<> _updateSignal;
    Inject<HeartbeatModel> _heartbeat;
};

// The missions behind the gate for the player's troops. Updates change the mission's object, and never replace it. When
// a mission's time is over, the model asks the server for the result.
class SpawnHappeningMissionsModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;
    void postConstruct();

    const std::vector<Ref<SpawnMission>>& get_missions() const { return _missions; }
    // the mission that is under way, or whose reward is ready; null if there is none
    Ref<SpawnMission> get_pendingMission() const;
    Ref<ResourcesVo> getMissionReward(int missionId) const;
    static Ref<SpawnMission> getExampleMission();

    void sendMission(int missionId);  // sends troops of the active town
    void claimMissionReward(int missionId);

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void order(std::string_view method, int missionId);
    bool hasMissionEnded() const;
    void askForNews(Callable<> onEnd);

    std::vector<Ref<SpawnMission>> _missions;
    Signal<> _updateSignal;
    EndWatch _ends{[this] { return hasMissionEnded(); }, [this](Callable<> onEnd) { askForNews(std::move(onEnd)); }};
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatSignal> _beat;
    Inject<RemoteNotificationModel> _notifications;
};

}  // namespace korvadia
