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

// The player's tutorial quests. Also decides which quest opens by itself, and when. Quests that the catalogue doesn't
// know are ignored.
class QuestModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override { processBackboneUpdate(record); }
    void deleteModel(Json) override {}
    void reset() override;
    void processBackboneUpdate(Json record);
    void set_playerCredentials(const Credentials& credentials);

    // The quest only ends when the server's record says so, which mostly comes with the answer to this order.
    void collectReward(const TutorialQuest& quest);
    // Has the next quest shown. Call it at the login, and each time a reward was collected.
    void startTutorialGuidance() { _isGuidanceDue = true; }
    void disableTutorialGuidance();  // switches the guide off forever, for this player on this device
    bool announce();                 // opens the pop-up that is due; true also if one will be due in a moment
    void onSeen(const Ref<TutorialQuest>& quest);  // the player has seen the quest in its current state

    static std::string_view getViewStateByQuest(const TutorialQuest& quest);
    Ref<TutorialQuest> getQuestByProgressableId(std::string_view id) const;
    // Fulfilled quests come first, then guided ones, then the others by the figures who give them.
    std::vector<Ref<TutorialQuest>> convertQuestMapToSortedVector() const;
    // For a quest that doesn't exist, these return false.
    bool isQuestInState(std::string_view id, std::string_view state) const;
    bool isQuestRunning(std::string_view id) const;
    bool isQuestUnread(std::string_view id) const;
    std::set<std::string> get_freeTrialAdvisorData() const;  // the advisors whose free trial a running quest offers

    Ref<TutorialQuest> get_currentlyActiveGuidedQuest() const;
    bool get_isAnyGuidedQuestActive() const;
    bool get_isGuidanceEnabledForUser() const { return _isInitialized && !_hasHideGuides; }
    bool get_isGuidanceDisabled() const { return !get_isGuidanceEnabledForUser(); }
    // While this is true, nothing else interrupts the player. The last quest that the guide leads through isn't marked
    // as guided: only `guidedQuest` tells of it.
    bool get_isTutorialGuidanceActive() const {
        return get_isGuidanceEnabledForUser() && (guidedQuest || get_isAnyGuidedQuestActive());
    }
    const std::string& get_guidedTutorialPlayerId() const { return _guidedTutorialPlayerId; }

    QuestModel();
    ~QuestModel() override;
    void postConstruct();

    Ref<TutorialQuest> guidedQuest;  // the quest that the next StartGuidanceSignal is about; null if there is none
    bool isRewardFlying = false;     // set by the screen that lets a quest's reward fly to the header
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

    static constexpr double NEXT_QUEST_DELAY_MS = 480;  // a little longer than a pop-up takes to close

    std::map<std::string, Ref<TutorialQuest>, std::less<>> _questMap;
    std::string _guidedTutorialPlayerId;
    bool _isInitialized = false;
    bool _hasHideGuides = false;
    // the guide has shown BUILD_LUMBER_MINOR_QUEST, after which the player is congratulated
    bool _isLastGuidanceInitiated = false;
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
