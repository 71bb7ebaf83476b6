#pragma once

#include <map>
#include <set>
#include <vector>

#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

struct Credentials;
class QuestSignalMap;
class TutorialQuest;

// The player's tutorial quests. One that the catalogue does not know is ignored.
class QuestModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override { processBackboneUpdate(record); }
    void deleteModel(Json) override {}
    void reset() override;
    void processBackboneUpdate(Json record);
    void set_playerCredentials(const Credentials& credentials);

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

    Inject<QuestSignalMap> questSignalMap;

private:
    void handleNewQuest(Json record);
    void handleFinishedQuest(const TutorialQuest& quest);
    void dispatchQuestDataUpdated();

    std::map<std::string, Ref<TutorialQuest>, std::less<>> _questMap;
    std::string _guidedTutorialPlayerId;
    bool _isInitialized = false;
    bool _hasHideGuides = false;
};

}  // namespace korvadia
