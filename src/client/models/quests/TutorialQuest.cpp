/*
 * Fills a TutorialQuest from a server record. State and progress are replaced each time, while id,
 * texts and tasks change only if the record brings "static_data".
 */
#include "models/quests/TutorialQuest.h"

namespace korvadia {

void TutorialQuest::set_dynamicData(Json record) {
    state = record["state"].text();
    progressableId = record["progressable_id"].text();
    isRead = record["read"].flag();
    if (record["configuration"]) configuration = JsonValue(record["configuration"]);
    // Must run before parseStaticData, which fits the list of fulfilled conditions to the number
    // of tasks.
    parseProgress(record);
    if (!record["static_data"]) return;
    _id = record["id"].integer();
    parseStaticData(record["static_data"]);
}

// "progress_new" wins over "progress", whose values may also lie one level deeper under "state". A
// condition counts as fulfilled above 0, so 0, 2, 1 becomes false, true, true.
void TutorialQuest::parseProgress(Json record) {
    Json progress = record["progress"];
    if (record.has("progress_new"))
        progress = record["progress_new"]["state"];
    else if (progress.has("state"))
        progress = progress["state"];
    conditionStates.clear();
    for (const Json done : progress.items()) conditionStates.push_back(done.integer() > 0);
}

void TutorialQuest::parseStaticData(Json data) {
    _title = data["name"].text();
    _description = data["short_description"].text();
    tasks.clear();
    for (const Json task : data["tasks"].items())
        tasks.push_back({Markup::written(task["description"].text()), getImageTextureId()});
    // With two states and three tasks, the third task starts as unfulfilled; surplus states are
    // cut off.
    conditionStates.resize(tasks.size());
    if (data["rewards"]) reward = QuestRewardFactory::getRewardForRawData(data["rewards"].at(0));
}

}  // namespace korvadia
