/*
 * Reads one side of an island quest from JSON and derives from it the quest's type, the progress
 * of a wait, the missing resources, the button label and the reward to claim. parse() fills a new
 * record; mergePositinalDataFrom() can then add what the new data left out, from the record that
 * it replaces. The time methods keep no clock and depend on the server time that the caller passes
 * in.
 */
#include "models/quests/IslandQuestProgressable.h"

#include <cmath>

#include "core/Number.h"
#include "foundation/texts/Underscore.h"
#include "models/gods/DataPowers.h"
#include "models/quests/IQuest.h"

namespace korvadia {

Ref<IslandQuestProgressable> IslandQuestProgressable::parse(Json raw, int playerGamePhase) {
    auto quest = make<IslandQuestProgressable>();
    quest->id = raw["id"].integer();
    quest->progressableId = raw["progressable_id"].text();
    quest->state = raw["state"].text();
    // Has to be set before parseRewards(), which reads "cf" from it.
    quest->configuration = JsonValue(raw["configuration"]);
    quest->progressData = JsonValue(raw["progress"]);
    quest->isRead = raw["read"].flag();
    const Json fixed = raw["static_data"], own = raw["configuration"];
    quest->challengeType = fixed["challenge_type"].text();
    quest->name = fixed["name"].text();
    quest->description = fixed["description"].text();
    quest->side = fixed["side"].text();
    // Rewards in the configuration take precedence over the static ones; without a configuration
    // none are read.
    if (own) quest->parseRewards((own.has("rewards") ? own : fixed)["rewards"], playerGamePhase);
    if (raw["dynamic_data"]) quest->parseDynamicData(raw["dynamic_data"]);
    return quest;
}

void IslandQuestProgressable::parseRewards(Json rewards, int playerGamePhase) {
    for (const Json raw : rewards.items()) {
        const bool isOfAPhase = raw.has("player_game_phase");
        if (isOfAPhase && raw["player_game_phase"].number() != playerGamePhase) continue;
        JsonValue completed(raw);
        // A reward with "cf_on" but no level of its own takes the quest's "cf" as its level: with
        // a "cf" of 3 it is handled as level 3. A reward tied to a phase is left as it is.
        if (!isOfAPhase && raw["configuration"].has("cf_on") && !raw["configuration"].has("level"))
            completed.set({"configuration", "level"}, JsonValue(configuration["cf"]));
        if (auto reward = QuestRewardFactory::getRewardForRawData(completed)) rewardList.push_back(std::move(reward));
    }
}

void IslandQuestProgressable::parseDynamicData(Json data) {
    _hasDynamicData = true;
    _hasChunks = data.has("chunks");
    islandId = data["island_id"].integer();
    if (const Json place = data["absolute_coordinates"])
        coordinates = Point{place["abs_x"].number(0), place["abs_y"].number(0)};
    for (const Json x : data["chunks"]["cx"].items()) chunksX.push_back(x.integer());
    for (const Json y : data["chunks"]["cy"].items()) chunksY.push_back(y.integer());
}

void IslandQuestProgressable::mergePositinalDataFrom(const IslandQuestProgressable& previous) {
    // parse() never sets the active island, so it is taken over without a check.
    currentlyActiveIslandId = previous.currentlyActiveIslandId;
    if (!_hasDynamicData) islandId = previous.islandId;
    if (!coordinates) coordinates = previous.coordinates;
    // Chunks that came with the new data stay even if their lists are empty, which is why a flag
    // decides here and not the size.
    if (_hasChunks) return;
    chunksX = previous.chunksX;
    chunksY = previous.chunksY;
}

std::string IslandQuestProgressable::get_islandQuestType() const {
    // a word that isn't found counts as -1
    const auto end = std::max<std::ptrdiff_t>(progressableId.find("Good"), progressableId.find("Evil"));
    // "CrusadeGoodIslandQuest" has "Good" at 7 and no "Evil", so the larger of 7 and -1 leaves
    // "Crusade".
    return end < 0 ? "" : progressableId.substr(0, end);
}

int IslandQuestProgressable::getRemainingTime(double serverTimeMs) const {
    if (!get_hasWaitStarted()) return configuration["time_to_wait"].integer();
    // The end of the wait is in seconds and the server time in milliseconds, hence the division.
    return difference(progressData["wait_till"].number(), std::floor(serverTimeMs / 1000));
}

int IslandQuestProgressable::getProgress(double serverTimeMs) const {
    // With 200 seconds to wait and 50 left, 25 percent are left and the progress is 75. Before the
    // start the whole time is left, which gives 0.
    const int left = divideUp(100.0 * getRemainingTime(serverTimeMs), configuration["time_to_wait"].integer());
    return 100 - std::clamp(left, 0, 100);
}

bool IslandQuestProgressable::isWaitOver(double serverTimeMs) const {
    return state == QuestState::RUNNING && get_hasWaitStarted() && getRemainingTime(serverTimeMs) <= 0;
}

Ref<ResourcesVo> IslandQuestProgressable::get_missingResources() const {
    return ResourcesVo::parse((state == QuestState::VIABLE ? configuration : progressData)["resources"]);
}

std::string IslandQuestProgressable::get_buttonLabel() const {
    constexpr std::pair<std::string_view, std::string_view> labels[] = {
        {ATTACK_NPC, _id("verb|Attack")},         {BEAR_EFFECT, _id("Endure effect")},
        {COLLECT_UNITS, _id("Send units")},       {PROVOKE_ATTACK, _id("Provoke attack")},
        {SPEND_RESOURCES, _id("Send resources")}, {WAIT, _id("Wait for some time")}};
    for (const auto& [type, label] : labels)
        if (type == challengeType) return _gettext(label);
    return "";
}

Ref<PowerReward> IslandQuestProgressable::get_powerReward() const {
    // Takes the first match in the order of the data; a power reward without a power is passed
    // over.
    for (const auto& any : rewardList)
        if (const auto reward = as<PowerReward>(any);
            reward && reward->power && reward->power->powerType != DataPowers::INSTANT_CURRENCY)
            return reward;
    return nullptr;
}

}  // namespace korvadia
