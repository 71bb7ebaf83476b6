#pragma once

#include <optional>

#include "core/Rect.h"
#include "models/quests/QuestReward.h"

namespace korvadia {

// One side of an island quest, the good or the evil one. A change on the server brings a new record.
struct IslandQuestProgressable : Counted {
    static constexpr std::string_view ATTACK_NPC = "attack_npc", BEAR_EFFECT = "bear_effect",
                                      COLLECT_UNITS = "collect_units", PROVOKE_ATTACK = "provoke_attack",
                                      SPEND_RESOURCES = "spend_resources", WAIT = "wait_time";
    static constexpr std::string_view SIDE_GOOD = "good", SIDE_EVIL = "evil";
    static constexpr std::string_view BUTTON_TEXTURE_PREFIX = "island_button_";

    // Rewards for another phase of the game are left out.
    static Ref<IslandQuestProgressable> parse(Json raw, int playerGamePhase = 0);
    // Takes from the record that it replaces what it lacks of its place, and the active island.
    void mergePositinalDataFrom(const IslandQuestProgressable& previous);

    std::string get_islandQuestType() const;
    int get_islandQuestTownId() const { return configuration.view() ? configuration["town_id"].integer() : -1; }
    bool get_isTimeChallenge() const { return challengeType == WAIT || challengeType == BEAR_EFFECT; }
    // Of a wait: seconds, all of them until it has started, and how much is over, from 0 to 100.
    int getRemainingTime(double serverTimeMs) const;
    int getProgress(double serverTimeMs) const;
    bool get_hasWaitStarted() const { return progressData["wait_till"].isNumber(); }
    bool isWaitOver(double serverTimeMs) const;     // and the server hasn't said so yet
    Ref<ResourcesVo> get_missingResources() const;  // all that is asked for, until the side is chosen
    std::string get_buttonTextureId() const { return std::string(BUTTON_TEXTURE_PREFIX) + challengeType; }
    std::string get_buttonLabel() const;
    Ref<PowerReward> get_powerReward() const;  // the one that the player claims: no currency

    int id = 0;
    std::string progressableId;
    std::string state;
    JsonValue configuration;
    JsonValue progressData;
    bool isRead = false;
    std::string challengeType;
    std::string name;
    std::string description;
    std::string side;
    std::vector<Ref<QuestReward>> rewardList;

    int islandId = 0;
    std::optional<Point> coordinates;
    std::vector<int> chunksX, chunksY;  // of the map, pair by pair
    int currentlyActiveIslandId = 0;

private:
    void parseRewards(Json rewards, int playerGamePhase);
    void parseDynamicData(Json data);

    bool _hasDynamicData = false, _hasChunks = false;
};

}  // namespace korvadia
