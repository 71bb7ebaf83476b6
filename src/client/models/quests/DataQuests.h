#pragma once

#include "core/JsonValue.h"
#include "models/quests/QuestData.h"
#include "models/quests/QuestKeys.h"

namespace korvadia {

// The catalogue of tutorial quests. It is built on the first look into it, in the language of that moment.
struct DataQuests : QuestKeys {
    // Who gives a quest.
    static constexpr std::string_view SOCRATES = "blue", WARRIOR = "yellow", QUARTERMASTER = "red", ENGINEER = "green",
                                      HELEN = "helen", HEMITHEA = "hemithea";
    static constexpr std::string_view REWARD_TYPE_POWER = "power", REWARD_TYPE_RESOURCES = "resources",
                                      REWARD_TYPE_UNITS = "units", REWARD_TYPE_FAVOR = "favor",
                                      REWARD_TYPE_CULTURE = "culture", REWARD_TYPE_GOLD = "gold",
                                      REWARD_TYPE_COINS_OF_WISDOM = "coins_of_wisdom",
                                      REWARD_TYPE_COINS_OF_WAR = "coins_of_war", REWARD_TYPE_UNKNOWN = "unknown";

    static Ref<const QuestData> getQuestByQuestKey(std::string_view questKey);  // none: it is not in the catalogue
    static bool isQuestKnownToApp(std::string_view questKey) { return bool(getQuestByQuestKey(questKey)); }
    static int getQuestOrderIndex(const QuestData& quest);
    static JsonValue getDynamicDataForWelcomeQuest();
    static void reset();
};

}  // namespace korvadia
