#include "practice/Player.h"

#include <algorithm>

#include "core/Text.h"
#include "practice/Refusal.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/rules/Prices.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {

Record* playerNamed(World& world, std::string_view name) {
    const std::string wanted = lowerCase(trimmed(name));
    for (auto& [id, player] : world.table("players"))
        if (lowerCase(text(player, "name")) == wanted) return &player;
    return nullptr;
}

std::int64_t drawLot(Record& record) {
    const std::int64_t lot = (whole(record, "lot") + 617) % 1000;
    record["lot"] = lot;
    return lot;
}

Record ledgerRecord(const Record& player) {
    const std::int64_t gold = whole(player, "gold");
    return {{"id", whole(player, "id")},
            {"gold", gold},
            {"unblocked_gold", gold},
            {"coins_of_war", whole(player, "coins_of_war")},
            {"coins_of_wisdom", whole(player, "coins_of_wisdom")}};
}

void spendGold(World& world, Record& player, int gold) {
    if (gold == 0) return;
    if (whole(player, "gold") < gold) throw Refusal("You do not have enough gold.");
    addGold(world, player, -gold);
}

void addGold(World& world, Record& player, std::int64_t gold) {
    player["gold"] = whole(player, "gold") + gold;
    world.changed(whole(player, "id"), "PlayerLedger", whole(player, "id"), ledgerRecord(player));
}

void addCoins(World& world, Record& player, const Coins& coins) {
    const Coins left{whole(player, "coins_of_war") + coins.war, whole(player, "coins_of_wisdom") + coins.wisdom};
    if (std::min(left.war, left.wisdom) < 0) throw Refusal("You do not have enough coins.");
    player["coins_of_war"] = left.war;
    player["coins_of_wisdom"] = left.wisdom;
    world.changed(whole(player, "id"), "PlayerLedger", whole(player, "id"), ledgerRecord(player));
}

void payInstant(World& world, Record& player, Id town, Seconds left, std::int64_t confirmed) {
    for (const auto& [id, block] : world.table("feature_blocks"))
        if (text(block, "feature_type") == "instant_buy" && whole(block, "town_id") == town &&
            whole(block, "starts_at") <= world.now() && world.now() < whole(block, "ends_at", Due::never))
            throw Refusal("An attack is imminent.");
    if (confirmed < instantPriceFor(left)) throw Refusal("The price has changed.");
    spendGold(world, player, instantPriceFor(left));
}

void halveForGold(World& world, Record& player, const OrderKind& kind, Id id, int gold) {
    Record& order = Orders::ofPlayer(world, whole(player, "id"), kind, id);
    spendGold(world, player, gold);
    Orders(world, whole(order, "town_id"), kind, kind.lane ? text(order, kind.lane) : "").halve(order);
}

Seconds advisorEnd(const Record& player, std::string_view advisor) {
    const json::value* advisors = player.if_contains("advisors");
    const json::value* hired =
        advisors && advisors->is_object() ? advisors->get_object().if_contains(advisor) : nullptr;
    return hired && hired->is_object() ? whole(hired->get_object(), "ends_at") : 0;
}

double servedSince(const World& world, const Record& player, std::string_view advisor, Seconds since) {
    return double(
        std::clamp<Seconds>(advisorEnd(player, advisor) - since, 0, std::max<Seconds>(0, world.now() - since)));
}

bool hasAdvisor(const World& world, const Record& player, std::string_view advisor) {
    return advisorEnd(player, advisor) > world.now();
}

Record drillOf(World& world, Id player, const Record& troops, std::string_view templePower) {
    constexpr double drill = 0.2;
    const Record* const owner = world.find("players", player);
    Record more;
    for (const auto& [id, count] : troops) {
        const UnitRule* const unit = unitRule(id);
        if (!owner || !unit || unit->kind == UnitKind::Militia) continue;
        const char* const advisor = unit->favor ? "priest" : unit->kind == UnitKind::Naval ? "captain" : "commander";
        const double share =
            (hasAdvisor(world, *owner, advisor) ? drill : 0) + templePercent(world, player, templePower, id) / 100;
        if (share > 0) more[id] = share * number(troops, id);
    }
    for (const Record* hero : heroesOf(world, player))
        if (const std::string type = text(*hero, "type"); troops.contains(type))
            more[type] = strengthPerLevel * double(whole(*hero, "level", 1));
    return more;
}

}  // namespace korvadia::practice
