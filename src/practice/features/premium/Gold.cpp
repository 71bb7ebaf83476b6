#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {

namespace {

constexpr struct Advisor {
    const char* id;
    const char* name;
    const char* description;
} advisors[] = {
    {"curator", "Administrator", "He keeps the order books of your towns."},
    {"trader", "Merchant", "He gets more out of your land."},
    {"priest", "High Priestess", "The gods listen to her."},
    {"commander", "Commander", "He drills your soldiers."},
    {"captain", "Captain", "He knows every reef."},
};

constexpr struct AdvisorBonus {
    std::string_view type;  // begins with his id
    const char* amount;
    const char* effect;
    const char* description;
} advisorBonuses[] = {
    {"curator_queue", "+5", "Longer queues", "places in your queues"},
    {"curator_overview", "+2", "Overviews", "overviews of your empire"},
    {"trader_resources", "+30%", "Resources", "wood, stone and silver"},
    {"priest_favor", "+50%", "Favor", "favor from all gods"},
    {"priest_myth_units", "+20%", "Mythical units", "stronger mythical units"},
    {"commander_ground_units", "+20%", "Land units", "stronger land units"},
    {"captain_naval_units", "+20%", "Ships", "stronger ships"},
    {"captain_trade_speed", "+30%", "Trade speed", "faster traders"},
    {"captain_attack_planer", "+1", "Attack planner", "planner for your attacks"},
    {"captain_farm_town", "+1", "Village overview", "overview of your villages"},
};

Record advisorKind(const Advisor& advisor) {
    Record bonuses;
    for (const AdvisorBonus& bonus : advisorBonuses)
        if (bonus.type.starts_with(advisor.id))
            bonuses[bonus.type] = {{"type", bonus.type},
                                   {"amt", bonus.amount},
                                   {"desc_popup_short", bonus.effect},
                                   {"desc_popup", bonus.description}};
    return {{"id", advisor.id}, {"name", advisor.name}, {"description", advisor.description},
            {"cost", 100},      {"duration", 14},       {"bonus", bonuses}};
}

Record advisorEnds(const Record& player) {
    Record ends;
    for (const Advisor& advisor : advisors) ends[advisor.id] = advisorEnd(player, advisor.id);
    return ends;
}

void goldData(const Visit& visit, Record& data) {
    Record prices, features;
    for (const InstantPrice& price : instantPrices) prices[std::to_string(price.left)] = price.gold;
    for (const Advisor& advisor : advisors) features[advisor.id] = advisorKind(advisor);
    for (const GoldPrice& price : goldPrices) part(features, "reduction_costs")[price.service] = price.gold;
    data["player_ledger"] = ledgerRecord(visit.player);
    data["player_bought_gold"] = flag(visit.player, "has_bought_gold");
    if (has(visit.world, "instant_buy"))
        data["data_instant_buy"] = {
            {"prices", {{"building", prices}, {"hero", prices}, {"research", prices}, {"unit", prices}}}};
    data["data_premium_features"] = features;
    data["premium"] = advisorEnds(visit.player);
}

}  // namespace

void hireAdvisor(World& world, Record& player, std::string_view advisor, Seconds until) {
    for (const Id town : world.townsOf(whole(player, "id"))) countResources(world, *world.find("towns", town));
    part(part(player, "advisors"), advisor)["ends_at"] = until;
    world.changed(whole(player, "id"), "PremiumFeatures", whole(player, "id"), advisorEnds(player));
}

extern const Feature goldFeature{.initialData = goldData};

}  // namespace korvadia::practice
