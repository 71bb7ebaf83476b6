/*
 * Measures how far a player has come with the deeds that quests ask for. The table deedRules joins
 * each deed to a counting function and to what the world must offer for it; countOf() runs the
 * function and isPossible() checks the conditions. Some functions read the present state of towns,
 * heroes or villages, so their result can fall again. Others go through reports and keep a running
 * count in the player's record, so asking for them also writes.
 */
#include "practice/features/quests/Deeds.h"

#include <algorithm>
#include <set>

#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/villages/Villages.h"
#include "practice/features/war/Troops.h"

namespace korvadia::practice {
namespace {

using Of = std::string_view;
using Counting = std::int64_t (*)(const Visit& visit, Of of);

std::vector<Record*> ownTowns(const Visit& visit) {
    std::vector<Record*> towns;
    for (const Id town : visit.world.townsOf(visit.playerId())) towns.push_back(visit.world.find("towns", town));
    return towns;
}

// The best single town counts, not the sum: levels 5 and 8 give 8. A player without towns gets 0.
// Yes-or-no questions become 1 or 0 this way.
template <class Worth>
std::int64_t mostInATown(const Visit& visit, const Worth& worth) {
    std::int64_t most = 0;
    for (const Record* town : ownTowns(visit)) most = std::max<std::int64_t>(most, worth(*town));
    return most;
}

template <class Fits>
std::int64_t ownRows(const Visit& visit, std::string_view table, const Fits& fits) {
    return std::ranges::count_if(visit.world.table(table), [&](const auto& row) {
        return whole(row.second, "player_id") == visit.playerId() && fits(row.second);
    });
}

std::int64_t highest(const Visit& visit, Of building) {
    return mostInATown(visit, [&](const Record& town) { return levelOf(town, building); });
}

// Counts buildings outside the ordinary town spots that have at least level 1. Because of
// mostInATown(), two towns with one such building each give 1, not 2.
std::int64_t wonders(const Visit& visit, Of) {
    return mostInATown(visit, [](const Record& town) {
        return std::ranges::count_if(buildingRules(), [&](const BuildingRule& building) {
            return building.spot != Spot::Town && levelOf(town, building.id) > 0;
        });
    });
}

std::int64_t learnt(const Visit& visit, Of research) {
    // The town is taken by value, because part() is given a record that may be changed; the real
    // town stays untouched.
    return mostInATown(visit, [&](Record town) { return flag(part(town, "researches"), research); });
}

// Looks at the first town only, and gives 0 if there is none.
std::int64_t renamed(const Visit& visit, Of) {
    const std::vector<Record*> towns = ownTowns(visit);
    const std::string name = towns.empty() ? "" : text(*towns.front(), "name");
    // Cuts off digits and spaces at the end: "New City 12" becomes "New City" and so isn't
    // renamed, while "Harbor 2" becomes "Harbor" and is. Of a name made of digits alone nothing
    // remains, which counts as renamed.
    const std::string unnumbered = name.substr(0, name.find_last_not_of(" 0123456789") + 1);
    return !name.empty() && unnumbered != "New City" && unnumbered != "Neue Stadt";
}

std::int64_t withGod(const Visit& visit, Of) {
    return mostInATown(visit, [](const Record& town) { return !text(town, "god").empty(); });
}

std::int64_t hidden(const Visit& visit, Of) {
    return mostInATown(visit, [](const Record& town) { return whole(town, "hidden_iron"); });
}

// The number of the player's successful deeds that were reported. Each report counts once, and for good: the player may
// delete it. `doer` is the key of the player who has acted.
template <class Fits>
std::int64_t reported(const Visit& visit, const std::string& deed, std::string_view type, const char* doer,
                      const Fits& fits) {
    const auto isDone = [&](const Record& report) {
        // The table holds the reports of all players, so the owner is checked as well as the one
        // who acted: a player also has reports of what others did to him.
        if (whole(report, "player_id") != visit.playerId() || text(report, "type") != type) return false;
        const json::value* raw = report.if_contains("raw_report");
        return raw && text(report, "fight_result_dot") != "red" && whole(raw->as_object(), doer) == visit.playerId() &&
               fits(raw->as_object());
    };
    // Each deed needs a key of its own here. Two filters under one key would share the count, and
    // the second would skip the reports that the first has passed. A changed filter doesn't
    // recount older reports.
    Record& known = part(part(visit.player, "reported_deeds"), deed);
    std::int64_t count = whole(known, "count");
    const Table& reports = visit.world.table("reports");
    // Starts behind the last report seen: with "last_report" 40 the first one checked has an id
    // above 40. This needs new reports to get higher ids than old ones.
    for (auto next = reports.upper_bound(whole(known, "last_report")); next != reports.end(); ++next)
        count += isDone(next->second);
    // Notes the highest id of the whole table, whoever owns that report, so that reports of others
    // aren't gone through again either.
    known = {{"count", count}, {"last_report", reports.empty() ? 0 : reports.rbegin()->first}};
    return count;
}

constexpr auto any = [](const Record&) { return true; };

std::int64_t casts(const Visit& visit, Of) { return whole(visit.player, "spells_cast"); }
std::int64_t spied(const Visit& visit, Of) { return reported(visit, "spied", "espionage", "attacker_id", any); }
std::int64_t conquered(const Visit& visit, Of) {
    return reported(visit, "conquered", "conquered_town", "attacker_id", any);
}

// The report type alone isn't enough; the raw report must say that the city was really founded.
std::int64_t founded(const Visit& visit, Of) {
    return reported(visit, "founded", "colonization", "attacker_id",
                    [](const Record& raw) { return text(raw, "type") == "founded"; });
}

// Units are summed over all towns, unlike levels. Ships that were used up still count: one founded
// city, one conquered city and two ships at hand give 4.
std::int64_t unitsOf(const Visit& visit, Of unit) {
    // a colony ship becomes a city
    std::int64_t count = unit == "colonize_ship" ? founded(visit, {}) + conquered(visit, {}) : 0;
    for (const Record* town : ownTowns(visit)) count += whole(troopsOf(visit.world, whole(*town, "id")), unit);
    return count;
}

// `where` is "camp", "oversea" or something else, which means a city anywhere. It is part of the
// key, so "won camp" and "won oversea" are counted apart.
std::int64_t victories(const Visit& visit, Of where) {
    const auto islandOf = [&](const Record& raw, const char* town) {
        const Record* found = visit.world.find("towns", whole(raw, town));
        // 0 stands for a town that isn't found.
        return found ? whole(*found, "island_id") : 0;
    };
    return reported(visit, "won " + std::string(where), "fight", "attacker_id", [&](const Record& raw) {
        // Asked first, so that a camp is judged by its flag alone and needs no defending town.
        if (where == "camp") return flag(raw, "defender_town_is_attack_spot");
        if (!whole(raw, "defender_town_id")) return false;  // no city, but for instance an island quest
        return where != "oversea" || islandOf(raw, "defender_town_id") != islandOf(raw, "attacker_town_id");
    });
}

// Any booty other than none is enough. The raw report is copied, since part() gets a record that
// may be changed.
std::int64_t looted(const Visit& visit, Of) {
    return reported(visit, "looted", "fight", "attacker_id",
                    [](Record raw) { return costIn(part(raw, "booty")) != Cost(); });
}

// `end` is the start of a key: "origin_town" leads to "origin_town_type".
bool isVillage(const Record& trade, const std::string& end) { return text(trade, end + "_type") == "game_farm_town"; }

// Tells `fits` whether the trade starts from and whether it goes to a town of the player. Only
// rows still in the table are counted, so the number falls when a trade is removed.
template <class Fits>
std::int64_t trades(const Visit& visit, const Fits& fits) {
    const auto owner = [&](const Record& trade, const char* end) { return ownerOf(visit.world, whole(trade, end)); };
    return std::ranges::count_if(visit.world.table("trades"), [&](const auto& row) {
        return fits(row.second, owner(row.second, "origin_town_id") == visit.playerId(),
                    owner(row.second, "destination_town_id") == visit.playerId());
    });
}

// Trades between the player's own towns don't count. A destination without a type is taken for a
// town.
std::int64_t withPlayers(const Visit& visit, Of) {
    return trades(visit, [](const Record& trade, bool isFromHim, bool isToHim) {
        return isFromHim && !isToHim && text(trade, "destination_town_type", "game_town") == "game_town";
    });
}

// Both directions count: goods sent to a village and goods coming from one.
std::int64_t withVillages(const Visit& visit, Of) {
    return trades(visit, [](const Record& trade, bool isFromHim, bool isToHim) {
        return (isFromHim && isVillage(trade, "destination_town")) || (isToHim && isVillage(trade, "origin_town"));
    });
}

std::int64_t withMerchant(const Visit& visit, Of) { return whole(visit.player, "bought_from_merchant"); }

std::int64_t celebrated(const Visit& visit, Of type) {
    return std::ranges::count_if(visit.world.table("celebrations"), [&](const auto& row) {
        return text(row.second, "celebration_type") == type &&
               ownerOf(visit.world, whole(row.second, "town_id")) == visit.playerId();
    });
}

template <class Fits>
std::int64_t villages(const Visit& visit, const Fits& fits) {
    return std::ranges::count_if(relationsOf(visit.world, visit.playerId()),
                                 [&](const auto& village) { return fits(village.second); });
}

// Level 1 makes a village the player's own, and from level 2 on it is grown.
std::int64_t ownVillages(const Visit& visit, Of) {
    return villages(visit, [](const Record& village) { return whole(village, "level") > 0; });
}
std::int64_t grownVillages(const Visit& visit, Of) {
    return villages(visit, [](const Record& village) { return whole(village, "level") > 1; });
}
std::int64_t collected(const Visit& visit, Of) {
    return villages(visit, [](const Record& village) { return whole(village, "lootable_at") > 0; });
}

// While a "reward" is still in the camp's record, the last level isn't counted: level 3 gives 2
// with a reward and 3 without.
std::int64_t prizes(const Visit& visit, Of) {
    Record& camp = part(visit.player, "camp");
    return whole(camp, "level") - (camp.contains("reward") ? 1 : 0);
}

std::int64_t islandQuests(const Visit& visit, Of) {
    return std::int64_t(list(visit.player, "closed_island_quests").size());
}

std::int64_t allied(const Visit& visit, Of) { return whole(visit.player, "alliance_id") != 0; }
// Gives what advisorEnd() returns, a time and not a number of deeds, so the goal it is compared
// with must be a time too.
std::int64_t servesUntil(const Visit& visit, Of advisor) { return advisorEnd(visit.player, advisor); }

std::int64_t heroes(const Visit& visit, Of) {
    return ownRows(visit, "heroes", [](const Record& hero) { return whole(hero, "home_town_id") != 0; });
}
std::int64_t grownHeroes(const Visit& visit, Of) {
    return ownRows(visit, "heroes", [](const Record& hero) { return whole(hero, "level") > 1; });
}

// Throws if the player has no account.
const Record& accountOf(const Visit& visit) { return visit.realm.accounts().at(visit.playerId()); }
// Player 1001 counts as unnamed as long as his name ends in " 1001", whatever stands before it.
std::int64_t named(const Visit& visit, Of) {
    // a guest's first name, such as "Guest 1001"
    return !text(accountOf(visit), "name").ends_with(" " + std::to_string(visit.playerId()));
}
std::int64_t registered(const Visit& visit, Of) { return !flag(accountOf(visit), "guest"); }

enum class Where { Everywhere, BattlePoints, Classic, Heroes };

// Deeds may share a function and differ in their conditions: Victory and CampVictory both use
// victories(), but only the latter depends on a call and the kind of world.
constexpr struct DeedRule {
    Deed deed;
    Counting count;
    const char* call = nullptr;  // the deed is only possible if the world answers this call; null: always
    Where where = Where::Everywhere;
} deedRules[] = {
    {Deed::Level, highest},
    {Deed::NextLevel, highest},
    {Deed::Wonder, wonders},
    {Deed::Research, learnt},
    {Deed::Rename, renamed},
    {Deed::God, withGod},
    {Deed::Cast, casts},
    {Deed::Silver, hidden},
    {Deed::Units, unitsOf},
    {Deed::Victory, victories},
    {Deed::Booty, looted},
    {Deed::Spying, spied},
    {Deed::Trade, withPlayers},
    {Deed::Celebration, celebrated},
    {Deed::Founding, founded},
    {Deed::Conquest, conquered},
    {Deed::Alliance, allied, "ApiAlliance.createAlliance"},
    {Deed::Hero, heroes, "ApiMobileHeroes.buyHero", Where::Heroes},
    {Deed::HeroLevel, grownHeroes, "ApiMobileHeroes.levelUpHero", Where::Heroes},
    {Deed::IslandQuest, islandQuests, "ApiIslandQuests.claimReward"},
    {Deed::Advisor, servesUntil, "ApiPremium.extendFeature"},
    {Deed::CampPrize, prizes, "ApiPlayerAttackSpot.attack", Where::BattlePoints},
    {Deed::CampVictory, victories, "ApiPlayerAttackSpot.attack", Where::BattlePoints},
    {Deed::BuiltVillage, ownVillages, "ApiFarmTownPlayerRelation.unlock", Where::BattlePoints},
    {Deed::GrownVillage, grownVillages, "ApiFarmTownPlayerRelation.upgrade", Where::BattlePoints},
    {Deed::Collection, collected, "ApiFarmTownPlayerRelation.claim", Where::BattlePoints},
    {Deed::WonVillage, ownVillages, "ApiFarmTownInfo.sendUnits", Where::Classic},
    {Deed::Demand, collected, "ApiMobileFarmTownInfo.claimLoad", Where::Classic},
    {Deed::VillageTrade, withVillages, "ApiFarmTownInfo.trade"},
    {Deed::MerchantTrade, withMerchant},
    {Deed::Name, named},
    {Deed::Account, registered},
};

// Every deed that is asked for needs a row in deedRules, because the result of the search is used
// without a check for the end.
const DeedRule& ruleOf(Deed deed) { return *std::ranges::find(deedRules, deed, &DeedRule::deed); }

bool isAnswered(std::string_view call) {
    // Collected once, at the first question, and then kept. The set holds views, so the names in
    // the features' tables must stay alive.
    static const std::set<std::string_view> answered = [] {
        std::set<std::string_view> names;
        for (const Feature* feature : features())
            for (const Call<Visit>& known : feature->calls) names.insert(known.name);
        return names;
    }();
    return answered.contains(call);
}

// BattlePoints and Classic exclude each other: every world is exactly one of them. Heroes is
// independent of both.
bool isOfKind(World& world, Where where) {
    switch (where) {
        case Where::BattlePoints:
            return has(world, "battlepoint_villages");
        case Where::Classic:
            return !has(world, "battlepoint_villages");
        case Where::Heroes:
            return has(world, "heroes_enabled");
        default:
            return true;
    }
}

}  // namespace

// `of` goes to the function as it is; what it names, such as a building, a unit or an advisor,
// depends on the deed, and some functions ignore it.
std::int64_t countOf(const Visit& visit, const QuestRule::Task& task) {
    return ruleOf(task.deed).count(visit, task.of);
}

// The list stands apart from deedRules: a new deed isn't fleeting until it is added here.
bool isFleeting(Deed deed) {
    constexpr Deed fleeting[] = {Deed::Silver,       Deed::Victory,     Deed::Booty,    Deed::Spying,
                                 Deed::Trade,        Deed::Celebration, Deed::Founding, Deed::Conquest,
                                 Deed::VillageTrade, Deed::CampVictory};
    return std::ranges::find(fleeting, deed) != std::end(fleeting);
}

// Both conditions must hold: Hero needs a world with "heroes_enabled" and a feature that answers
// "ApiMobileHeroes.buyHero". A deed with neither condition, such as Rename, is possible
// everywhere.
bool isPossible(World& world, Deed deed) {
    const DeedRule& rule = ruleOf(deed);
    return isOfKind(world, rule.where) && (!rule.call || isAnswered(rule.call));
}

}  // namespace korvadia::practice
