/*
 * Builds the catalogue of tutorial quests and answers questions about them. The first lookup
 * creates one shared catalogue, whose constructor files the quests under their keys with giver and
 * hint, and then marks those that guide the player or open by themselves. Later lookups read the
 * same records until reset() drops them, and the next lookup builds them anew. The order index and
 * the welcome text don't touch the catalogue.
 */
#include "models/quests/DataQuests.h"

#include <algorithm>
#include <map>
#include <optional>

#include "foundation/texts/Underscore.h"
#include "models/quests/QuestTips.h"

namespace korvadia {

namespace {

// Deriving from DataQuests brings the givers' names and the quest keys into scope, so that the
// lists below can use them without a prefix.
struct QuestCatalogue : DataQuests {
    QuestCatalogue();
    // Files one record per key. A key that is given twice would keep only the later giver, because
    // the second record replaces the first.
    void give(std::string_view giver, std::initializer_list<std::string_view> keys) {
        for (const auto key : keys) (quests[key] = make<QuestData>(key, giver))->hintText = tipForQuest(key);
    }

    // The keys are views that own no text, so quests may only be filed under strings that outlive
    // the map, such as constants.
    std::map<std::string_view, Ref<QuestData>> quests;
};

QuestCatalogue::QuestCatalogue() {
    // clang-format off
    give(SOCRATES, {
        START_QUEST, BUILD_STONER_QUEST, BUILD_FARM_QUEST, BUILD_LUMBER_MINOR_QUEST, CLAIM_LOAD_QUEST,
        BUILD_STORAGE_QUEST, IMPROVE_BUILD_TIME_QUEST, BUILD_FARM_MINOR_QUEST, RENAME_TOWN_QUEST, BUILD_FARM_LEVEL_5,
        BUILD_FARM_LEVEL_8, BUILD_FARM_LEVEL_12, BUILD_MAIN_LEVEL_3, BUILD_MAIN_MINOR_QUEST, PREMIUM_CURATOR_QUEST,
        BUILD_MAIN_MAJOR_QUEST, BUILD_MAIN_LEVEL_12, BUILD_SPECIAL_BUILDING_QUEST, BUILD_TEMPLE_QUEST,
        BUILD_TEMPLE_MINOR_QUEST, BUILD_TEMPLE_LEVEL_5, BUILD_TEMPLE_LEVEL_8, BUILD_FARMING_VILLAGE_1_QUEST,
        DEMAND_RESOURCES_BPV_QUEST, BUILD_FARM_LEVEL_30, BUILD_FARM_LEVEL_45, BUILD_MAIN_LEVEL_21,
        BUILD_MAIN_LEVEL_24, BUILD_SPECIAL_BUILDING_QUEST_2, BUILD_TEMPLE_LEVEL_20, BUILD_TEMPLE_LEVEL_30});
    give(WARRIOR, {
        CONQUER_FARM_QUEST, BUILD_BARRACKS_QUEST, RECRUIT_SWORDMAN_QUEST, CONQUER_FARM_MINOR_QUEST,
        CONQUER_FARM_MAJOR_QUEST, CONQUER_FARM_VILLAGE_4, PREMIUM_CAPTAIN_QUEST, JOIN_ALLIANCE_QUEST,
        RECRUIT_SWORDSMAN_MINOR_QUEST, BUILD_WALL_QUEST, RESEARCH_SLINGER_QUEST, RECRUIT_SLINGER_QUEST,
        WIN_ATTACK_QUEST, LOOT_RESOURCES_QUEST, PREMIUM_COMMANDER_QUEST, BUILD_BARRACKS_LEVEL_3,
        BUILD_BARRACKS_LEVEL_5, BUILD_BARRACKS_LEVEL_10, SPY_TOWN_QUEST, CONQUER_TOWN_QUEST, FIRST_ATTACK_SPOT_QUEST,
        WIN_10_ATTACK_SPOT_FIGHTS_QUEST, WIN_25_ATTACK_SPOT_FIGHTS_QUEST, WIN_50_ATTACK_SPOT_FIGHTS_QUEST,
        WIN_75_ATTACK_SPOT_FIGHTS_QUEST, WIN_100_ATTACK_SPOT_FIGHTS_QUEST, BUILD_BARRACKS_LEVEL_20,
        BUILD_BARRACKS_LEVEL_30, BUILD_WALL_LEVEL_15, BUILD_WALL_LEVEL_25, RECRUIT_FLYER_LARGE, RECRUIT_FLYER_MAXIMUM,
        RECRUIT_FLYER_MEDIUM, RECRUIT_LAND_DEFENSE_LARGE, RECRUIT_LAND_DEFENSE_MAXIMUM, RECRUIT_LAND_DEFENSE_MEDIUM,
        RECRUIT_LAND_OFFENSIVE_LARGE, RECRUIT_LAND_OFFENSIVE_MAXIMUM, RECRUIT_LAND_OFFENSIVE_MEDIUM});
    give(QUARTERMASTER, {
        BUILD_IRONER_QUEST, CLAIM_LOAD_PREMIUM_QUEST, BUILD_RESOURCES_MINOR_QUEST, BUILD_STONER_LEVEL_2,
        BUILD_IRONER_LEVEL_2, BUILD_LUMBER_LEVEL_3, BUILD_STONER_LEVEL_3, BUILD_IRONER_LEVEL_3, BUILD_LUMBER_LEVEL_5,
        BUILD_STONER_LEVEL_5, BUILD_IRONER_LEVEL_5, BUILD_STORAGE_MINOR_QUEST, BUILD_MARKET_QUEST, TRADE_FARM_QUEST,
        TRADE_PLAYER_QUEST, BUILD_MARKET_LEVEL_3, BUILD_LUMBER_LEVEL_8, BUILD_STONER_LEVEL_8, BUILD_IRONER_LEVEL_8,
        BUILD_MARKET_LEVEL_5, BUILD_RESOURCES_MAJOR_QUEST, BUILD_STORAGE_MAJOR_QUEST, PREMIUM_TRADER_QUEST,
        BUILD_LUMBER_LEVEL_12, BUILD_STONER_LEVEL_12, BUILD_IRONER_LEVEL_12, BUILD_MARKET_LEVEL_10,
        BUILD_STORAGE_LEVEL_12, BUILD_HIDE_QUEST, STORE_IRON_QUEST, STORE_IRON_MINOR_QUEST, BUILD_CAVE_LEVEL_5,
        BUILD_CAVE_LEVEL_10, UPGRADE_FARMING_VILLAGE_2_QUEST, BUILD_IRONER_LEVEL_25, BUILD_IRONER_LEVEL_40,
        BUILD_LUMBER_LEVEL_25, BUILD_LUMBER_LEVEL_40, BUILD_STONER_LEVEL_25, BUILD_STONER_LEVEL_40,
        BUILD_STORAGE_LEVEL_25, BUILD_STORAGE_LEVEL_35});
    give(ENGINEER, {
        BUILD_ACADEMY_QUEST, BUILD_ACADEMY_LEVEL_5, BUILD_ACADEMY_LEVEL_10, BUILD_DOCKS_QUEST, TRADE_SALESMAN_QUEST,
        BUILD_DOCKS_LEVEL_5, RESEARCH_BIREME_QUEST, RECRUIT_BIREME_QUEST, BUILD_DOCKS_LEVEL_10, COLONIZE_SHIP_QUEST,
        EARLIER_COLONIZE_SHIP_QUEST, FOUND_TOWN_QUEST, BUILD_ACADEMY_MINOR_QUEST, RECRUIT_SMALL_TRANSPORTER_QUEST,
        RECRUIT_ATTACK_SHIP_QUEST, WIN_ATTACK_OVERSEA_QUEST, BUILD_ACADEMY_LEVEL_34, BUILD_DOCKS_LEVEL_30,
        RECRUIT_SHIP_DEFENSE_LARGE, RECRUIT_SHIP_DEFENSE_MAXIMUM, RECRUIT_SHIP_DEFENSE_MEDIUM,
        RECRUIT_SHIP_OFFENSIVE_LARGE, RECRUIT_SHIP_OFFENSIVE_MAXIMUM, RECRUIT_SHIP_OFFENSIVE_MEDIUM});
    give(HELEN, {
        WELCOME, SET_NAME_DP_QUEST, REGISTER_DP_QUEST, FINISH_ISLAND_QUEST_WITHOUT_HERO, CONFIRM_EMAIL_QUEST,
        CELEBRATE_GAMES_QUEST, CELEBRATE_PARTY_QUEST, CELEBRATE_TRIUMPH_QUEST, ASSIGN_HERO_QUEST,
        FINISH_ISLAND_QUEST_WITH_HERO, TRAIN_HERO_QUEST, APP_TO_BROWSER_QUEST, BROWSER_TO_APP_QUEST});
    give(HEMITHEA, {
        CHOOSE_GOD_QUEST, CAST_POWER_QUEST, RECRUIT_GODSENT_QUEST, PREMIUM_PRIEST_QUEST});
    // clang-format on
    for (const auto key :
         {WELCOME, START_QUEST, BUILD_STONER_QUEST, BUILD_FARM_QUEST, BUILD_LUMBER_MINOR_QUEST, CLAIM_LOAD_QUEST,
          CONQUER_FARM_QUEST, FIRST_ATTACK_SPOT_QUEST, BUILD_FARMING_VILLAGE_1_QUEST, DEMAND_RESOURCES_BPV_QUEST}) {
        // at() throws std::out_of_range for a key that no list above contains, whereas [] would
        // quietly add an empty entry. So a quest has to be given by a figure before it can be
        // guided.
        auto& quest = *quests.at(key);
        quest.isGuided = true;
        quest.autoOpen = key != BUILD_LUMBER_MINOR_QUEST;  // the player has to find this quest in the list himself
        quest.rewardScreenDelayInSeconds = 1;              // so that the player first sees what he has built
    }
    // These two open by themselves but aren't marked as guided, and they don't get the delay that
    // the loop above sets.
    quests.at(SET_NAME_DP_QUEST)->autoOpen = quests.at(REGISTER_DP_QUEST)->autoOpen = true;
}

// Empty until the first lookup and again after reset(). Its records are shared by all callers, who
// get them as const.
std::optional<QuestCatalogue> questCatalogue;

}  // namespace

Ref<const QuestData> DataQuests::getQuestByQuestKey(std::string_view questKey) {
    if (!questCatalogue) questCatalogue.emplace();
    // find() leaves the map as it is, so asking for an unknown key doesn't make it known.
    const auto found = questCatalogue->quests.find(questKey);
    return found == questCatalogue->quests.end() ? nullptr : found->second;
}

// Quests are sorted by the figures who give them. The quests about the account come last.
int DataQuests::getQuestOrderIndex(const QuestData& quest) {
    // The place in this list is the index: SOCRATES gives 0, HELEN 4 and CONFIRM_EMAIL_QUEST 7.
    // Givers and single quests can stand in one list because both are compared as plain text.
    constexpr std::string_view order[] = {SOCRATES, WARRIOR,           QUARTERMASTER,     ENGINEER,
                                          HELEN,    SET_NAME_DP_QUEST, REGISTER_DP_QUEST, CONFIRM_EMAIL_QUEST};
    // The key is tried before the type, so that SET_NAME_DP_QUEST gets its own 5. With the type
    // first, it would get HELEN's 4.
    for (const std::string& name : {quest.questKey, quest.questType})
        if (const auto place = std::ranges::find(order, name); place != std::end(order)) return int(place - order);
    // What matches nothing, such as a quest of type HEMITHEA, shares index 0 with SOCRATES.
    return 0;
}

// Translated at each call, so these texts follow the current language even without a reset().
JsonValue DataQuests::getDynamicDataForWelcomeQuest() {
    return JsonValue::object()
        .set({"static_data", "name"}, _gettext("Greetings, mortal!"))
        .set({"static_data", "short_description"},
             _gettext(
                 "I am Helen, daughter of Zeus. I asked one of our wisest senators to help you build a great empire."));
}

// Needed after a change of language, since the records keep the texts they were built with.
void DataQuests::reset() { questCatalogue.reset(); }

}  // namespace korvadia
