/*
 * Lets alliances found wonders on the sites of islands, fill them with goods and raise them stage
 * by stage. All state is in the world's tables: founding writes type and alliance into the row of
 * the site, and SiteState works out the situation from that row whenever it is asked. For each
 * stage, members send goods that arrive later as due gifts, and a leader starts the work once
 * nothing is lacking. The due end of a stage raises the wonder, tells everybody and, after the
 * last stage, looks for a winner. Other features read the result as a ranking and a bonus.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/activities/Notices.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/map/Map.h"
#include "practice/features/market/Trades.h"

namespace korvadia::practice {
namespace {

constexpr int lastStage = 10, wondersToWin = 4, favorGifts = 5, favorOfGift = 400, topAlliances = 50;
constexpr double bonusOfWonder = 10;
constexpr std::int64_t pointsLessEachMonth = 13'000'000;
constexpr Seconds hour = 3600, month = 30 * day;

// Keeps references only, so each answer reflects the row as it is now, even after a caller has
// changed it. It must not outlive the row.
struct SiteState {
    World& world;
    const Record& wonder;

    std::int64_t stage() const { return whole(wonder, "expansion_stage"); }
    bool isFounded() const { return wonder.contains("wonder_type"); }
    bool isGrowing() const { return whole(wonder, "stage_completed_at") > 0; }
    bool isComplete() const { return stage() >= lastStage; }
    // The rest is counted from the end of the last stage. A new wonder has no "grown_at" yet.
    bool isResting() const { return world.now() < whole(wonder, "grown_at") + world.lasting(hour); }

    // What the present stage costs in all, including what has already arrived. The power is
    // rounded before it is multiplied, so at speed 1 the sum is a multiple of 200,000: stage 0
    // gives a factor of 1 and needs 80,000 wood, 80,000 stone and 40,000 iron; stage 1 gives 1.7,
    // rounded to 2, and needs twice as much; stage 2 gives 2.89, rounded to 3.
    Cost needed() const {
        const double all = 200'000 * std::round(std::pow(1.7, double(stage()))) * world.speed();
        return {std::llround(all * 0.4), std::llround(all * 0.4), std::llround(all * 0.2)};
    }
    Cost onTheWay() const {
        Cost sum;
        for (const auto& [id, gift] : world.table("wonder_gifts"))
            if (whole(gift, "wonder_id") == whole(wonder, "id")) {
                const Cost goods = costIn(gift);
                sum = {sum.wood + goods.wood, sum.stone + goods.stone, sum.iron + goods.iron};
            }
        return sum;
    }
    // Goods on their way still count as lacking here; sendToWonder subtracts them itself.
    Cost lacking() const {
        const Cost all = needed(), there = costIn(wonder);
        return {all.wood - there.wood, all.stone - there.stone, all.iron - there.iron};
    }
    // Asks for exactly zero of each good. A surplus would make a value negative and block the
    // stage, which is why sendToWonder accepts no more than is needed.
    bool hasAllGoods() const { return lacking() == Cost(); }
};

Record& siteOn(World& world, Id island) {
    for (auto& [id, wonder] : world.table("wonders"))
        if (islandOfLandmark(world, wonder).id == island) return wonder;
    throw Refusal("There is no place for a wonder on this island.");
}

// The first condition matters: without it, a player without an alliance would match a site without
// one, as both ids are 0.
bool isOwn(const Visit& visit, const Record& wonder) {
    return whole(visit.player, "alliance_id") && whole(visit.player, "alliance_id") == whole(wonder, "alliance_id");
}

// A site that belongs to nobody is open to each alliance until one founds a wonder there.
bool isOpen(const Visit& visit, const Record& site) {
    return isOwn(visit, site) || (whole(visit.player, "alliance_id") && !whole(site, "alliance_id"));
}

Record& openSite(const Visit& visit) {
    Record& site = siteOn(visit.world, whole(visit.params, "island_id"));
    if (!isOpen(visit, site)) throw Refusal("This place does not belong to your alliance.");
    return site;
}

// Founding writes the alliance together with the type, so once a wonder stands here, an open site
// is one of the player's own alliance.
Record& ownWonder(const Visit& visit) {
    Record& wonder = openSite(visit);
    if (!SiteState{visit.world, wonder}.isFounded()) throw Refusal("No wonder has been founded here.");
    return wonder;
}

void checkLeading(const Visit& visit) {
    if (!isLeading(visit.player)) throw Refusal("Only founders and leaders may do this.");
}

// Alliance 0 gives an empty list, so callers can pass the id of a player without an alliance. The
// pointers lead into the table and are good only while the rows stay there.
std::vector<Record*> wondersOf(World& world, Id alliance) {
    std::vector<Record*> wonders;
    for (auto& [id, wonder] : world.table("wonders"))
        if (alliance && whole(wonder, "alliance_id") == alliance && SiteState{world, wonder}.isFounded())
            wonders.push_back(&wonder);
    return wonders;
}

std::int64_t pointsOfTopAlliances(World& world) {
    std::vector<Id> best = alliancesByRank(world);
    // The minimum keeps resize from filling the list up with zero ids when there are fewer than 50
    // alliances.
    best.resize(std::min<std::size_t>(best.size(), topAlliances));
    return std::accumulate(best.begin(), best.end(), std::int64_t(0),
                           [&](std::int64_t sum, Id alliance) { return sum + pointsOfAlliance(world, alliance); });
}

// Goods and times that the row lacks are reported as 0, for example between two stages. The type
// is copied on its own because it is a text.
Record stateOf(World& world, Record& wonder) {
    const Island& island = islandOfLandmark(world, wonder);
    Record state{{"wonder_type", text(wonder, "wonder_type")}, {"island_x", island.column}, {"island_y", island.row}};
    for (const char* key : {"id", "expansion_stage", "created_at", "stage_started_at", "stage_completed_at", "wood",
                            "stone", "iron", "alliance_id"})
        state[key] = whole(wonder, key);
    return state;
}

// Here the parameter "id" is the island, not the wonder. Anyone may look at a site, so it is found
// by siteOn and not by openSite; whether the player may act there is only reported.
json::value siteData(const Visit& visit) {
    World& world = visit.world;
    Record& wonder = siteOn(world, whole(visit.params, "id"));
    const SiteState site{world, wonder};
    const Record* alliance = world.find("alliances", whole(wonder, "alliance_id"));
    const Seconds untilTheAge = std::max<Seconds>(0, announcedAgeOfWonders(world) - world.now());
    // The required points count begun months as whole ones: 45 days before the age make 2 months
    // and 26,000,000 points, and once the age has come it is 0.
    Record data{
        {"max_decrease_build_time_reached", whole(wonder, "favor_gifts") >= favorGifts},
        {"alliance_name", alliance ? text(*alliance, "name") : ""},
        {"alliance_controls_island", isOpen(visit, wonder)},
        {"player_is_alliance_leader", isLeading(visit.player)},
        {"enough_ressources", site.isComplete() || site.hasAllGoods()},
        {"enough_favor", favorOf(world, visit.player, text(visit.town(), "god")) >= favorOfGift},
        {"upgrade_cooldown", site.isResting() ? world.lasting(hour) : 0},
        {"upgrade_cooldown_start", site.isResting() ? whole(wonder, "grown_at") : 0},
        {"sum_ressources_on_the_way", asRecord(site.onTheWay())},
        {"free_trade_capacity", freeTradeCapacity(world, visit.town())},
        {"max_trade_capacity", tradeCapacityOf(visit.town())},
        {"age_of_wonder_started_at", whole(world.settings(), "age_of_wonder_started_at")},
        {"required_points_for_age_of_wonder", (untilTheAge + month - 1) / month * pointsLessEachMonth},
        {"current_points_of_top_alliances", pointsOfTopAlliances(world)},
        {"next_date_for_requirement_recalculation", nextMidnight(world.now())},
    };
    // Both fields are optional in the declaration of the call: a bare site has neither, and a
    // finished wonder has a state but needs nothing more.
    if (site.isFounded()) data["wonder_state"] = stateOf(world, wonder);
    if (site.isFounded() && !site.isComplete()) data["needed_resources"] = asRecord(site.needed());
    return data;
}

// An alliance can have each type only once. The list of buildable wonders and the founding both
// ask here, so that they agree.
bool canBeFounded(const Visit& visit, std::string_view type) {
    const auto isIt = [&](const Record* wonder) { return text(*wonder, "wonder_type") == type; };
    return !nameOfWonder(type).empty() &&
           std::ranges::none_of(wondersOf(visit.world, whole(visit.player, "alliance_id")), isIt);
}

json::value buildableWonders(const Visit& visit) {
    Record types;
    for (const std::string& type : wonderTypes())
        if (canBeFounded(visit, type)) types[type] = true;
    return {{"buildable_wonders", types}};
}

// openSite has already refused players without an alliance, so the id written below is never 0. No
// stage is written, and a missing one counts as 0.
json::value foundWonder(const Visit& visit) {
    World& world = visit.world;
    Record& site = openSite(visit);
    const std::string type = text(visit.params, "wonder_type");
    checkLeading(visit);
    if (!canFoundWonders(world)) throw Refusal("The time of the wonders has not come yet.");
    if (site.contains("wonder_type")) throw Refusal("A wonder stands here already.");
    if (!canBeFounded(visit, type)) throw Refusal("Your alliance cannot build this wonder.");
    site["alliance_id"] = visit.player["alliance_id"];
    site["wonder_type"] = type;
    site["created_at"] = world.now();
    return nullptr;
}

json::value sendToWonder(const Visit& visit) {
    World& world = visit.world;
    const Record& wonder = ownWonder(visit);
    const SiteState site{world, wonder};
    // What is on its way is reserved: if a stage needs 80,000 wood, 50,000 are there and 20,000
    // are coming, only 10,000 more are accepted. While a stage is being built its goods stay in
    // the row, so nothing is lacking and nothing can be sent ahead for the next one.
    const Cost goods = costIn(visit.params), lacking = site.lacking(), coming = site.onTheWay();
    // Negative amounts have to be refused here, since they would pass both upper limits below.
    if (goods == Cost() || std::min({goods.wood, goods.stone, goods.iron}) < 0)
        throw Refusal("You have not chosen any resources.");
    if (site.isComplete() || goods.wood > lacking.wood - coming.wood || goods.stone > lacking.stone - coming.stone ||
        goods.iron > lacking.iron - coming.iron)
        throw Refusal("The wonder does not need that much.");
    if (goods.wood + goods.stone + goods.iron > freeTradeCapacity(world, visit.town()))
        throw Refusal("Your traders cannot carry that much.");
    // Paid before the gift is added: if paying throws, nothing sets out.
    pay(world, visit.town(), goods);
    Record gift = asRecord(goods);
    gift.insert({{"wonder_id", whole(wonder, "id")},
                 {"origin_town_id", whole(visit.town(), "id")},
                 {"arrival_at", world.now() + world.lasting(hour)}});
    world.add("wonder_gifts", std::move(gift));
    tellTown(world, visit.town());
    return nullptr;
}

void deliverGift(World& world, Id id) {
    // Takes the row out of the table first, so that its goods are never counted both as coming and
    // as arrived. If the wonder's row is gone, the goods are lost.
    const Record gift = std::move(world.table("wonder_gifts").extract(id).mapped());
    if (Record* wonder = world.find("wonders", whole(gift, "wonder_id")))
        for (const char* type : {"wood", "stone", "iron"}) (*wonder)[type] = whole(*wonder, type) + whole(gift, type);
    if (Record* town = world.find("towns", whole(gift, "origin_town_id"))) tellTown(world, *town);
}

json::value startStage(const Visit& visit) {
    World& world = visit.world;
    Record& wonder = ownWonder(visit);
    const SiteState site{world, wonder};
    checkLeading(visit);
    // The goods remain in the row until the stage ends, so hasAllGoods alone would allow a second
    // start, which would set the time back.
    if (site.isGrowing() || site.isComplete()) throw Refusal("This wonder cannot grow now.");
    if (!site.hasAllGoods()) throw Refusal("The wonder still lacks resources.");
    if (site.isResting()) throw Refusal("The workers still rest.");
    wonder["stage_started_at"] = world.now();
    // The work takes longer with each stage: one hour for the first and ten for the last, before
    // world.lasting converts them.
    wonder["stage_completed_at"] = world.now() + world.lasting((site.stage() + 1) * hour);
    wonder["favor_gifts"] = 0;
    return nullptr;
}

std::int64_t finishedWonders(World& world, Id alliance) {
    return std::ranges::count_if(wondersOf(world, alliance),
                                 [&](const Record* wonder) { return SiteState{world, *wonder}.isComplete(); });
}

void crown(World& world, const Record& wonder) {
    const Id alliance = whole(wonder, "alliance_id");
    // The winner is entered once and then kept, so a later alliance with four finished wonders
    // changes nothing.
    if (finishedWonders(world, alliance) >= wondersToWin && !whole(world.settings(), "winning_alliance_id") &&
        !isAgeOfWondersOver(world)) {
        world.settings()["winning_alliance_id"] = alliance;
        tellEverybody(world, "world_wonders_winner",
                      {{"subject", "The wonders have a master"},
                       {"text", linkToAlliance(world, alliance) + " has finished four wonders before all others."}});
    }
    // Counts the finished wonders of all alliances by type. The notice is due only if every type
    // is there and the wonder just finished is the sole one of its type, for then it closed the
    // last gap. A second wonder of some type makes the count 2 and stays silent.
    std::map<std::string, int> finished;
    for (const auto& [id, other] : world.table("wonders"))
        if (SiteState{world, other}.isComplete()) ++finished[text(other, "wonder_type")];
    if (finished.size() == wonderTypes().size() && finished[text(wonder, "wonder_type")] == 1)
        tellEverybody(world, "world_wonders_all_built",
                      {{"subject", "All wonders are built"}, {"text", "The seven wonders of the world stand."}});
}

// Runs when "stage_completed_at" is reached. The yields are told before and after the change of
// the stage, because the last stage raises wonderPercent from 0 to its full value; the new stage
// has to be written between the two calls.
void completeStage(World& world, Id id) {
    Record& wonder = world.get("wonders", id);
    const Id alliance = whole(wonder, "alliance_id");
    tellYieldsOf(world, alliance);
    const std::int64_t stage = whole(wonder, "expansion_stage") + 1;
    wonder["expansion_stage"] = stage;
    // Takes the planned end rather than the present time, so the rest doesn't grow if this runs
    // late. It must be read before the next line erases it.
    wonder["grown_at"] = whole(wonder, "stage_completed_at");
    // Without "stage_completed_at" the wonder is no longer due and no longer growing, and without
    // the goods the next stage starts from nothing.
    for (const char* key : {"stage_started_at", "stage_completed_at", "wood", "stone", "iron"}) wonder.erase(key);

    tellYieldsOf(world, alliance);

    const bool isFinished = stage >= lastStage;
    const std::string type = text(wonder, "wonder_type"), builder = linkToAlliance(world, alliance);
    const std::string growth = "The wonder of " + builder + " has reached level " + std::to_string(stage) + ".";
    tellEverybody(world, isFinished ? "world_wonder_completed" : "world_wonder_upgraded",
                  {{"subject", isFinished ? "A wonder is finished" : "A wonder grows"},
                   {"title", nameOfWonder(type)},
                   {"notification_sub_type", type},
                   {"text", isFinished ? builder + " has finished a wonder of the world." : growth}});
    // Comes last because crown counts finished wonders from the table and must find the new stage
    // there.
    if (isFinished) crown(world, wonder);
}

// Any member of the alliance may do this, not only a leader. Both checks come before the favor is
// spent, so a refused gift costs nothing.
json::value hastenStage(const Visit& visit) {
    World& world = visit.world;
    Record& wonder = ownWonder(visit);
    if (!SiteState{world, wonder}.isGrowing()) throw Refusal("Nobody works on this wonder now.");
    if (whole(wonder, "favor_gifts") >= favorGifts) throw Refusal("The gods have done enough for this stage.");
    spendFavor(world, visit.player, text(visit.town(), "god"), favorOfGift);
    const Seconds end = whole(wonder, "stage_completed_at");
    // Takes a tenth off the time that is left, not off the whole stage, so each gift saves less
    // than the one before. With 36,000 seconds left, gifts in a row leave 32,400, then 29,160, and
    // after the fifth 21,258.
    wonder["stage_completed_at"] = end - (end - world.now()) / 10;
    wonder["favor_gifts"] = whole(wonder, "favor_gifts") + 1;
    return nullptr;
}

json::value wondersOfAlliance(const Visit& visit) {
    World& world = visit.world;
    json::array rows;
    for (Record* wonder : wondersOf(world, whole(visit.params, "alliance_id"))) {
        const Cost coming = SiteState{world, *wonder}.onTheWay();
        Record row{{"wonder_type", text(*wonder, "wonder_type")},
                   {"island_id", islandOfLandmark(world, *wonder).id},
                   {"resources_on_the_way", coming.wood + coming.stone + coming.iron}};
        for (const char* key : {"expansion_stage", "stage_started_at", "stage_completed_at", "wood", "stone", "iron"})
            row[key] = whole(*wonder, key);
        rows.push_back(std::move(row));
    }
    return rows;
}

const Call<Visit> wonderCalls[] = {
    {"ApiWonders.getData",
     "id:int",
     "wonder_state?(id:int, wonder_type:text, expansion_stage:int, created_at:number, stage_started_at:number, "
     "stage_completed_at:number, wood:number, stone:number, iron:number, island_x:int, island_y:int, "
     "alliance_id:int), max_decrease_build_time_reached:bool, alliance_name:text, alliance_controls_island:bool, "
     "player_is_alliance_leader:bool, enough_ressources:bool, enough_favor:bool, upgrade_cooldown:int, "
     "upgrade_cooldown_start:int, sum_ressources_on_the_way{}:int, needed_resources?(wood:number, stone:number, "
     "iron:number), free_trade_capacity:int, max_trade_capacity:int, age_of_wonder_started_at:int, "
     "required_points_for_age_of_wonder:int, current_points_of_top_alliances:int, "
     "next_date_for_requirement_recalculation:int",
     siteData,
     {.version = 3}},
    {"ApiWonders.getBuildableWonders", "alliance_id:int", "buildable_wonders{}:any", buildableWonders},
    {"ApiWonders.buildWonderOnIsland", "wonder_type:text, island_id:int", "", foundWonder},
    {"ApiWonders.sendResources", "island_id:int, wood:int, stone:int, iron:int", "", sendToWonder},
    {"ApiWonders.startNextBuildingPhase", "island_id:int", "", startStage},
    {"ApiWonders.decreaseBuildTimeWithFavor", "island_id:int", "", hastenStage},
    {"ApiWonders.getWondersAndRunningResourcesForAlliance", "alliance_id:int",
     "[](wonder_type:text, island_id:int, expansion_stage:int, stage_started_at:number, stage_completed_at:number, "
     "wood:number, stone:number, iron:number, resources_on_the_way:int)",
     wondersOfAlliance},
};

// Each handler removes what made its row due: completeStage erases the time, and deliverGift takes
// out the whole row. A wonder on which nobody works has no time and is never due.
const Due wonderDues[] = {
    {"wonders", [](const Record& wonder) { return whole(wonder, "stage_completed_at", Due::never); }, completeStage},
    {"wonder_gifts", [](const Record& gift) { return whole(gift, "arrival_at"); }, deliverGift},
};

}  // namespace

std::vector<Id> alliancesByWonders(World& world) {
    std::map<Id, std::int64_t> stages;
    for (const auto& [id, wonder] : world.table("wonders"))
        if (whole(wonder, "alliance_id")) stages[whole(wonder, "alliance_id")] += SiteState{world, wonder}.stage();
    std::erase_if(stages, [](const auto& entry) { return entry.second == 0; });
    // Written after the zero sums are erased, so the winner stays in the list even without any
    // stages. If there is no winner yet, this makes an entry for id 0, which the next line
    // removes.
    stages[whole(world.settings(), "winning_alliance_id")] = INT64_MAX;
    stages.erase(0);
    std::vector<Id> alliances;
    for (const auto& [alliance, sum] : stages) alliances.push_back(alliance);
    // Equal sums keep the ascending order of ids from the map. If alliances 3, 5 and 8 have 12, 20
    // and 12 stages, the order is 5, 3, 8; if 8 is the winner, it is 8, 5, 3.
    std::ranges::stable_sort(alliances, std::greater(), [&](Id alliance) { return stages[alliance]; });
    return alliances;
}

// Only a finished wonder counts; the stages before give nothing. An unknown player is treated like
// one without an alliance.
double wonderPercent(World& world, Id player, std::string_view type) {
    const Record* const member = world.find("players", player);
    for (const Record* wonder : wondersOf(world, member ? whole(*member, "alliance_id") : 0))
        if (text(*wonder, "wonder_type") == type && SiteState{world, *wonder}.isComplete()) return bonusOfWonder;
    return 0;
}

void abandonWonder(World& world, Id id) {
    Record& site = world.get("wonders", id);
    // The island is read from the old row before the new one replaces it. Type, alliance, stage
    // and goods all vanish, so the site is open to each alliance again.
    site = {{"id", id}, {"island_id", islandOfLandmark(world, site).id}};
    // Gifts still under way would otherwise arrive at the bare site and lie there for the next
    // founder. Their goods are not paid back here.
    std::erase_if(world.table("wonder_gifts"), [&](const auto& gift) { return whole(gift.second, "wonder_id") == id; });
}

extern const Feature wondersFeature{.calls = wonderCalls, .dues = wonderDues};

}  // namespace korvadia::practice
