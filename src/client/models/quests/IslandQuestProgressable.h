#pragma once

#include <optional>

#include "core/Rect.h"
#include "models/quests/QuestReward.h"

namespace korvadia {

// One side of an island quest, the good or the evil one. A change on the server creates a new record.
struct IslandQuestProgressable : Counted {
    static constexpr std::string_view ATTACK_NPC = "attack_npc", BEAR_EFFECT = "bear_effect",
                                      COLLECT_UNITS = "collect_units", PROVOKE_ATTACK = "provoke_attack",
                                      SPEND_RESOURCES = "spend_resources", WAIT = "wait_time";
    static constexpr std::string_view SIDE_GOOD = "good", SIDE_EVIL = "evil";
    static constexpr std::string_view BUTTON_TEXTURE_PREFIX = "island_button_";

    // Leaves out rewards for other phases of the game.
    static Ref<IslandQuestProgressable> parse(Json raw, int playerGamePhase = 0);
    // Takes the place on the map, if this record lacks it, and the active island from the record that it replaces.
    void mergePositinalDataFrom(const IslandQuestProgressable& previous);

    std::string get_islandQuestType() const;
    int get_islandQuestTownId() const { return configuration.view() ? configuration["town_id"].integer() : -1; }
    bool get_isTimeChallenge() const { return challengeType == WAIT || challengeType == BEAR_EFFECT; }
    // For a challenge to wait: the seconds that are left, or the whole time before the start, and the progress from 0
    // to 100.
    int getRemainingTime(double serverTimeMs) const;
    int getProgress(double serverTimeMs) const;
    bool get_hasWaitStarted() const { return progressData["wait_till"].isNumber(); }
    bool isWaitOver(double serverTimeMs) const;     // true from the end of the wait until the server reports it
    Ref<ResourcesVo> get_missingResources() const;  // all that the challenge requires while the side isn't chosen
    std::string get_buttonTextureId() const { return std::string(BUTTON_TEXTURE_PREFIX) + challengeType; }
    std::string get_buttonLabel() const;
    Ref<PowerReward> get_powerReward() const;  // the reward that the player has to claim, which is never a currency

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
    std::vector<int> chunksX, chunksY;  // the chunks of the map, as pairs of x and y
    int currentlyActiveIslandId = 0;

private:
    void parseRewards(Json rewards, int playerGamePhase);
    void parseDynamicData(Json data);

    bool _hasDynamicData = false, _hasChunks = false;
};

}  // namespace korvadia
