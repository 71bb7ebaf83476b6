// Alliances compete for the towns that count, the valid cities: those of the table "domination_markers" (Map.h). A file
// may have:
//     settings   "domination_goal" in per cent;  "winning_alliance_id" when the contest is over
//     a table    "last_stands": {"started_at", "finished_at"} by the alliance's id; both are 0 after a failure

#include <algorithm>
#include <cmath>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/features/activities/Notices.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/war/Conquest.h"

namespace korvadia::practice {
namespace {

constexpr Id markedIslands = 10;
// firstDay is counted from the world's start. usualGoal holds for worlds whose settings name no
// goal.
constexpr int firstDay = 120, usualGoal = 40;
// The planning runs from reaching the goal to the start of the last stand, the other time from
// there to its finish. The feature's fixed data repeat both in days, so change them together.
constexpr Seconds planningTime = 3 * day, lastStandTime = 7 * day;

Id winnerOf(World& world) { return whole(world.settings(), "winning_alliance_id"); }
double goalOf(World& world) { return number(world.settings(), "domination_goal", usualGoal); }

// Takes the towns that stand on islands 1 to 10 at this moment. Once there are markers nothing is
// added, so towns founded there later don't count.
void markCities(World& world) {
    if (!world.table("domination_markers").empty()) return;
    for (Id island = 1; island <= markedIslands; ++island)
        for (const Id town : world.townsOn(island)) world.add("domination_markers", {{"town_id", town}});
}

// Calculates how much each alliance rules. The result stays until the next calculation.
void reckon(World& world, Record& contest) {
    // A copy, so that each alliance gets a row, even one without towns. The loop turns the copied
    // rows into counters and leaves the alliances themselves as they are.
    Table shares = world.table("alliances");
    for (auto& [id, share] : shares) share = {{"id", id}, {"owned_cities", 0}};
    std::int64_t total = 0, owned = 0;
    for (const auto& [id, marker] : world.table("domination_markers")) {
        const Record* town = world.find("towns", whole(marker, "town_id"));
        const Record* owner = town ? world.find("players", whole(*town, "player_id")) : nullptr;
        const auto share = shares.find(owner ? whole(*owner, "alliance_id") : 0);
        // A marked town that is gone drops out of the total. One without an owner, or whose owner
        // has no alliance, raises the total but nobody's share.
        total += town != nullptr;
        if (share == shares.end()) continue;
        ++owned;
        share->second["owned_cities"] = whole(share->second, "owned_cities") + 1;
    }
    // Replaces the ranking of the last calculation. This reference must not be used after the new
    // keys are set below, as adding a key to a Boost.JSON object can move its values.
    json::array& ranking = contest["ranking"].emplace_array();
    for (auto& [id, share] : shares) {
        // Rounds to two decimals: 1 town of 3 gives 3333.33, then 3333, then 33.33 per cent. The
        // goal is later compared with this rounded value. Without any towns the divisor is 1, so
        // everybody has 0.
        share["domination_percentage"] =
            std::round(1e4 * double(whole(share, "owned_cities")) / double(std::max<std::int64_t>(1, total))) / 100;
        ranking.emplace_back(std::move(share));
    }
    // The position in this order is the rank. Alliances with equally many towns keep the order of
    // the table.
    std::ranges::stable_sort(ranking, std::greater(),
                             [](const json::value& share) { return whole(share.get_object(), "owned_cities"); });
    contest["has_begun"] = true;
    contest["owned_cities"] = owned;
    contest["total_cities"] = total;
}

Record lastStandRecord(const Record& stand) {
    return {{"id", whole(stand, "id")},
            {"last_stand_started_at_timestamp", whole(stand, "started_at")},
            {"last_stand_finished_at_timestamp", whole(stand, "finished_at")}};
}

// True while a last stand is being planned and also while it runs. A failed one keeps its row with
// a start of 0, so finding a row isn't enough.
bool isPlanned(World& world, Id alliance) {
    const Record* stand = world.find("last_stands", alliance);
    return stand && whole(*stand, "started_at") > 0;
}

bool hasBegun(World& world, Id alliance) {
    const Record* stand = world.find("last_stands", alliance);
    return stand && flag(*stand, "has_begun");
}

// A start of 0 marks a failure and makes both times 0. Otherwise the finish follows from the
// start: day 123 gives day 130. The row has no "has_begun"; beginLastStand sets that.
void setLastStand(World& world, Id alliance, Seconds start) {
    Record& stand = world.add(
        "last_stands", {{"id", alliance}, {"started_at", start}, {"finished_at", start ? start + lastStandTime : 0}});
    for (const Id member : membersOf(world, alliance))
        if (world.get("players", member).contains("logged_in_at"))
            world.changed(member, "AllianceStatusDomination", alliance, lastStandRecord(stand));
}

void tellTurn(World& world, const char* turn, const Record& share) {
    const Record* alliance = world.find("alliances", whole(share, "id"));
    tellEverybody(world, turn,
                  {{"alliance_id", whole(share, "id")},
                   {"alliance_name", alliance ? text(*alliance, "name") : ""},
                   {"final_domination_value", number(share, "domination_percentage")}});
}

// An alliance founded after the last calculation isn't in the ranking yet. It gets a row with just
// its id, so that callers need no special case.
Record shareOf(Record& contest, Id alliance) {
    for (const json::value& share : list(contest, "ranking"))
        if (whole(share.get_object(), "id") == alliance) return share.get_object();
    return {{"id", alliance}};
}

// Plans a last stand for each alliance that has reached the goal, and ends that of each alliance that has fallen below
// it.
void judge(World& world, Record& contest) {
    // Alliances that no longer exist have no row in the ranking, so the loop below would never end
    // their last stands.
    std::erase_if(world.table("last_stands"), [&](const auto& stand) { return !world.find("alliances", stand.first); });
    for (const json::value& row : list(contest, "ranking")) {
        const Record& share = row.get_object();
        const Id alliance = whole(share, "id");
        const bool isAtGoal = number(share, "domination_percentage") >= goalOf(world);
        // Acts only on a change. At a goal of 40, an alliance with 41 per cent gets a plan once,
        // and the next daily calculation doesn't move its start. With 39 per cent and no plan
        // there is nothing to end.
        if (isAtGoal == isPlanned(world, alliance)) continue;
        // Read before setLastStand writes the row anew. An alliance that falls below the goal
        // during the planning loses its plan, but only a last stand that had begun is announced as
        // failed.
        const bool isLost = !isAtGoal && hasBegun(world, alliance);
        setLastStand(world, alliance, isAtGoal ? world.now() + planningTime : 0);
        if (isAtGoal) tellTurn(world, "domination_value_reached", share);
        if (isLost) tellTurn(world, "domination_last_stand_failed", share);
    }
}

void calculate(World& world, Record& contest) {
    reckon(world, contest);
    judge(world, contest);
}

// Creates the contest at the first call. If its time had come before that, its beginning is never reported as news.
Record& contestOf(World& world) {
    if (Record* contest = world.find("domination", 1)) return *contest;
    markCities(world);
    const Seconds start = whole(world.settings(), "started_at") + firstDay * day, since = world.now() - start;
    // Before the first day the calculation waits for it. Later it keeps to whole days from the
    // start: 2.5 days after it, since % day is half a day, so the next one comes in half a day, at
    // day 3.
    Record& contest =
        world.add("domination", {{"id", 1}, {"next_at", since < 0 ? start : world.now() + day - since % day}});
    if (since >= 0) reckon(world, contest);
    // With a winner the ranking is still made, but no new last stands are planned.
    if (since >= 0 && !winnerOf(world)) judge(world, contest);
    return contest;
}

void calculateDaily(World& world, Id id) {
    Record& contest = world.get("domination", id);
    // Moves on from the due time, not from now, so a late call doesn't shift the hour. It comes
    // before the check for a winner, as the row would otherwise stay due.
    contest["next_at"] = whole(contest, "next_at") + day;
    if (winnerOf(world)) return;
    // Has to come before calculate, which sets "has_begun"; that way the news goes out once.
    if (!flag(contest, "has_begun")) tellEverybody(world, "domination_era_started");
    calculate(world, contest);
}

// The row must exist. The flag makes nextTurnOf go from the start to the finish, so the next turn
// ends the last stand.
void beginLastStand(World& world, Id alliance) {
    world.get("last_stands", alliance)["has_begun"] = true;
    tellTurn(world, "domination_last_stand_started", shareOf(contestOf(world), alliance));
}

void endLastStand(World& world, Id alliance) {
    Record& contest = contestOf(world);
    // The daily result may be hours old, so the towns are counted again at the last moment. If the
    // alliance is below the goal now, judge has already ended its last stand and told everybody.
    calculate(world, contest);
    if (!isPlanned(world, alliance)) return;
    // Must be set before endWorld, which reads the winner from the settings. It also stops the
    // daily calculations.
    world.settings()["winning_alliance_id"] = alliance;
    // Other alliances may be in a last stand too, as two can hold 40 per cent each. Without their
    // rows they can't win after this.
    world.table("last_stands").clear();
    makePeace(world);
    tellTurn(world, "domination_world_won", shareOf(contest, alliance));
    // Final ranks go by towns, so the winner need not be first: with 45 and 41 per cent, the
    // second may finish its last stand earlier. Alliances without a marked town get no rank.
    std::vector<Id> ranks;
    for (const json::value& share : list(contest, "ranking"))
        if (whole(share.get_object(), "owned_cities")) ranks.push_back(whole(share.get_object(), "id"));
    endWorld(world, ranks);
}

void turnLastStand(World& world, Id alliance) {
    hasBegun(world, alliance) ? endLastStand(world, alliance) : beginLastStand(world, alliance);
}

Seconds nextTurnOf(const Record& stand) {
    // A failed last stand has a start of 0, which would otherwise count as long past and be due at
    // once.
    if (!whole(stand, "started_at")) return Due::never;
    return whole(stand, flag(stand, "has_begun") ? "finished_at" : "started_at");
}

World& dominationWorld(const Visit& visit) {
    if (endGameOf(visit.world) != "domination") throw Refusal("Nobody can dominate this world.");
    return visit.world;
}

json::value readStatus(const Visit& visit) {
    World& world = dominationWorld(visit);
    Record& contest = contestOf(world);
    // The winner is checked first, because "has_begun" stays set after the victory.
    const char* era = winnerOf(world)              ? "post_domination"
                      : flag(contest, "has_begun") ? "domination"
                                                   : "pre_domination";
    json::array ranking;
    for (const json::value& row : list(contest, "ranking")) {
        // A copy: rank, name and last stand are added for the answer and don't get into the stored
        // ranking.
        Record share = row.get_object();
        const Record* alliance = world.find("alliances", whole(share, "id"));
        share["rank"] = ranking.size() + 1;
        share["alliance_name"] = alliance ? text(*alliance, "name") : "";
        share["is_in_last_stand"] = hasBegun(world, whole(share, "id"));
        ranking.emplace_back(std::move(share));
    }
    return {{"status",
             {{"era", era},
              {"current_goal", goalOf(world)},
              {"next_calculation_timestamp", whole(contest, "next_at")},
              {"winning_alliance_id", winnerOf(world)},
              {"shutdown_timestamp", whole(world.settings(), "shutdown_at")}}},
            {"world_statistics",
             {{"owned_cities", whole(contest, "owned_cities")}, {"total_cities", whole(contest, "total_cities")}}},
            {"alliance_ranking", std::move(ranking)}};
}

json::array lastStandsFor(const Visit& visit) {
    const Id alliance = whole(visit.player, "alliance_id");
    const Record* stand = visit.world.find("last_stands", alliance);
    if (!alliance) return {};
    // An alliance without a last stand still gets a record, with both times 0. Only players
    // without an alliance get an empty list.
    return {lastStandRecord(stand ? *stand : Record{{"id", alliance}})};
}

json::value readLastStands(const Visit& visit) {
    contestOf(dominationWorld(visit));
    return lastStandsFor(visit);
}

json::value startLastStand(const Visit& visit) {
    World& world = dominationWorld(visit);
    const Id alliance = whole(visit.player, "alliance_id");
    if (!isLeading(visit.player) || !alliance) throw Refusal("Only founders and leaders may do this.");
    // The first call may calculate and plan, so it has to come before the check of the plan.
    contestOf(world);
    if (!isPlanned(world, alliance)) throw Refusal("Your alliance has not reached the goal.");
    if (hasBegun(world, alliance)) throw Refusal("Your last stand has already begun.");
    // Cuts the planning short, and the finish moves along: planned for day 124 but started on day
    // 122, the last stand ends on day 129 instead of 131.
    setLastStand(world, alliance, world.now());
    beginLastStand(world, alliance);
    return nullptr;
}

void dominationData(const Visit& visit, Record& data) {
    if (endGameOf(visit.world) != "domination") return;
    contestOf(visit.world);
    data["AllianceStatusDomination"] = lastStandsFor(visit);
}

const Call<Visit> dominationCalls[] = {
    {"ApiDominationStatus.read", "",
     "status(era:text, current_goal:number, next_calculation_timestamp:number, winning_alliance_id:int, "
     "shutdown_timestamp:number), world_statistics(owned_cities:number, total_cities:number), "
     "alliance_ranking[](id:int, rank:int, alliance_name:text, owned_cities:int, domination_percentage:number, "
     "is_in_last_stand:bool)",
     readStatus},
    {"ApiAllianceStatusDominations.read", "",
     "[](id:int, last_stand_started_at_timestamp:number, last_stand_finished_at_timestamp:number)", readLastStands},
    {"ApiAllianceStatusDominations.startLastStandMode", "", "", startLastStand},
};

// Each turn has to move its row's time on, or the row would stay due: calculateDaily adds a day,
// beginLastStand switches to the finish, and endLastStand either clears the table or leaves a row
// that is never due.
const Due dominationDues[] = {
    {"domination", [](const Record& contest) { return whole(contest, "next_at"); }, calculateDaily},
    {"last_stands", nextTurnOf, turnLastStand},
};

}  // namespace

extern const Feature dominationFeature{
    .calls = dominationCalls, .dues = dominationDues, .initialData = dominationData, .fixedData = R"json({
"AllianceStatusDomination": [],
"last_stand_duration_days": 7,
"last_stand_planning_days": 3
})json"};

}  // namespace korvadia::practice
