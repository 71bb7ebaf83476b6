/*
 * Plays island quests along their different ways: a challenge with a reward, an exchange, a
 * payment in resources and an attack. Each way begins with a quest that give has just put into the
 * world, and decide picks its good or evil side.
 */
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfIslandQuests) {
    // Gives the player this quest.
    const auto give = [&](const char* quest) {
        Id id = 0;
        change([&](World& world, Record& player) {
            // Removes the quests of earlier steps, so that the new one is the player's only quest
            // and still undecided.
            world.table("island_quests").clear();
            garrison(world, *world.find("towns", town))["sword"] = 50;
            player["gold"] = 100;
            id = whole(
                world.add("island_quests", {{"player_id", me}, {"quest", quest}, {"town_id", town}, {"read", false}}),
                "id");
        });
        return id;
    };
    // The side is the quest's name with the choice and a fixed ending: "Crusade" becomes
    // "CrusadeGoodIslandQuest".
    const auto decide = [&](const std::string& side, const char* decision) {
        ask("ApiIslandQuests.decide", {{"progressable_name", side}, {"decision", decision}, {"town_id", town}});
    };
    Id quest = give("TheLonePilgrim");
    decide("TheLonePilgrimGoodIslandQuest", "good");
    ask("ApiIslandQuests.challenge",
        {{"challenge", json::array()}, {"progressable_name", "TheLonePilgrimGoodIslandQuest"}});
    pass(3600);
    ask("ApiProgressable.markAsRead", {{"progressable_id", "TheLonePilgrimGoodIslandQuest"}});
    ask("ApiIslandQuests.claimReward",
        {{"progressable_id", "TheLonePilgrimGoodIslandQuest"}, {"reward_action", "use"}, {"state", "closed"}});

    quest = give("TheDesperateVillage");
    // This call takes twice the id of the record, so quest 3 goes out as 6. The calls for runtimes
    // and units below take the id itself.
    ask("ApiIslandQuests.exchange", {{"island_quest_id", 2 * quest}});
    quest = give("Crusade");
    decide("CrusadeGoodIslandQuest", "good");
    ask("ApiIslandQuests.challengeResources",
        {{"progressable_name", "CrusadeGoodIslandQuest"}, {"challenge", {{"wood", 1}, {"stone", 0}, {"iron", 0}}}});
    // The first Crusade has already taken the good side, so the evil one needs a new quest.
    quest = give("Crusade");
    decide("CrusadeEvilIslandQuest", "evil");
    ask("ApiMobileIslandQuests.unitRuntimes", {{"island_quest_town_id", quest}});
    ask("ApiIslandQuests.sendUnits", {{"target_id", quest}, {"params", {{"sword", 9}}}, {"sending_type", "attack"}});
}

}  // namespace
}  // namespace korvadia::practice
