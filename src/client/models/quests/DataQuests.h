#pragma once

#include "core/JsonValue.h"
#include "models/quests/QuestData.h"
#include "models/quests/QuestKeys.h"

namespace korvadia {

// The catalogue of tutorial quests. It is made when it is first used, in the language of that moment.
struct DataQuests : QuestKeys {
    // The figures who give quests.
    static constexpr std::string_view SOCRATES = "blue", WARRIOR = "yellow", QUARTERMASTER = "red", ENGINEER = "green",
                                      HELEN = "helen", HEMITHEA = "hemithea";
    static constexpr std::string_view REWARD_TYPE_POWER = "power", REWARD_TYPE_RESOURCES = "resources",
                                      REWARD_TYPE_UNITS = "units", REWARD_TYPE_FAVOR = "favor",
                                      REWARD_TYPE_CULTURE = "culture", REWARD_TYPE_GOLD = "gold",
                                      REWARD_TYPE_COINS_OF_WISDOM = "coins_of_wisdom",
                                      REWARD_TYPE_COINS_OF_WAR = "coins_of_war", REWARD_TYPE_UNKNOWN = "unknown";

    // null if the catalogue doesn't have the quest
    static Ref<const QuestData> getQuestByQuestKey(std::string_view questKey);
    static bool isQuestKnownToApp(std::string_view questKey) { return bool(getQuestByQuestKey(questKey)); }
    static int getQuestOrderIndex(const QuestData& quest);
    static JsonValue getDynamicDataForWelcomeQuest();
    static void reset();
};

}  // namespace korvadia
