#pragma once

#include <set>
#include <vector>

#include "models/quests/QuestSignals.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class TutorialQuest;
struct IslandQuestProgressable;

// Which quests the player has not read yet, both tutorial quests and island quests.
class ProgressableStatusModel : public BaseModel {
public:
    void initialize(Json initialData);
    void updateQuestProgressable(const TutorialQuest& quest);
    void updateIslandQuestProgressable(const IslandQuestProgressable& side);
    void dropIslandQuestProgressable(const IslandQuestProgressable& side);

    // These also mark the quest's record, and tell the server.
    void markQuestProgressableAsRead(TutorialQuest& quest);
    void markIslandQuestProgressablesAsRead(const std::vector<Ref<IslandQuestProgressable>>& sides);

    int get_unreadProgressableCount() const { return static_cast<int>(_unreadProgressables.size()); }

    // An id that is the same for both sides of an island quest.
    static std::string getAgnosticProgressableId(std::string id);

private:
    static constexpr const char* LEGACY_APP_STORAGE_QUEST_PATH = "data/quests";

    void deleteLegacyQuestDataFromAppStorage();
    void note(const std::string& id, bool isRead);
    void markProgressableIdAsReadInBackend(const std::string& id);
    void dispatchUpdateSignalIfCountChanged();

    std::set<std::string> _unreadProgressables;
    int _previousCount = 0;
    Inject<ProgressableStatusUpdateSignal> _updateSignal;
};

}  // namespace korvadia
