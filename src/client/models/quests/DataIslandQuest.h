/*
 * Names the island quest types as they stand in the quests' ids, and offers the story for each.
 * IslandQuestProgressable gets a type by cutting its id before "Good" or "Evil", and the result is
 * compared with these values letter by letter. So a value has to match the spelling in the ids and
 * must contain neither of the two words itself.
 */
#pragma once

#include <string>

namespace korvadia {

// The types of island quests. The id of a quest's side is the type followed by "GoodIslandQuest" or "EvilIslandQuest".
struct DataIslandQuest {
    static constexpr std::string_view ALL_JUST_AN_EXPLOIT = "AllJustAnExploit";
    static constexpr std::string_view CAMP_OF_THE_DESPERATE = "CampOfTheDesperate";
    static constexpr std::string_view CARAVAN_WITHOUT_PROTECTION = "CaravanWithoutProtection";
    static constexpr std::string_view CELEBRATIONS_OF_A_RULER = "CelebrationsOfARuler";
    // "Gods" doesn't count as "Good", so "ChildOfTheGodsGoodIslandQuest" is cut at position 14,
    // which leaves the whole type.
    static constexpr std::string_view CHILD_OF_THE_GODS = "ChildOfTheGods";
    static constexpr std::string_view CRUSADE = "Crusade";
    static constexpr std::string_view HERO_OF_THE_POPULACE = "HeroOfThePopulace";
    static constexpr std::string_view HOLY_HAUNTED_FOREST = "HolyHauntedForest";
    // The value has no "The", unlike the constant's name; it is the value that is compared with
    // the id.
    static constexpr std::string_view INTRIGUE_OF_THE_MERCHANTS = "IntrigueOfMerchants";
    static constexpr std::string_view QUESTION_OF_MATHEMATICS = "QuestionOfMathematics";
    static constexpr std::string_view REFUGEES_OR_PREY = "RefugeesOrPrey";
    static constexpr std::string_view RIDDANCE_OF_THE_POOR = "RiddanceOfThePoor";
    static constexpr std::string_view TEAR_OFF_THE_PAST = "TearOffThePast";
    static constexpr std::string_view THE_BROTHEL = "TheBrothel";
    static constexpr std::string_view THE_DESPERATE_VILLAGE = "TheDesperateVillage";
    static constexpr std::string_view THE_DESTROYED_SHRINE = "TheDestroyedShrine";
    static constexpr std::string_view THE_EPIDEMIC_PLAGUE = "TheEpidemicPlague";
    static constexpr std::string_view THE_LONE_PILGRIM = "TheLonePilgrim";
    static constexpr std::string_view THE_STRANDED_CAPTAIN = "TheStrandedCaptain";
    static constexpr std::string_view THE_TOURNAMENT_OF_THE_CHARIOTS = "TheTournamentOfTheChariots";
    static constexpr std::string_view THREAT_FROM_OUTSIDE = "ThreatFromOutside";

    static std::string getDescriptionById(std::string_view type);  // the quest's story; empty for an unknown type
};

}  // namespace korvadia
