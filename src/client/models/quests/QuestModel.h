#pragma once

#include <map>
#include <set>
#include <vector>

#include "models/quests/QuestSignals.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatModel;
class NavigationSignal;
class NotificationPollingService;
class ProgressableStatusModel;
class SoundSignal;
class TutorialGuidanceFinishedSignal;
class TutorialQuest;
struct Credentials;

// The player's tutorial quests, and which of them opens by itself, and when. One that the catalogue does not know is
// ignored.
class QuestModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override { processBackboneUpdate(record); }
    void deleteModel(Json) override {}
    void reset() override;
    void processBackboneUpdate(Json record);
    void set_playerCredentials(const Credentials& credentials);

    // The quest is over when the server's record says so, most often with this very answer.
    void collectReward(const TutorialQuest& quest);
    // What comes next is to be shown: at the login, and each time a reward has been collected.
    void startTutorialGuidance() { _isGuidanceDue = true; }
    void disableTutorialGuidance();                // for good: for this player on this device
    bool announce();                               // opens the pop-up that is due; false: none is, nor will be at once
    void onSeen(const Ref<TutorialQuest>& quest);  // in its pop-up, as it is now

    static std::string_view getViewStateByQuest(const TutorialQuest& quest);
    Ref<TutorialQuest> getQuestByProgressableId(std::string_view id) const;
    // The satisfied ones first, then the guided ones, then by their givers.
    std::vector<Ref<TutorialQuest>> convertQuestMapToSortedVector() const;
    // A quest that there is not is in no state, and not unread.
    bool isQuestInState(std::string_view id, std::string_view state) const;
    bool isQuestRunning(std::string_view id) const;
    bool isQuestUnread(std::string_view id) const;
    std::set<std::string> get_freeTrialAdvisorData() const;  // the advisors whom a running quest offers for nothing

    Ref<TutorialQuest> get_currentlyActiveGuidedQuest() const;
    bool get_isAnyGuidedQuestActive() const;
    bool get_isGuidanceEnabledForUser() const { return _isInitialized && !_hasHideGuides; }
    bool get_isGuidanceDisabled() const { return !get_isGuidanceEnabledForUser(); }
    // Meanwhile nothing else interrupts the player. The guide's last way leads to a quest that is none of the guided.
    bool get_isTutorialGuidanceActive() const {
        return get_isGuidanceEnabledForUser() && (guidedQuest || get_isAnyGuidedQuestActive());
    }
    const std::string& get_guidedTutorialPlayerId() const { return _guidedTutorialPlayerId; }

    QuestModel();
    ~QuestModel() override;
    void postConstruct();

    Ref<TutorialQuest> guidedQuest;  // whom the guide leads at the next StartGuidanceSignal; none: nobody
    bool isRewardFlying = false;     // a quest's; whoever lets it fly says so
    Inject<QuestSignalMap> questSignalMap;

private:
    Ref<TutorialQuest> handleNewQuest(Json record);
    void updateQuestData(const Ref<TutorialQuest>& quest, Json record);
    void handleFinishedQuest(const Ref<TutorialQuest>& quest);
    void onRewardNotCollected(const Ref<TutorialQuest>& quest);
    void guideIfNeeded(const Ref<TutorialQuest>& quest);

    bool startSpecialQuestGuides();
    bool showAutoOpenQuestScreens();
    void startGuidance(const Ref<TutorialQuest>& quest);

    bool openScreen(const Ref<TutorialQuest>& quest);

    void onRewardLanded();
    void onHeartbeat(double serverTimeMs);
    void dispatchQuestDataUpdated(const TutorialQuest* quest = nullptr);

    static constexpr double NEXT_QUEST_DELAY_MS = 480;  // a little longer than a pop-up takes to leave

    std::map<std::string, Ref<TutorialQuest>, std::less<>> _questMap;
    std::string _guidedTutorialPlayerId;
    bool _isInitialized = false;
    bool _hasHideGuides = false;
    bool _isLastGuidanceInitiated = false;  // BUILD_LUMBER_MINOR_QUEST has been led: a congratulation is due after it
    double _openNextQuestAfterTimeInMs;

    std::vector<Ref<TutorialQuest>> _untoldRewards;
    double _tellRewardsAtMs = 0;
    bool _isGuidanceDue = false;

    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<NotificationPollingService> _polling;
    Inject<ProgressableStatusModel> _status;
    Inject<SoundSignal> _sound;
    Inject<StartGuidanceSignal> _startGuidance;
    Inject<TutorialGuidanceFinishedSignal> _guidanceFinished;
};

}  // namespace korvadia
