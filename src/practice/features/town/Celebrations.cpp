/*
 * Runs the celebrations of a town, which earn culture points, and derives the culture level from
 * these. celebrate checks the request, takes the price and adds a record to the "celebrations"
 * table; when its time comes, endCelebration removes it and gives the town's owner one point. The
 * table of rules feeds both the checks and the prices that `culture` shows, so the two agree.
 * cultureLevelOf and culturePointsFor also serve other features and have to stay each other's
 * inverse.
 */
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/villages/Villages.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

constexpr int pointsOfCultureLevel = 3;

struct CelebrationRule {
    std::string_view type;
    Seconds seconds;
    // 0 means that this isn't asked for: the triumph needs no academy, and the games cost no
    // resources.
    int academy = 0, eachResource = 0, battlePoints = 0;

    int gold() const { return type == "games" ? goldFor("celebrate_games") : 0; }
    // Needs a visit because the spell "charitable_festival" on the town can lower the price, so
    // the same rule may cost less in one town than in another.
    Cost cost(const Visit& visit) const {
        return cheapened(visit.world, whole(visit.town(), "id"), "charitable_festival",
                         {eachResource, eachResource, eachResource});
    }
};

// The order matters: `culture` takes the battle points of the triumph from index 2.
constexpr CelebrationRule celebrationRules[] = {
    {.type = "party", .seconds = 6 * 3600, .academy = 5, .eachResource = 600},
    {.type = "games", .seconds = 6 * 3600, .academy = 5},
    {.type = "triumph", .seconds = 3 * 3600, .battlePoints = 100},
    {.type = "theater", .seconds = 12 * 3600, .academy = 10, .eachResource = 400}};

json::value culture(const Visit& visit) {
    Record celebrations;
    for (const CelebrationRule& rule : celebrationRules)
        celebrations[rule.type] = {{"time", visit.world.lasting(rule.seconds)},
                                   {"needed_academy", rule.academy},
                                   {"needed_resources", asRecord(rule.cost(visit))},
                                   {"needed_gold", rule.gold()},
                                   {"needed_kill_points_per_level", rule.battlePoints}};
    // The points for the next step are a total and not what is still lacking, so the client can
    // compare them with "cultural_points".
    return {{"cultural_step", cultureLevelOf(visit.player)},
            {"cultural_points", whole(visit.player, "culture_points")},
            {"player_town_sum", visit.world.townsOf(visit.playerId()).size()},
            {"needed_cultural_points_for_next_step", culturePointsFor(visit.player, cultureLevelOf(visit.player) + 1)},
            {"player_kills", whole(visit.player, "battle_points")},
            {"needed_kills_for_next", celebrationRules[2].battlePoints},
            {"celebrations", celebrations}};
}

// Each celebration has only one kind of price, so a refusal never leaves a part of it paid.
void payForCelebration(const Visit& visit, const CelebrationRule& rule) {
    // The first price that applies is taken and ends the method, so the triumph is what remains
    // for the last line. Of the rules, only the games have gold.
    if (rule.gold() > 0) return spendGold(visit.world, visit.player, rule.gold());
    if (rule.battlePoints == 0) {
        pay(visit.world, visit.town(), rule.cost(visit));
        return tellTown(visit.world, visit.town());
    }
    spendBattlePoints(visit.world, visit.player, rule.battlePoints);
}

json::value celebrate(const Visit& visit) {
    const std::string type = text(visit.params, "celebrate_type");
    const auto* rule = std::ranges::find(celebrationRules, type, &CelebrationRule::type);
    const Id town = whole(visit.town(), "id");
    // Has to come before the rule is used, as find gives the end of the table for an unknown type.
    if (rule == std::end(celebrationRules)) throw Refusal("There is no such celebration.");
    if (levelOf(visit.town(), "academy") < rule->academy) throw Refusal("Your academy is too small.");
    if (type == "theater" && levelOf(visit.town(), "theater") == 0) throw Refusal("You need a theater.");
    // The same kind can't run twice in one town, but different kinds can run side by side, and
    // other towns don't matter.
    for (const auto& [id, running] : visit.world.table("celebrations"))
        if (whole(running, "town_id") == town && text(running, "celebration_type") == type)
            throw Refusal("This is being celebrated already.");
    // Paid after the checks, so a refused celebration costs nothing, and before the record exists,
    // so an unpaid one never starts.
    payForCelebration(visit, *rule);
    const Record& celebration =
        visit.world.add("celebrations", {{"town_id", town},
                                         {"celebration_type", type},
                                         {"finished_at", visit.world.now() + visit.world.lasting(rule->seconds)}});
    visit.world.changed(visit.playerId(), "Celebration", whole(celebration, "id"), celebration);
    return {{"culture", culture(visit)}};
}

// A macro, as it has to be a literal that the compiler can join with "culture(" and ")" for the
// second call.
#define CULTURE                                                                                               \
    "cultural_step:int, cultural_points:int, player_town_sum:int, needed_cultural_points_for_next_step:int, " \
    "player_kills:int, needed_kills_for_next:int, celebrations{}(time:int, needed_academy:int, "              \
    "needed_resources(wood:int, stone:int, iron:int), needed_gold:int, needed_kill_points_per_level:int)"

const Call<Visit> celebrationCalls[] = {
    {"ApiBuildingPlace.getCulture", "", CULTURE, culture},
    {"ApiBuildingPlace.startCelebrationExpressive", "celebrate_type:text=party|games|triumph|theater",
     "culture(" CULTURE ")", celebrate},
};

#undef CULTURE

void celebrationsData(const Visit& visit, Record& data) {
    data["celebrations"] = recordsOf(visit.world, "celebrations", visit.playerId());
}

void endCelebration(World& world, Id id) {
    // Taken out of the table first, so that the record is gone even if the town no longer exists.
    // In that case nobody gets a point.
    const Record celebration = std::move(world.table("celebrations").extract(id).mapped());
    // The owner is looked up now, so a town that has changed hands during the celebration gives
    // the point to its new player.
    const Record* town = world.find("towns", whole(celebration, "town_id"));
    Record* owner = town ? world.find("players", whole(*town, "player_id")) : nullptr;
    if (!owner) return;
    (*owner)["culture_points"] = whole(*owner, "culture_points") + 1;
    world.gone(whole(*owner, "id"), "Celebration", id);
}

const Due celebrationDues[] = {
    {"celebrations", [](const Record& celebration) { return whole(celebration, "finished_at"); }, endCelebration}};

}  // namespace

// Level 2 is the start, and points that were spent still count. With 4 points and 3 spent, 7 / 3
// gives 2 whole steps and so level 4.
std::int64_t cultureLevelOf(const Record& player) {
    return 2 + (whole(player, "culture_points") + whole(player, "spent_culture_points")) / pointsOfCultureLevel;
}
// The points a player must have at hand for a level. With 3 spent, level 5 needs 3 * 3 - 3 = 6,
// and cultureLevelOf gives (6 + 3) / 3 + 2 = 5 for them.
std::int64_t culturePointsFor(const Record& player, std::int64_t level) {
    return (level - 2) * pointsOfCultureLevel - whole(player, "spent_culture_points");
}

extern const Feature celebrationFeature{
    .calls = celebrationCalls, .dues = celebrationDues, .initialData = celebrationsData};

}  // namespace korvadia::practice
