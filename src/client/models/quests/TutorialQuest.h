#pragma once

#include <vector>

#include "core/JsonValue.h"
#include "models/quests/IQuest.h"
#include "models/quests/QuestData.h"
#include "models/quests/QuestReward.h"
#include "stage/Markup.h"

namespace korvadia {

struct QuestTaskVo {
    Markup description;
    std::string taskTextureName;
};

// A quest of the catalogue, with the player's progress.
class TutorialQuest : public IQuest {
public:
    explicit TutorialQuest(Ref<const QuestData> staticData) : staticData(std::move(staticData)) {}

    // If the record has no "static_data", the texts, tasks and reward stay as they are.
    void set_dynamicData(Json record);

    bool get_isRunning() const { return state == QuestState::RUNNING; }
    bool get_isSatisfied() const { return state == QuestState::SATISFIED; }
    Markup get_taskDescription() const { return tasks.empty() ? Markup() : tasks.front().description; }

    bool isEnabled() const override { return true; }
    bool get_isRead() const override { return isRead; }
    int get_id() const override { return _id; }
    std::string getTitle() const override { return _title; }
    std::string getStatus() const override { return state; }
    std::string getImageTextureId() const override { return staticData->get_questImageTextureName(); }
    std::string getDescription() const override { return _description; }

    const Ref<const QuestData> staticData;
    std::string state;
    std::string progressableId;
    JsonValue configuration;
    std::vector<QuestTaskVo> tasks;
    std::vector<bool> conditionStates;  // for each task, whether it is fulfilled
    Ref<QuestReward> reward;
    bool isRead = false;

private:
    void parseProgress(Json record);
    void parseStaticData(Json data);

    int _id = 0;
    std::string _title;
    std::string _description;
};

}  // namespace korvadia
