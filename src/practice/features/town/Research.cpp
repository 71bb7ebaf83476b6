/*
 * Lets a town study, cancel, speed up, buy and forget researches, and reports where each one
 * stands. What a town knows is kept as flags in its own record, and learn() is the one place here
 * that writes them; running studies are orders in the table named by `studying`. Requests that
 * need the whole picture build an Academy, a snapshot of levels, free points, queue and stock. An
 * order ends in finishStudy(), whether its time has come or the player bought it. Research points
 * are stored nowhere: they are worked out anew from building levels and researches.
 */
#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/events/Events.h"
#include "practice/rules/Prices.h"
#include "practice/rules/Researches.h"

namespace korvadia::practice {
namespace {

// `table` is where the orders are kept and `subject` is the name under which the player hears that
// one is gone.
constexpr OrderKind studying{"research_orders", "ResearchOrder", nullptr};
// Points for each level of the academy and of the library: an academy of level 10 gives 40, and a
// library of level 1 adds 12.
constexpr int pointsOfLevel = 4, pointsOfLibrary = 12;
// How many studies may be in the queue at once, without and with the curator.
constexpr std::size_t studies = 2, studiesWithCurator = 7;

// A town's record has the known researches as {"researches": {"slinger": true}}.
Record researchesRecord(const Record& town) {
    // The town is const here, so a missing "researches" is not created but read as a null pointer,
    // and every research then comes out as false.
    const json::value* known = town.if_contains("researches");
    Record record{{"id", whole(town, "id")}, {"town_id", whole(town, "id")}};
    // Goes through the rules and not through the town's flags, so each research has an entry even
    // if the town never touched it.
    for (const ResearchRule& rule : researchRules())
        record[rule.id] = known && known->is_object() && flag(known->get_object(), rule.id);
    return record;
}

// Forgetting stores false and keeps the key; flag() then reads the research as unknown. The player
// is told after the change, so the record sent out has the new state.
void learn(World& world, Record& town, std::string_view research, bool isKnown) {
    part(town, "researches")[research] = isKnown;
    tellResearches(world, town);
}

// Throws before the caller has changed anything. The reference points into the shared rules, so
// callers can hold it through the whole request.
const ResearchRule& wantedResearch(const Visit& visit) {
    const auto rule = std::ranges::find(researchRules(), text(visit.params, "id"), &ResearchRule::id);
    if (rule == researchRules().end()) throw Refusal("There is no such research.");
    return *rule;
}

// The known and the running researches of a town, and what it takes to start others.
struct Academy {
    // `known` is a copy, so an Academy does not notice what happens to the town later. After a
    // change, build a new one, as study() does through academyData().
    explicit Academy(const Visit& visit) : known(part(visit.town(), "researches")) {
        const Record& town = visit.town();
        level = levelOf(town, "academy");
        for (const Record* order : Orders(visit.world, whole(town, "id"), studying).inLine())
            underway.push_back(text(*order, "research_type"));
        // Running studies use up points just as known ones do, so the same points cannot be spent
        // twice while an order waits. With academy 10 and library 1 there are 52 points; after
        // researches worth 8 and 5, 39 are free.
        points = pointsOfLevel * level + pointsOfLibrary * levelOf(town, "library");
        for (const ResearchRule& rule : researchRules())
            if (flag(known, rule.id) || isUnderway(rule)) points -= rule.points;
        room = hasAdvisor(visit.world, visit.player, "curator") ? studiesWithCurator : studies;
        stock = costIn(countResources(visit.world, visit.town()));
    }
    bool isUnderway(const ResearchRule& rule) const { return std::ranges::find(underway, rule.id) != underway.end(); }
    // Leaves out the queue and the price: study() has a refusal of its own for a full queue and
    // hands the price to pay().
    bool canStudy(const ResearchRule& rule) const {
        return level >= rule.academy && points >= rule.points && !flag(known, rule.id) && !isUnderway(rule);
    }

    // Adds the free place in the queue and the three resources, for showing whether a click would
    // work right now.
    bool canStartNow(const ResearchRule& rule) const {
        return canStudy(rule) && underway.size() < room && stock.wood >= rule.cost.wood &&
               stock.stone >= rule.cost.stone && stock.iron >= rule.cost.iron;
    }

    // The flags as they were when the snapshot was made.
    Record known;
    Cost stock;
    std::vector<std::string> underway;
    // `points` can fall below zero when a building loses levels after its points were spent.
    int level = 0, points = 0;  // `points` are the free research points
    std::size_t room = 0;
};

// Answers both the plain request for data and the one that starts a study, so the two always have
// the same shape.
json::value academyData(const Visit& visit) {
    const Academy academy(visit);
    Record researches;
    for (const ResearchRule& rule : researchRules())
        researches[rule.id] = {
            {"canBeResearched", academy.canStartNow(rule)},
            {"isResearched", flag(academy.known, rule.id)},
            {"inProgress", academy.isUnderway(rule)},
            {"research_time_unformatted", visit.world.lasting(rule.seconds)},
            {"research", {{"research_points", rule.points}, {"needed_resources", asRecord(rule.cost)}}}};
    // These are the building orders of all the player's towns, hence the comparison of "town_id"
    // below.
    const json::array demolitions = recordsOf(visit.world, "building_orders", visit.playerId());
    const bool isLibraryEnding = std::ranges::any_of(demolitions, [&](const json::value& order) {
        const Record& record = order.get_object();
        return flag(record, "tear_down") && text(record, "building_type") == "library" &&
               whole(record, "town_id") == whole(visit.town(), "id");
    });
    // The maximum counts the academy alone, while the available points include the library. The
    // library's 12 go out as a field of their own.
    return {{"max_research_points", pointsOfLevel * academy.level},
            {"available_research_points", academy.points},
            {"additional_research_points", pointsOfLibrary},
            {"cultural_points", whole(visit.player, "culture_points")},
            {"max_research_order_queue", academy.room},
            {"library_in_tear_down_queue", isLibraryEnding},
            {"researches", researches}};
}

// All checks of the research come before pay(), so a refused study costs nothing.
json::value study(const Visit& visit) {
    const ResearchRule& rule = wantedResearch(visit);
    const Academy academy(visit);
    // The queue may hold more than it has room for: if the curator leaves while 5 studies run, 5
    // >= 2 refuses new ones until fewer than 2 are left.
    if (academy.underway.size() >= academy.room) throw Refusal("The research queue is full.");
    if (!academy.canStudy(rule)) throw Refusal("This cannot be researched now.");
    pay(visit.world, visit.town(), rule.cost);
    Orders(visit.world, whole(visit.town(), "id"), studying)
        .place({{"research_type", rule.id}}, visit.world.lasting(rule.seconds));
    tellTown(visit.world, visit.town());
    findPieces(visit);
    // Builds a second Academy, since the one above does not know of the new order or the lower
    // stock.
    return academyData(visit);
}

// Costs one culture point and gives no resources back. The research points come free by
// themselves, because Academy no longer finds the research among the known ones. Both refusals
// come before the first change.
json::value forget(const Visit& visit) {
    const ResearchRule& rule = wantedResearch(visit);
    const std::int64_t culture = whole(visit.player, "culture_points");
    if (!flag(part(visit.town(), "researches"), rule.id)) throw Refusal("This was never researched.");
    if (culture < 1) throw Refusal("You do not have enough culture points.");
    visit.player["culture_points"] = culture - 1;
    visit.player["spent_culture_points"] = whole(visit.player, "spent_culture_points") + 1;
    learn(visit.world, visit.town(), rule.id, false);
    return nullptr;
}

json::value cancelStudy(const Visit& visit) {
    const Record order = Orders(visit.world, whole(visit.town(), "id"), studying).takeLast();
    // The order was placed with the research's id but no price, so the refund is worked out from
    // the rule.
    const auto rule = std::ranges::find(researchRules(), text(order, "research_type"), &ResearchRule::id);
    receive(visit.world, visit.town(), refunded(rule->cost));
    tellTown(visit.world, visit.town());
    return nullptr;
}

json::value halveStudy(const Visit& visit) {
    halveForGold(visit.world, visit.player, studying, whole(visit.params, "order_id"),
                 goldFor("finish_research_order"));
    return nullptr;
}

// Serves both the timer and buyStudy(). It does not touch the rest of the queue; buyStudy() does
// that itself.
void finishStudy(World& world, Id id) {
    // A copy, because the row is erased next and its fields are still needed afterwards.
    const Record order = world.table(studying.table).at(id);
    world.table(studying.table).erase(id);
    Record* town = world.find("towns", whole(order, "town_id"));
    // If the town no longer exists, the order just disappears: there is nobody to learn it and no
    // owner to tell.
    if (!town) return;
    learn(world, *town, text(order, "research_type"), true);
    world.gone(whole(*town, "player_id"), studying.subject, id);
}

json::value buyStudy(const Visit& visit) {
    const Record& order = Orders::ofPlayer(visit.world, visit.playerId(), studying, whole(visit.params, "order_id"));
    // Made before finishStudy() erases the row that `order` refers to; after that call `order`
    // must not be read. closeRanks() then works on the queue without the finished study.
    Orders orders(visit.world, whole(order, "town_id"), studying);
    payInstant(visit.world, visit.player, whole(order, "town_id"), Orders::timeLeft(visit.world, order),
               whole(visit.params, "costs"));
    finishStudy(visit.world, whole(order, "id"));
    orders.closeRanks();
    return nullptr;
}

void researchData(const Visit& visit, Record& data) {
    // Worlds with "battlepoint_villages" get the plain description, all others the one with moods.
    const bool haveMoods = !has(visit.world, "battlepoint_villages");
    Record rules;
    json::array order, towns;
    for (const ResearchRule& rule : researchRules()) {
        // The array keeps the sequence of the rules for the client, next to the details that are
        // looked up by id.
        order.emplace_back(rule.id);
        rules[rule.id] = {{"name", rule.name},
                          {"description", haveMoods ? rule.descriptionWithMoods : rule.description},
                          {"required_time", visit.world.lasting(rule.seconds)},
                          {"resources", asRecord(rule.cost)},
                          {"research_points", rule.points},
                          {"building_dependencies", {{"academy", rule.academy}}}};
    }
    for (const Id town : visit.world.townsOf(visit.playerId()))
        towns.push_back(researchesRecord(visit.world.get("towns", town)));
    data["data_researches"] = rules;
    data["researches_map"] = order;
    data["town_researches"] = towns;
    data["research_orders"] = recordsOf(visit.world, studying.table, visit.playerId());
}

// Describes the fields that academyData() returns; change the two together.
constexpr const char* academyAnswer =
    "max_research_points:int, available_research_points:int, additional_research_points:int, cultural_points:int, "
    "max_research_order_queue:int, library_in_tear_down_queue:bool, researches{}(canBeResearched:bool, "
    "isResearched:bool, inProgress:bool, research_time_unformatted:int, research(research_points:int, "
    "needed_resources(wood:int, stone:int, iron:int)))";

const Call<Visit> researchCalls[] = {
    {"ApiMobileAcademy.getData", "", academyAnswer, academyData},
    {"ApiMobileAcademy.researchAndReturnData", "id:text", academyAnswer, study},
    {"ApiMobileAcademy.revertResearch", "id:text", "", forget},
    {"ApiMobileAcademy.finishForGoldAndReturnOrders", "order_id:int", "", halveStudy},
    {"ApiMobileAcademy.cancelAndReturnOrders", "", "", cancelStudy},
    {"ApiResearchOrder.buyInstant", "order_id:int, costs:int", "", buyStudy},
};
// finishStudy() gets the id of the order that is due.
constexpr Due researchDues[] = {{studying.table, completion, finishStudy}};

}  // namespace

// Sends the whole set of researches, not just the changed one, under the town's id.
void tellResearches(World& world, const Record& town) {
    world.changed(whole(town, "player_id"), "Researches", whole(town, "id"), researchesRecord(town));
}

extern const Feature researchFeature{.calls = researchCalls, .dues = researchDues, .initialData = researchData};

}  // namespace korvadia::practice
