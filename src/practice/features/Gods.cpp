#include "practice/rules/Gods.h"

#include "practice/Town.h"
#include "practice/features/Features.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

constexpr int mostFavor = 500;

bool isWorshipped(const Visit& visit, std::string_view god) {
    for (const Id town : visit.world.townsOf(visit.playerId()))
        if (text(*visit.world.find("towns", town), "god") == god) return true;
    return false;
}

// A player's record holds his favor as {"favor": {"zeus": 120}, "favor_counted_at": …}.
Record playerGods(const Visit& visit) {
    Record overview, temples;
    Record& favor = part(visit.player, "favor");
    const double hours = double(visit.world.now() - whole(visit.player, "favor_counted_at", visit.world.now())) / 3600;
    for (const GodRule& god : godRules()) {
        const bool hasTemple = isWorshipped(visit, god.id);
        const double production = hasTemple ? 12 * visit.world.speed() : 0;
        favor[god.id] = std::min<double>(mostFavor, number(favor, god.id) + production * std::max(0.0, hours));
        overview[god.id] = {{"current", favor[god.id]}, {"production", production}};
        temples[god.id] = hasTemple;
    }
    visit.player["favor_counted_at"] = visit.world.now();
    return {{"max_favor", mostFavor},          {"max_fury", 1000},
            {"production_overview", overview}, {"last_updated_timestamp", visit.world.now()},
            {"temples_for_gods", temples},     {"fury", whole(visit.player, "fury")}};
}

void godsData(const Visit& visit, Record& data) {
    Record gods, powers;
    json::array available, order;
    for (const GodRule& god : godRules()) {
        json::array own, units;
        for (const PowerRule& power : powerRules())
            if (power.god && std::string_view(power.god) == god.id) own.emplace_back(power.id);
        for (const UnitRule& unit : unitRules())
            if (unit.god && std::string_view(unit.god) == god.id) units.push_back(Record{{"id", unit.id}});
        gods[god.id] = {
            {"id", god.id}, {"name", god.name}, {"description", god.description}, {"powers", own}, {"units", units}};
        available.emplace_back(god.id);
    }
    for (const PowerRule& power : powerRules()) {
        order.emplace_back(power.id);
        powers[power.id] = {{"id", power.id},
                            {"name", nameOf(power)},
                            {"favor", power.favor},
                            {"fury_percentage_cost", 0},
                            {"negative", power.isHarmful},
                            {"extendible", power.isExtendible},
                            {"is_upgradable", false},
                            {"is_capped", false},
                            {"only_own_towns", !power.god},
                            {"passive", false},
                            {"targets", json::array{"target_town"}},
                            {"god_id", power.god ? json::value(power.god) : json::value()},
                            {"description", nameOf(power) + "."},
                            {"effect_description", nameOf(power) + "."},
                            {"wasteable", std::string_view(power.id).starts_with("instant_resources")}};
    }
    data["data_powers"] = powers;
    data["powers_map"] = order;
    data["data_gods"] = gods;
    data["available_gods"] = available;
    data["player_gods"] = playerGods(visit);
    data["casted_powers"] = recordsOf(visit.world, "casted_powers", visit.playerId());
}

}  // namespace

const Feature godFeature{.initialData = godsData};

}  // namespace korvadia::practice
