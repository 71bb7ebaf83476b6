/*
 * Offers each player a hero of war and a hero of wisdom, and sells heroes, slots and a swap of the
 * offer. The state is in the player's record: "hero_offer", "extra_hero_slots", and "known_heroes"
 * with what the client was last told. No timer renews the offer; refreshOffer does it when its
 * time is up, and runs first in buying, swapping and the initial data. The calls send no news of
 * slots or offer themselves, as tellRecruitment finds the differences and sends them.
 */
#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/rules/Heroes.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

constexpr int culturePerSlot = 3;

// One slot is there from the start, and each three culture levels add another: level 7 gives 1 + 2
// = 3.
std::int64_t slotsByCulture(const Record& player) { return 1 + cultureLevelOf(player) / culturePerSlot; }
std::int64_t heroSlots(const Record& player) { return slotsByCulture(player) + whole(player, "extra_hero_slots"); }

// The value for the next slot is a culture level: at level 7 there are 3 slots by culture, and 3 *
// 3 = 9 is the level that brings the fourth. Bought slots don't shift it. The free slots stop at 0
// even if a player has more heroes than slots.
Record slotsRecord(const Visit& visit) {
    const std::int64_t heroes = std::ssize(heroesOf(visit.world, visit.playerId())), slots = heroSlots(visit.player);
    Record experience;
    for (int level = 2; level <= highestLevel; ++level) experience[std::to_string(level)] = experienceFor(level);
    return {{"id", visit.playerId()},
            {"player_id", visit.playerId()},
            {"_culture_slots", slotsByCulture(visit.player)},
            {"extra_hero_slots", whole(visit.player, "extra_hero_slots")},
            {"available_slots", slots},
            {"free_slots", std::max<std::int64_t>(0, slots - heroes)},
            {"culture_points_for_next_slot", culturePerSlot * slotsByCulture(visit.player)},
            {"experience_limits", experience},
            {"travel_time_to_town", visit.world.lasting(journeyToTown)},
            {"cure_time", visit.world.lasting(cureTime)},
            {"limit_for_halve_cure", visit.world.lasting(leastToHalve)},
            {"is_first_call", heroes == 0}};
}

// These names are keys of the offer and must equal what sideOf makes of a category. A hero of a
// category not listed here is not put on offer by nextOffer.
constexpr const char* offeredSides[] = {"hero_of_war", "hero_of_wisdom"};
std::string sideOf(const HeroRule& rule) { return std::string("hero_of_") + rule.category; }

bool lacks(const Visit& visit, std::string_view type) {
    return std::ranges::none_of(heroesOf(visit.world, visit.playerId()),
                                [&](const Record* hero) { return text(*hero, "type") == type; });
}

// The next hero in the table whom the player doesn't have; null: the player has all.
json::value heroAfter(const Visit& visit, const std::string& side, const std::string& offered) {
    const auto rules = heroRules();
    const auto canCome = [&](const HeroRule& rule) {
        return sideOf(rule) == side && !rule.isExclusive && lacks(visit, rule.id);
    };
    const HeroRule* last = heroRule(offered);
    // The pointer's distance from the start of the table is the hero's index. If the hero at index
    // 8 of 10 was offered, the search goes 9, 0, 1 and so on, and reaches 8 last. So the same hero
    // comes again only if no other can, which swapOffer relies on. Without an earlier hero it
    // starts at 0.
    const std::size_t first = last ? std::size_t(last - rules.data()) + 1 : 0;
    for (std::size_t i = 0; i < rules.size(); ++i)
        if (const HeroRule& rule = rules[(first + i) % rules.size()]; canCome(rule)) return rule.id;
    return nullptr;
}

// Works on a copy, so that swapOffer can look at the next offer before anything is paid or stored.
// Other entries, such as last_buy, are kept.
Record nextOffer(const Visit& visit, Record offer) {
    for (const char* side : offeredSides) offer[side] = heroAfter(visit, side, text(offer, side));
    offer["last_call"] = visit.world.now();
    offer["changes_at"] = nextMidnight(visit.world.now());
    return offer;
}

// A player's record may set the offer: {"hero_offer": {"hero_of_war": "leonidas", "changes_in": 600}}.
Record& offerOf(const Visit& visit) {
    Record& offer = part(visit.player, "hero_offer");
    // The side of a recruited hero stays empty until the next offer; no other hero moves up at
    // once.
    for (const char* side : offeredSides)
        if (!lacks(visit, text(offer, side))) offer[side] = nullptr;  // the player has recruited this hero
    return offer;
}

// The client calls this when its countdown to a new offer has ended.
json::value refreshOffer(const Visit& visit) {
    // A player without an offer has no changes_at, which reads as 0 and is past, so the first call
    // also makes the first offer. The assignment goes through the reference into the player's
    // record.
    if (Record& offer = offerOf(visit); whole(offer, "changes_at") <= visit.world.now())
        offer = nextOffer(visit, offer);
    return nullptr;
}

Record offerRecord(const Visit& visit) {
    const Record& offer = offerOf(visit);
    Record data{{"last_call", whole(offer, "last_call")}, {"last_buy", whole(offer, "last_buy")}};
    // A side may be missing, and at would throw then; the client gets null for it.
    for (const char* side : offeredSides) data[side] = offer.contains(side) ? offer.at(side) : json::value();
    return {{"hero_recruitment_data", data}, {"next_swap_time", whole(offer, "changes_at")}};
}

// The refresh comes first, so that a hero whose time on offer has run out cannot be bought. Offer
// and slots are checked before the payment, and the hero is added only after it.
json::value buyHero(const Visit& visit) {
    refreshOffer(visit);
    const HeroRule* rule = heroRule(text(visit.params, "type"));
    if (!rule || text(offerOf(visit), sideOf(*rule)) != rule->id) throw Refusal("This hero is not on offer.");
    if (heroSlots(visit.player) <= std::ssize(heroesOf(visit.world, visit.playerId())))
        throw Refusal("You have no free slot for a hero.");
    payForHero(visit.world, visit.player, *rule, priceOfHero);
    tellHero(visit.world, visit.world.add("heroes", {{"player_id", visit.playerId()}, {"type", rule->id}}));
    // By now the player has the hero, so this call of offerOf also empties the hero's side of the
    // offer.
    offerOf(visit)["last_buy"] = visit.world.now();
    return nullptr;
}

// Compares two copies and refuses before any gold is spent if both sides would stay the same. One
// side that changes is enough for a swap.
json::value swapOffer(const Visit& visit) {
    refreshOffer(visit);
    const Record now = offerOf(visit), next = nextOffer(visit, now);
    if (text(now, "hero_of_war") == text(next, "hero_of_war") &&
        text(now, "hero_of_wisdom") == text(next, "hero_of_wisdom"))
        throw Refusal("No other heroes can come now.");
    spendGold(visit.world, visit.player, goldFor("heroes_rotate_offer_costs"));
    offerOf(visit) = next;
    return nullptr;
}

json::value buySlot(const Visit& visit) {
    // An exclusive hero counts only if the player has it already. With 20 other heroes and one
    // exclusive hero owned, the limit is 21 slots, bought ones included.
    const auto canServe = [&](const HeroRule& rule) { return !rule.isExclusive || !lacks(visit, rule.id); };
    if (heroSlots(visit.player) >= std::ranges::count_if(heroRules(), canServe))
        throw Refusal("You have a slot for every hero.");
    spendGold(visit.world, visit.player, goldFor("heroes_open_slot_costs"));
    visit.player["extra_hero_slots"] = whole(visit.player, "extra_hero_slots") + 1;
    return nullptr;
}

// Ties a record to both ways it reaches the client, so the initial data and later news are built
// by the same function and can be compared.
struct Told {
    const char* subject;
    const char* key;  // the key in the initial data
    Record (*record)(const Visit& visit);
};
constexpr Told recruitmentNews[] = {{"Heroes", "heroes_model", slotsRecord},
                                    {"HeroesRecruitment", "heroes_recruitment_model", offerRecord}};

void recruitmentData(const Visit& visit, Record& data) {
    // In a world without heroes this leaves "known_heroes" unset, and tellRecruitment then has
    // nothing to send.
    if (!has(visit.world, "heroes_enabled")) return;
    refreshOffer(visit);
    for (const Told& told : recruitmentNews) {
        data[told.key] = told.record(visit);
        // Remembers what the client has just received; without it the next comparison would send
        // the same record again.
        part(visit.player, "known_heroes")[told.key] = data[told.key];
    }
}

// Tells the player when slots or offer have changed, for instance by a new culture level or a new hero.
void tellRecruitment(const Visit& visit) {
    // Until the initial data has been given, there is no earlier state to compare with.
    if (!visit.player.contains("known_heroes")) return;
    for (const Told& told : recruitmentNews) {
        const Record now = told.record(visit);
        json::value& known = part(visit.player, "known_heroes")[told.key];
        // An equal record is not sent. A changed one is stored before it is sent, so it goes out
        // once.
        if (known == now) continue;
        known = now;
        visit.world.changed(visit.playerId(), told.subject, visit.playerId(), now);
    }
}

// The calls return null; a new offer or slot reaches the client through tellRecruitment, which
// heroRecruitmentFeature sets as keepUp.
const Call<Visit> recruitmentCalls[] = {
    {"ApiMobileHeroes.buyHero", "type:text", "", buyHero},
    {"ApiMobileHeroes.swapOffer", "", "", swapOffer},
    {"ApiMobileHeroes.readHeroesRecruitmentModel", "", "", refreshOffer},
    {"ApiMobileHeroes.buyPremiumSlot", "", "", buySlot},
};

}  // namespace

extern const Feature heroRecruitmentFeature{
    .calls = recruitmentCalls, .initialData = recruitmentData, .keepUp = tellRecruitment};

}  // namespace korvadia::practice
