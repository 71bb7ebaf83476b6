#pragma once

#include <map>
#include <set>
#include <vector>

#include "core/Timer.h"
#include "models/quests/QuestSignals.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatModel;
class NavigationSignal;
class NotificationPollingService;
class PopUpScreensRestSignal;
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
    // Opens one pop-up at most. At the login, and each time a reward has been collected.
    void startTutorialGuidance();
    void disableTutorialGuidance();  // for good: for this player on this device

    // A quest's pop-up tells when it comes and goes. What he reads is not replaced by another quest.
    void onScreenOpened(const Ref<TutorialQuest>& quest);
    void onScreenClosed(const Ref<TutorialQuest>& quest);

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
    // Meanwhile nothing else interrupts the player.
    bool get_isTutorialGuidanceActive() const { return get_isGuidanceEnabledForUser() && get_isAnyGuidedQuestActive(); }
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
    void showAutoOpenQuestScreens();
    void startGuidance(const Ref<TutorialQuest>& quest);

    void openScreen(const Ref<TutorialQuest>& quest);
    void openWaitingScreen(bool isPopUpOpen);
    void openDelayedScreens();
    void forgetScreensOf(const Ref<TutorialQuest>& quest);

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

    std::vector<Ref<TutorialQuest>> _openScreens;  // the one on show is the last
    std::vector<Ref<TutorialQuest>> _waitingScreens, _delayedScreens;
    bool _isPopUpOpen = false, _isGuidanceDue = false;
    Timer _endOfDelay{this, &QuestModel::openDelayedScreens};

    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<NotificationPollingService> _polling;
    Inject<PopUpScreensRestSignal> _popUpsRest;
    Inject<ProgressableStatusModel> _status;
    Inject<SoundSignal> _sound;
    Inject<StartGuidanceSignal> _startGuidance;
    Inject<TutorialGuidanceFinishedSignal> _guidanceFinished;
};

}  // namespace korvadia
