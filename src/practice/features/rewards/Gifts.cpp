#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"

namespace korvadia::practice {

namespace {

constexpr int giftDays = 8;  // the last one is the bonus day
constexpr const char* giftDescription = "Come back every day, and the gifts grow.";

int giftResources(std::int64_t level) { return int(level + 1) * 100; }
int giftFavor(std::int64_t level) { return int(level + 1) * 10; }

json::array giftLadder() {
    json::array days;
    for (int level = 0; level < giftDays; ++level) {
        const std::string title = "Day " + std::to_string(level + 1);
        days.push_back(
            level == giftDays - 1
                ? Record{{"title", title}, {"bonus", true}}
                : Record{{"title", title}, {"resources", giftResources(level)}, {"favor", giftFavor(level)}});
    }
    return days;
}

// A player's "gift" is {"id", "level", "accepted_at"}: its id is the server's day, its level counts from 0. Who comes
// on the next day climbs a step; who has missed one, or has reached the top, begins anew.
const Record& todaysGift(const Visit& visit) {
    const Id today = nextMidnight(visit.world.now()) / day;
    Record& gift = part(visit.player, "gift");
    if (const Id last = whole(gift, "id", today); last != today)
        gift = {{"level", last == today - 1 ? (whole(gift, "level") + 1) % giftDays : 0}};
    gift["id"] = today;
    return gift;
}

// Empty once he has taken it.
Record classicGift(const Record& gift) {
    if (whole(gift, "accepted_at")) return {};
    const std::int64_t level = whole(gift, "level");
    json::array choices;
    if (level < giftDays - 1)
        choices = {Record{{"resources", {{"stone", giftResources(level)}}}}, Record{{"favor", giftFavor(level)}}};
    return {
        {"id", whole(gift, "id")},           {"level", level + 1}, {"open", false}, {"description", giftDescription},
        {"daily_reward_data", giftLadder()}, {"rewards", choices}};
}

Record mysteryBox(const Record& gift) {
    const Seconds accepted = whole(gift, "accepted_at");
    Record record{{"id", whole(gift, "id")},
                  {"level", whole(gift, "level")},
                  {"open", gift.contains("reward")},
                  {"accepted_at", accepted ? json::value(accepted) : json::value()}};
    if (gift.contains("reward")) record["reward"] = gift.at("reward");
    return record;
}

bool hasMysteryBox(const Visit& visit) { return has(visit.world, "is_mystery_box_active"); }

json::value readGift(const Visit& visit) {
    if (hasMysteryBox(visit)) throw Refusal("This world has other gifts.");
    return classicGift(todaysGift(visit));
}

json::value tellMysteryBox(const Visit& visit) {
    if (!hasMysteryBox(visit)) throw Refusal("This world has other gifts.");
    visit.world.changed(visit.playerId(), "DailyLoginBonus", visit.playerId(), mysteryBox(todaysGift(visit)));
    return nullptr;
}

void giftsData(const Visit& visit, Record& data) {
    const Record& gift = todaysGift(visit);
    if (hasMysteryBox(visit)) {
        data["data_daily_login_bonus"] = {{"description", giftDescription}, {"rewards_list", giftLadder()}};
        data["player_daily_login_bonus"] = mysteryBox(gift);
    } else if (!whole(gift, "accepted_at")) {
        data["daily_login_gift"] = classicGift(gift);
    }
}

const Call<Visit> giftCalls[] = {
    {"ApiDailyLoginGift.read", "",
     "id?:int, level?:int, open?:bool, description?:prose, daily_reward_data?[](title:prose, bonus?:bool, "
     "resources?:int, favor?:int), rewards?[](favor?:int, gold?:int, resources?.stone:int)",
     readGift},
    {"ApiDailyLoginBonus.forceUpdate", "", "", tellMysteryBox},
};

}  // namespace

extern const Feature giftFeature{.calls = giftCalls, .initialData = giftsData};

}  // namespace korvadia::practice
