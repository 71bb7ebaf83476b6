/*
 * Tracks which quests are unread as a set of ids and signals when their number changes. Changes
 * from records, drops and the player's reading pass through note(), which reduces an id to the
 * form shared by both sides of an island quest, so such a quest counts once. Public methods finish
 * with a comparison against the last announced count, and reading a quest is also reported to the
 * server.
 */
#include "models/quests/ProgressableStatusModel.h"

#include "device/Files.h"
#include "models/quests/DataQuests.h"
#include "models/quests/IslandQuestProgressable.h"
#include "models/quests/TutorialQuest.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void ProgressableStatusModel::initialize(Json initialData) {
    deleteLegacyQuestDataFromAppStorage();
    _unreadProgressables.clear();
    for (const Json record : initialData["progressables"].items()) {
        const std::string id = record["progressable_id"].text();
        // Island quests count in any case, other records only if DataQuests knows them, so an
        // unknown tutorial quest does not raise the count.
        if (record["is_island_quest"].flag() || DataQuests::isQuestKnownToApp(id)) note(id, record["read"].flag());
    }
    dispatchUpdateSignalIfCountChanged();
}

// Earlier versions of the game stored quests in this folder.
void ProgressableStatusModel::deleteLegacyQuestDataFromAppStorage() {
    if (const File folder{File::Storage, LEGACY_APP_STORAGE_QUEST_PATH}; Files::current().exists(folder))
        Files::current().removeLater(folder);
}

void ProgressableStatusModel::updateQuestProgressable(const TutorialQuest& quest) {
    note(quest.progressableId, quest.isRead);
    dispatchUpdateSignalIfCountChanged();
}

void ProgressableStatusModel::updateIslandQuestProgressable(const IslandQuestProgressable& side) {
    note(side.progressableId, side.isRead);
    dispatchUpdateSignalIfCountChanged();
}

void ProgressableStatusModel::dropIslandQuestProgressable(const IslandQuestProgressable& side) {
    // Noting the quest as read takes it out of the count, since a removed quest can no longer be
    // read.
    note(side.progressableId, true);
    dispatchUpdateSignalIfCountChanged();
}

void ProgressableStatusModel::markQuestProgressableAsRead(TutorialQuest& quest) {
    quest.isRead = true;
    markProgressableIdAsReadInBackend(quest.progressableId);
    dispatchUpdateSignalIfCountChanged();
}

void ProgressableStatusModel::markIslandQuestProgressablesAsRead(
    const std::vector<Ref<IslandQuestProgressable>>& sides) {
    for (const auto& side : sides) {
        side->isRead = true;
        markProgressableIdAsReadInBackend(side->progressableId);
    }
    // One signal after the loop is enough. Two sides of one quest lower the count by 1, though the
    // server gets a request for each.
    dispatchUpdateSignalIfCountChanged();
}

void ProgressableStatusModel::markProgressableIdAsReadInBackend(const std::string& id) {
    note(id, true);
    apiService->doApiCall(ApiRequest("ApiProgressable", "markAsRead").with("progressable_id", id).inBackground());
}

void ProgressableStatusModel::note(const std::string& id, bool isRead) {
    const std::string agnostic = getAgnosticProgressableId(id);
    isRead ? void(_unreadProgressables.erase(agnostic)) : void(_unreadProgressables.insert(agnostic));
}

void ProgressableStatusModel::dispatchUpdateSignalIfCountChanged() {
    const int count = get_unreadProgressableCount();
    // Compares numbers, not contents: if one quest is read while another arrives, the count stays
    // the same and no signal is sent.
    if (std::exchange(_previousCount, count) != count) _updateSignal->dispatch();
}

std::string ProgressableStatusModel::getAgnosticProgressableId(std::string id) {
    for (const std::string_view side : {"GoodIslandQuest", "EvilIslandQuest"})
        for (auto at = id.find(side); at != id.npos; at = id.find(side)) id.erase(at, side.size());
    return id;
}

}  // namespace korvadia
