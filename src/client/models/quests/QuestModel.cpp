#include "models/quests/QuestModel.h"

#include "server/Credentials.h"

namespace korvadia {

QuestModel::QuestModel() = default;
QuestModel::~QuestModel() = default;

void QuestModel::initialize(Json initialData) {
    _quests.clear();
    for (const Json quest : initialData["progressables"].items()) update(quest);
}

void QuestModel::update(Json record) {
    _quests.insert_or_assign(record["progressable_id"].text(), Quest{record["state"].text(), record["read"].flag()});
}

void QuestModel::reset() {
    _quests.clear();
    isTutorialGuidanceActive = false;
    playerCredentials = nullptr;
}

const QuestModel::Quest* QuestModel::find(std::string_view questId) const {
    const auto found = _quests.find(questId);
    return found == _quests.end() ? nullptr : &found->second;
}

bool QuestModel::isQuestInState(std::string_view questId, std::string_view state) const {
    const auto* quest = find(questId);
    return quest && quest->state == state;
}

bool QuestModel::isQuestUnread(std::string_view questId) const {
    const auto* quest = find(questId);
    return quest && !quest->isRead;
}

}  // namespace korvadia
