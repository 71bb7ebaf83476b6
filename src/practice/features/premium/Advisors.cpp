/*
 * Lets players hire advisors for a limited time, by gold, by a quest's free trial or by automatic
 * extension. The player's record holds the end of each service, and an end of 0 means that the
 * advisor doesn't serve. Purchases, trials and extensions go through hireAdvisor, which adds the
 * time, and on to serveUntil, which settles the income so far before it writes the new end. When
 * the earliest end comes, endAdvisors either extends the service or closes it.
 */
#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/quests/Quests.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {

namespace {

// The ids are used in several places: as keys in the player's "advisors", in the names of the
// extension settings, as beginnings of the bonus types, and in the parameters of the calls below.
constexpr struct Advisor {
    std::string_view id;
    const char* name;
    const char* description;
    const char* trial;  // the quest during which the advisor works for free
} advisors[] = {
    {"curator", "Administrator", "He keeps the order books of your cities.", "PremiumCuratorQuest"},
    {"trader", "Merchant", "He gets more out of your land.", "PremiumTraderQuest"},
    {"priest", "High Priestess", "The gods listen to her.", "PremiumPriestQuest"},
    {"commander", "Commander", "He drills your soldiers.", "PremiumCommanderQuest"},
    {"captain", "Captain", "He knows every reef.", "PremiumCaptainQuest"},
};

// A bonus finds its advisor by the beginning of its type alone, so no advisor's id may begin with
// another's.
constexpr struct AdvisorBonus {
    std::string_view type;  // begins with the advisor's id
    const char* amount;
    const char* effect;
    const char* description;
} advisorBonuses[] = {
    {"curator_queue", "+5", "Orders", "places in your queues"},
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

// Collects the bonuses by the beginning of their types: the priest gets "priest_favor" and
// "priest_myth_units". Price and duration are the same for all advisors.
Record advisorKind(const Advisor& advisor) {
    Record bonuses;
    for (const AdvisorBonus& bonus : advisorBonuses)
        if (bonus.type.starts_with(advisor.id))
            bonuses[bonus.type] = {{"type", bonus.type},
                                   {"amt", bonus.amount},
                                   {"desc_popup_short", bonus.effect},
                                   {"desc_popup", bonus.description}};
    return {{"id", advisor.id},     {"name", advisor.name},    {"description", advisor.description},
            {"cost", advisorPrice}, {"duration", advisorDays}, {"bonus", bonuses}};
}

Record advisorEnds(const Record& player) {
    Record ends;
    for (const Advisor& advisor : advisors) ends[advisor.id] = advisorEnd(player, advisor.id);
    return ends;
}

void advisorsData(const Visit& visit, Record& data) {
    for (const Advisor& advisor : advisors) part(data, "data_premium_features")[advisor.id] = advisorKind(advisor);
    data["premium"] = advisorEnds(visit.player);
}

// Sets the end of the advisor's services. First counts all stocks and favor, as these have grown at the old speed until
// now.
void serveUntil(World& world, Record& player, std::string_view advisor, Seconds end) {
    // Runs the given work for each of the player's towns.
    const auto eachTown = [&](const auto& work) {
        for (const Id town : world.townsOf(whole(player, "id"))) work(world, world.get("towns", town));
    };
    eachTown(countResources);
    godsRecord(world, player);
    part(part(player, "advisors"), advisor)["ends_at"] = end;
    // Sends the ends of all advisors in one record, even though one has changed.
    world.changed(whole(player, "id"), "PremiumFeatures", whole(player, "id"), advisorEnds(player));
    // The trader changes the growth of resources and the priest that of favor, so the client needs
    // these anew.
    if (advisor == "trader") eachTown(tellTown);
    if (advisor == "priest") tellGods(world, player);
}

// Whether the services are extended automatically. This choice is one of the player's settings.
json::value& extendsItself(Record& player, std::string_view advisor) {
    Record& settings = part(part(player, "settings"), "general_settings");
    // emplace keeps a choice already made and otherwise writes false. Even a mere question thus
    // creates the setting, and the reference can be changed by the caller.
    return settings.emplace("extend_premium_" + std::string(advisor), false).first->value();
}

// Begins the free trial if a quest offers it, and returns whether it did.
bool beginTrial(World& world, Record& player, const Advisor& advisor) {
    if (!fulfilQuest(world, whole(player, "id"), advisor.trial)) return false;
    // A trial goes through hireAdvisor like a purchase, so its days are added to service still
    // running.
    hireAdvisor(world, player, advisor.id, trialDays * day);
    return true;
}

json::value extendFeature(const Visit& visit) {
    // The search isn't checked for failure. It relies on the parameter's pattern in advisorCalls,
    // which lists the same five ids as the table.
    const Advisor& advisor = *std::ranges::find(advisors, text(visit.params, "feature_type"), &Advisor::id);
    if (beginTrial(visit.world, visit.player, advisor)) return nullptr;
    // Paying comes before hiring, so no days are granted if spendGold throws.
    spendGold(visit.world, visit.player, advisorPrice);
    hireAdvisor(visit.world, visit.player, advisor.id, advisorDays * day);
    return nullptr;
}

json::value setAutoExtension(const Visit& visit) {
    json::value& choice = extendsItself(visit.player, text(visit.params, "feature_type"));
    choice = !choice.as_bool();
    return {{"auto_extension", choice}};
}

// Ends of 0 are skipped, or a dismissed advisor would be due at once and forever. Due::never
// remains if nobody serves.
Seconds nextAdvisorsEnd(const Record& player) {
    Seconds next = Due::never;
    if (player.contains("advisors"))
        for (const Advisor& advisor : advisors)
            if (const Seconds end = advisorEnd(player, advisor.id)) next = std::min(next, end);
    return next;
}

// Extends the services if the player has chosen that and can pay, and returns whether it did. Bought time ends with the
// world, and costs only its share.
bool extendAutomatically(World& world, Record& player, const Advisor& advisor) {
    // The world's closing limits the time. If it comes after half of the usual days, only that
    // half is bought, for half the price; fractions of a gold piece are dropped. A free trial
    // isn't shortened this way.
    const Seconds left = closingOf(world) - world.now(), time = std::min<Seconds>(left, advisorDays * day);
    if (left <= 0 || !extendsItself(player, advisor.id).as_bool()) return false;
    if (beginTrial(world, player, advisor)) return true;
    const int price = int(advisorPrice * time / (advisorDays * day));
    // Checked before paying, so a lack of gold simply lets the service end.
    if (whole(player, "gold") < price) return false;
    spendGold(world, player, price);
    hireAdvisor(world, player, advisor.id, time);
    return true;
}

// Several services can end at once, so all are checked. An ended one is set to 0, after which
// nextAdvisorsEnd no longer reports it.
void endAdvisors(World& world, Id id) {
    Record& player = world.get("players", id);
    for (const Advisor& advisor : advisors)
        if (const Seconds end = advisorEnd(player, advisor.id);
            end && end <= world.now() && !extendAutomatically(world, player, advisor))
            serveUntil(world, player, advisor.id, 0);
}

const Call<Visit> advisorCalls[] = {
    {"ApiPremium.extendFeature",
     "feature_type:text=curator|trader|priest|commander|captain, disable_auto_extension:bool", "", extendFeature},
    {"ApiPremium.setAutoExtension", "feature_type:text=curator|trader|priest|commander|captain", "auto_extension:bool",
     setAutoExtension},
};

const Due advisorDues[] = {{"players", nextAdvisorsEnd, endAdvisors, true}};

}  // namespace

// New time follows what is left: with 3 days remaining, 7 more end in 10 days. If the service has
// ended or never began, the time counts from now.
void hireAdvisor(World& world, Record& player, std::string_view advisor, Seconds time) {
    serveUntil(world, player, advisor, std::max(world.now(), advisorEnd(player, advisor)) + time);
}

// Carries over the time left rather than the end, as each world has its own clock: 5 days left in
// the closed world become 5 days from now in the new one. The old entry is erased, so a second
// call can't bring the same time again.
void bringAdvisors(World& closed, Record& before, World& world, Record& player) {
    for (const Advisor& advisor : advisors)
        if (const Seconds left = advisorEnd(before, advisor.id) - closed.now(); left > 0)
            hireAdvisor(world, player, advisor.id, left);
    before.erase("advisors");
}

extern const Feature advisorFeature{.calls = advisorCalls, .dues = advisorDues, .initialData = advisorsData};

}  // namespace korvadia::practice
