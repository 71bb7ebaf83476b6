/*
 * Runs an event whose giver offers one power at a time and stays away until midnight after each.
 * The waiting gift is a row of "rewards" and is looked up anew whenever it is needed, while the
 * player's record remembers only the count and the time of return. watchMermaid brings the two in
 * line, on upkeep and before the initial data are filled, and leave moves the memory on.
 */
#include "practice/Feature.h"
#include "practice/Powers.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Spells.h"

namespace korvadia::practice {
namespace {

// One word serves as the event's name, as the "giver" in a reward's row and as the key of the
// player's memory, so these must stay equal.
constexpr const char* mermaid = "mermaid";
constexpr const char* giftsOfTheSea[] = {"instant_resources_mermaid", "resource_boost", "population_boost"};

// The mermaid's gift that waits for the player; null: none.
const Record* waitingGift(const Visit& visit) {
    for (const auto& [id, reward] : visit.world.table("rewards"))
        if (whole(reward, "player_id") == visit.playerId() && text(reward, "giver") == mermaid) return &reward;
    return nullptr;
}

Record mermaidRecord(const Visit& visit, const Record& event) {
    const Record* gift = waitingGift(visit);
    Record record{
        {"start_date", whole(event, "starts_at")}, {"end_date", whole(event, "ends_at")}, {"visible", gift != nullptr}};
    // Without a gift the record says "visible": false and has no "reward" at all.
    if (!gift) return record;
    const std::string power = text(*gift, "power_id");
    record["reward"] = {{"id", whole(*gift, "reward_id")},
                        {"type", "power"},
                        {"power_id", power},
                        {"configuration", configurationOf(power, {})}};
    return record;
}

void tellMermaid(const Visit& visit, const Record& event) {
    visit.world.changed(visit.playerId(), "Mermaid", visit.playerId(), mermaidRecord(visit, event));
}

// Makes the mermaid come and go. A player's "mermaid" is {"gifts": 2, "back_at": …}: the number of gifts taken so far,
// and when she brings the next one.
void watchMermaid(const Visit& visit) {
    World& world = visit.world;
    const Record* event = eventOf(world, mermaid);
    if (!event) return;
    const Record& memory = part(visit.player, mermaid);
    const bool isHere = isRunning(world, *event) && whole(memory, "back_at") <= world.now();
    const Record* gift = waitingGift(visit);
    // Presence and gift agree already, so repeated calls neither offer a second gift nor tell the
    // player anything.
    if (isHere == (gift != nullptr)) return;
    // The count of gifts picks the next one in turn: after 4 gifts, 4 % 3 = 1 gives
    // "resource_boost".
    if (isHere)
        offerPower(
            world, visit.playerId(),
            {{"giver", mermaid}, {"power_id", giftsOfTheSea[whole(memory, "gifts") % std::ssize(giftsOfTheSea)]}});
    else
        world.table("rewards").erase(whole(*gift, "id"));
    // Comes after the change to "rewards", because the record is made from the gift found there
    // now.
    tellMermaid(visit, *event);
}

void leave(const Visit& visit, const Record&) {
    Record& memory = part(visit.player, mermaid);
    memory["gifts"] = whole(memory, "gifts") + 1;
    // Until this time watchMermaid takes her for absent, even while the event runs.
    memory["back_at"] = nextMidnight(visit.world.now());
    if (const Record* event = eventOf(visit.world, mermaid)) tellMermaid(visit, *event);
}

void mermaidData(const Visit& visit, Record& data) {
    watchMermaid(visit);
    if (const Record* event = eventOf(visit.world, mermaid))
        part(data, "event_data")[mermaid] = mermaidRecord(visit, *event);
}

}  // namespace

extern const Feature mermaidFeature{
    .initialData = mermaidData, .keepUp = watchMermaid, .giver = {.name = mermaid, .hears = leave}};

}  // namespace korvadia::practice
