/*
 * Gives each player one gift a day, in one of two forms: worlds with the mystery box have their
 * own calls, other worlds the classic ones. Each path begins with todaysGift, which moves the
 * player's record on to the present day, so nothing has to run at midnight. The calls that take a
 * gift check it with openGift, give it, and end in close, which marks it as taken. A refusal in
 * between skips close, so the player can choose again.
 */
#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"

namespace korvadia::practice {

namespace {

constexpr int giftDays = 8;  // the last day is the bonus day
// Levels count from 0, so every fourth one is 3 and 7, but 7 is the bonus day. That leaves level
// 3, the title "Day 4", as the one gold day.
constexpr int goldEvery = 4, giftGold = 5;
constexpr const char* bonusItem = "instant_gold";
// One item for each of the levels 0 to 6, used as the index. The bonus day has none, so this list
// has to grow along with giftDays.
constexpr const char* inTheBox[] = {"resource_boost", "instant_unit_package", "instant_gold", "favor_boost",
                                    "instant_favor",  "population_boost",     "happiness"};
constexpr const char* giftDescription = "Come back every day, and the gifts grow.";

// Level 0 gives 100 of each resource and level 6 gives 700; favor runs from 10 to 70 in the same
// way.
int giftResources(std::int64_t level) { return int(level + 1) * 100; }
int giftFavor(std::int64_t level) { return int(level + 1) * 10; }
bool isBonusDay(std::int64_t level) { return level == giftDays - 1; }
bool isGoldDay(std::int64_t level) { return level % goldEvery == goldEvery - 1 && !isBonusDay(level); }

json::array giftLadder() {
    json::array days;
    for (int level = 0; level < giftDays; ++level) {
        const std::string title = "Day " + std::to_string(level + 1);
        days.push_back(
            isBonusDay(level)
                ? Record{{"title", title}, {"bonus", true}}
                : Record{{"title", title}, {"resources", giftResources(level)}, {"favor", giftFavor(level)}});
    }
    return days;
}

// A player's "gift" is {"id", "level", "accepted_at", "reward"}: the id is the day on the servers, the level counts
// from 0, and the reward is what was in the mystery box. A player who comes on the next day gets one level higher.
// After a missed day, and after the highest level, the levels begin again.
Record& todaysGift(const Visit& visit) {
    // A reference into the player's record, so that what the callers write to the gift stays
    // there.
    Record& gift = part(visit.player, "gift");
    // no day comes again after the clocks were turned back
    const Id today = std::max((visit.world.now() + gmtOffset) / day, whole(gift, "id"));
    // Without an id, `last` falls back to today and a new player begins at level 0. If the last id
    // was 100 and today is 101, level 6 becomes 7 and level 7 becomes 0; if today is 103, the
    // level is 0. The assignment replaces the whole record, so yesterday's "accepted_at" and
    // "reward" go with it.
    if (const Id last = whole(gift, "id", today); last != today)
        gift = {{"level", last == today - 1 ? (whole(gift, "level") + 1) % giftDays : 0}};
    gift["id"] = today;
    return gift;
}

// Empty if the player has taken the gift.
Record classicGift(const Record& gift) {
    if (whole(gift, "accepted_at")) return {};
    const std::int64_t level = whole(gift, "level");
    json::array choices;
    // The place in this list is the "option" that the client sends back, so the order has to agree
    // with give: resources first, then gold or favor.
    if (!isBonusDay(level))
        choices = {Record{{"resources", {{"stone", giftResources(level)}}}},
                   isGoldDay(level) ? Record{{"gold", giftGold}} : Record{{"favor", giftFavor(level)}}};
    return {
        {"id", whole(gift, "id")},           {"level", level + 1}, {"open", false}, {"description", giftDescription},
        {"daily_reward_data", giftLadder()}, {"rewards", choices}};
}

// Here the level goes out as it is stored, from 0, while classicGift counts from 1. "accepted_at"
// is null until the gift is taken.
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

// Today's gift. Refuses if this kind of world has other calls for gifts.
Record& giftOf(const Visit& visit, bool isBoxWorld) {
    if (hasMysteryBox(visit) != isBoxWorld) throw Refusal("This world has other gifts.");
    return todaysGift(visit);
}

Record& openGift(const Visit& visit, bool isBoxWorld) {
    Record& gift = giftOf(visit, isBoxWorld);
    // Calls without a "gift_id" pass, as the id then defaults to today's. A client that has stayed
    // open past midnight sends yesterday's id and is refused.
    if (whole(visit.params, "gift_id", whole(gift, "id")) != whole(gift, "id")) throw Refusal("This gift is gone.");
    if (whole(gift, "accepted_at")) throw Refusal("You have taken today's gift already.");
    return gift;
}

void tellBox(const Visit& visit, const Record& gift) {
    visit.world.changed(visit.playerId(), "DailyLoginBonus", visit.playerId(), mysteryBox(gift));
}

void giveFavor(const Visit& visit, int favor) {
    const std::string god = text(visit.town(), "god");
    if (god.empty()) throw Refusal("This city worships no god.");
    addFavor(visit.world, visit.player, god, favor);
}

// Gives the option that the player has chosen. The options count in the order of the client's list.
void give(const Visit& visit, const Record& gift, bool isBoxWorld) {
    // A missing option becomes -1 and is refused below. At level 3, option 0 gives 400 of each
    // resource, and option 1 gives 5 gold, or 40 favor in a world with the box.
    const std::int64_t level = whole(gift, "level"), option = whole(visit.params, "option", -1);
    // This has to come before the general refusal, which turns away everything else on the bonus
    // day.
    if (isBonusDay(level) && option == 0)
        return storePower(visit.world, visit.playerId(), {{"power_id", bonusItem}}, Inventory::Extended);
    if (isBonusDay(level) || option < 0 || option > 1) throw Refusal("This is no gift of today.");
    // Once the box is open, its content replaces the daily choice, so that a player can't have
    // both.
    if (gift.contains("reward")) throw Refusal("The box is open: take what was in it.");
    if (option == 1 && isGoldDay(level) && !isBoxWorld) return addGold(visit.world, visit.player, giftGold);
    if (option == 1) return giveFavor(visit, giftFavor(level));
    const int each = giftResources(level);
    receive(visit.world, visit.town(), {each, each, each});
    tellTown(visit.world, visit.town());
}

// The last step of each way to take a gift. Once "accepted_at" is set, openGift refuses until
// todaysGift begins a new day.
json::value close(const Visit& visit) {
    Record& gift = todaysGift(visit);
    gift["accepted_at"] = visit.world.now();
    if (hasMysteryBox(visit)) tellBox(visit, gift);
    return nullptr;
}

// The kind of world is a template argument because the table of calls needs a plain function for
// each of the two names.
template <bool isBoxWorld>
json::value acceptGift(const Visit& visit) {
    give(visit, openGift(visit, isBoxWorld), isBoxWorld);
    return close(visit);
}

json::value openBox(const Visit& visit) {
    Record& gift = openGift(visit, true);
    // Has to stay ahead of the next line, as level 7 would read past the end of inTheBox.
    if (isBonusDay(whole(gift, "level"))) throw Refusal("This is no gift of today.");
    const std::string power = inTheBox[whole(gift, "level")];
    // Opening the box again keeps the first reward and only sends the record once more.
    if (!gift.contains("reward")) gift["reward"] = {{"power_id", power}, {"configuration", configurationOf(power, {})}};
    tellBox(visit, gift);
    return nullptr;
}

enum class Choice { Use, Store, Discard };
// Discard skips both branches and goes straight to close. If using or storing is refused, the box
// stays open with its reward, and the player can try another way.
template <Choice choice>
json::value claimBox(const Visit& visit) {
    Record& gift = openGift(visit, true);
    if (!gift.contains("reward")) throw Refusal("The box is closed.");
    const Record reward = part(gift, "reward");
    if (choice == Choice::Use) usePower(visit.world, visit.town(), reward);
    if (choice == Choice::Store) storePower(visit.world, visit.playerId(), reward);
    return close(visit);
}

json::value readGift(const Visit& visit) { return classicGift(giftOf(visit, false)); }

json::value tellMysteryBox(const Visit& visit) {
    tellBox(visit, giftOf(visit, true));
    return nullptr;
}

void giftsData(const Visit& visit, Record& data) {
    const Record& gift = todaysGift(visit);
    // The box is sent even after it was taken, with its "accepted_at"; the classic gift is left
    // out then.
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
    {"ApiGifts.accept", "gift_id:int, option?:int", "", acceptGift<false>},
    {"ApiDailyLoginBonus.forceUpdate", "", "", tellMysteryBox},
    {"ApiDailyLoginBonus.accept", "gift_id:int, option?:int", "", acceptGift<true>},
    {"ApiDailyLoginBonus.openBox", "gift_id:int", "", openBox},
    {"ApiDailyLoginBonus.useReward", "", "", claimBox<Choice::Use>},
    {"ApiDailyLoginBonus.stashReward", "", "", claimBox<Choice::Store>},
    {"ApiDailyLoginBonus.trashReward", "", "", claimBox<Choice::Discard>},
};

}  // namespace

extern const Feature giftFeature{.calls = giftCalls, .initialData = giftsData};

}  // namespace korvadia::practice
