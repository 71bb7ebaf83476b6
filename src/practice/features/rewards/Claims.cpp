/*
 * Keeps rewards that wait for the player and hands them out through three calls: use it on the
 * present town, put it into the inventory, or throw it away. Other features add a reward with
 * offerPower. Each call finds the row with claimed, does its own part, and ends in finish, which
 * deletes the row and tells the giver. As the deletion comes last, a refusal on the way leaves the
 * reward claimable.
 */
#include "practice/Feature.h"
#include "practice/Powers.h"

// Rewards that players haven't claimed yet are in the table "rewards": {"reward_id": 5, "giver": "wheel", "power_id":
// "instant_gold"}.
namespace korvadia::practice {

namespace {

// The first row that fits wins. A row without its own "reward_id" is matched by its table id, and
// a missing or empty "event_id" accepts a reward from whichever giver.
Record& claimed(const Visit& visit) {
    const std::string event = text(visit.params, "event_id");
    for (auto& [id, reward] : visit.world.table("rewards"))
        if (whole(reward, "player_id") == visit.playerId() &&
            whole(reward, "reward_id", id) == whole(visit.params, "reward_id") &&
            (event.empty() || text(reward, "giver") == event))
            return reward;
    throw Refusal("This reward has been claimed already.");
}

void finish(const Visit& visit, const Record& taken) {
    // The copy is needed because `taken` refers to the row that the next line erases, and the
    // giver still has to read it afterwards.
    const Record reward = taken;
    visit.world.table("rewards").erase(whole(reward, "id"));
    for (const Feature* feature : features())
        if (feature->giver.name && feature->giver.name == text(reward, "giver")) feature->giver.hears(visit, reward);
}

json::value useReward(const Visit& visit) {
    const Record& reward = claimed(visit);
    usePower(visit.world, visit.town(), reward);
    finish(visit, reward);
    return nullptr;
}

json::value storeReward(const Visit& visit) {
    const Record& reward = claimed(visit);
    storePower(visit.world, visit.playerId(), reward);
    finish(visit, reward);
    return nullptr;
}

json::value discardReward(const Visit& visit) {
    finish(visit, claimed(visit));
    return nullptr;
}

const Call<Visit> claimCalls[] = {
    {"ApiRewardItem.execute", "reward_id:int, event_id?:text", "", useReward},
    {"ApiRewardItem.stash", "reward_id:int, event_id?:text", "", storeReward},
    {"ApiRewardItem.trash", "reward_id:int, event_id?:text", "", discardReward},
};

}  // namespace

Record& offerPower(World& world, Id player, Record power) {
    power["player_id"] = player;
    Record& reward = world.add("rewards", std::move(power));
    // emplace keeps a "reward_id" that the caller has set; otherwise the row's id serves, so this
    // has to come after the row is added.
    reward.emplace("reward_id", whole(reward, "id"));
    return reward;
}

extern const Feature claimFeature{.calls = claimCalls};

}  // namespace korvadia::practice
