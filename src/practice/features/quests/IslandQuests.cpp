// The island quests. A player chooses one of two sides, meets its challenge, and gets a power.

#include "practice/features/quests/IslandQuests.h"

#include <algorithm>
#include <optional>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/quests/Quests.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/features/war/Skirmish.h"
#include "practice/rules/IslandQuests.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

// The index of a side, 0 or 1, selects its entry in both arrays and in the rule's sides. The names
// are also the columns of the quest's row that hold the state of each side.
constexpr const char* sideNames[] = {"good", "evil"};
// Added to the quest's id to form the name by which the client calls a side.
constexpr std::string_view sideEndings[] = {"GoodIslandQuest", "EvilIslandQuest"};
constexpr Seconds calm = 3600;  // the time after a quest until the next one comes

// A row holds just the id of its rule, so everything fixed about a quest is looked up here again.
// A row with an id that the table lacks ends in a refusal.
const IslandQuestRule& islandRuleOf(const Record& quest) {
    const auto rule = std::ranges::find(islandQuestRules(), text(quest, "quest"), &IslandQuestRule::id);
    if (rule == islandQuestRules().end()) throw Refusal("There is no such quest.");
    return *rule;
}

// The pointers lead into the table itself, so that callers can change the rows. Dropping a quest
// makes its pointer invalid.
std::vector<Record*> islandQuestsOf(World& world, Id player) {
    std::vector<Record*> quests;
    for (auto& [id, quest] : world.table("island_quests"))
        if (whole(quest, "player_id") == player) quests.push_back(&quest);
    return quests;
}

// One side of a quest, in its present state.
struct Side {
    // A Side holds references and copies nothing. That is why its const methods can still change
    // the row, and why it must not be used after its quest was dropped.
    World& world;
    Record& quest;
    int index;

    const IslandQuestRule::Side& rule() const { return islandRuleOf(quest).sides[index]; }
    std::string_view challenge() const { return rule().challenge; }
    Id questId() const { return whole(quest, "id"); }
    // Gives both sides of a quest their own number: quest 7 has the sides 14 and 15. exchange()
    // gets back to the quest by halving, as 15 / 2 is 7 in whole numbers.
    Id id() const { return 2 * questId() + index; }
    // For example "TheLonePilgrim" and index 1 give "TheLonePilgrimEvilIslandQuest". sideNamed()
    // and readIslandQuest() compare with this name.
    std::string name() const { return text(quest, "quest").append(sideEndings[index]); }
    // A new row has no state for either side, which counts as "viable".
    std::string state() const { return text(quest, sideNames[index], "viable"); }
    bool is(std::string_view expected) const { return state() == expected; }

    Seconds wait() const { return whole(recordFrom(rule().configuration), "time_to_wait"); }
    std::int64_t wanted() const { return whole(recordFrom(rule().configuration), "count_to_rally"); }
    // The row has "units" once there was a fight, and they are the survivors. An empty record
    // there means that nobody is left, so the test is whether the entry exists, not whether it
    // holds troops. Before the first fight the enemies come from the rule.
    Troops enemies() const {
        const bool isFought = quest.contains("units") && (is("running") || is("satisfied"));
        return troopsIn(isFought ? quest : recordFrom(rule().configuration), "units");
    }

    // The power that a "bear_effect" challenge lays on the town, in the form that usePower()
    // takes. configuration() shows the client the same details.
    Record effect() const {
        Record configuration = recordFrom(rule().configuration);
        const std::string power = text(part(configuration, "effect"), "id");
        return {{"power_id", power}, {"configuration", configurationOf(power, {})}};
    }

    // What is still to be brought: the full price from the rule until the first delivery, then the
    // rest that bringResources() has written to the row. A finished side lacks nothing.
    Cost missing() const {
        if (is("satisfied") || is("closed")) return {};
        Record configuration = recordFrom(rule().configuration);
        return costIn(quest.contains("missing") ? part(quest, "missing") : part(configuration, "resources"));
    }

    // Counts the troops that stand at the quest, which is treated as a town with the quest's id.
    std::int64_t gathered() const {
        // gather() sends the troops home when the side is fulfilled, so counting them then would
        // show the player 0. A finished side reports the full number instead.
        if (is("satisfied") || is("closed")) return wanted();
        std::int64_t count = 0;
        for (const auto& [unit, there] : troopsInTown(world, questId())) count += there.as_int64();
        return count;
    }

    // What the client learns about the challenge: the rule's configuration, with the values
    // replaced that depend on this world or on the state of the quest.
    Record configuration() const {
        Record told = recordFrom(rule().configuration);
        // The client sends this id back as "target_id" or "island_quest_town_id", and questAt()
        // looks it up as the id of the quest.
        told["town_id"] = questId();  // the quest has a place on the map, like a town
        told["cf"] = 1;
        // The rule's wait is converted to the pace of the world, as it is for "done_at" in
        // challenge(), so that both agree.
        if (wait()) told["time_to_wait"] = world.lasting(wait());
        if (told.contains("units")) told["units"] = enemies();
        if (told.contains("effect")) part(told, "effect")["configuration"] = effect()["configuration"];
        return told;
    }

    // The form depends on the challenge: resources still missing, units gathered, or the end of a
    // wait. It is empty for a fight, and for a wait that hasn't begun.
    Record progress() const {
        if (challenge() == "spend_resources") return {{"resources", asRecord(missing())}};
        if (challenge() == "collect_units") return {{"count_units", gathered()}};
        if (is("running") && quest.contains("done_at")) return {{"wait_till", quest.at("done_at")}};
        return {};
    }

    // The complete description of a side for the client. It is built anew from the row and the
    // rule each time, so a change to the row must come before tell().
    Record record() const {
        const Island& island = islandOfQuest(world, quest);
        const MapPoint place = Archipelago::place(island, Archipelago::quest);
        const char* const power = rule().reward;
        const Record reward{
            {"type", "power"}, {"data", {{power, 1}}}, {"configuration", configurationOf(power, {{"cf_on", "level"}})}};
        return {{"id", id()},
                {"progressable_id", name()},
                {"state", state()},
                {"read", flag(quest, "read")},
                {"is_island_quest", true},
                {"configuration", configuration()},
                {"progress", progress()},
                {"static_data",
                 {{"name", islandRuleOf(quest).name.english},
                  {"description", rule().deed.english},
                  {"side", sideNames[index]},
                  {"challenge_type", challenge()},
                  {"rewards", json::array{reward}}}},
                {"dynamic_data",
                 {{"island_id", island.id},
                  {"absolute_coordinates", {{"abs_x", place.x}, {"abs_y", place.y}}},
                  {"chunks", {{"cx", json::array{place.chunkX()}}, {"cy", json::array{place.chunkY()}}}}}}};
    }

    // Sends the whole side under its own id, not the quest's. After a change that concerns both
    // sides, use tellIslandQuest().
    void tell() const { world.changed(whole(quest, "player_id"), "IslandQuest", id(), record()); }

    // Fulfils the side and tells the player, so callers need no tell() of their own. The reward
    // waits until claimReward().
    void satisfy() const {
        quest[sideNames[index]] = "satisfied";
        // Without "done_at" endOfWait() answers Due::never, so the wait can't end a second time.
        quest.erase("done_at");
        tell();
    }
};

// Finds the side that is in the given state, the good one first, or none. After decide() one side
// is "running" and the other "aborted", so asking for "running" yields the chosen side.
std::optional<Side> sideIn(World& world, Record& quest, std::string_view state) {
    for (const int index : {0, 1})
        if (const Side side{world, quest, index}; side.is(state)) return side;
    return std::nullopt;
}

// Nobody has chosen yet. decide() changes both states at once, which closes the quest to another
// decision and to an exchange.
bool isOpen(const Record& quest) {
    return text(quest, "good", "viable") == "viable" && text(quest, "evil", "viable") == "viable";
}

// The player's calls

Side sideNamed(const Visit& visit, const char* key) {
    // Looks among the player's own quests alone, so the name of a side in another player's quest
    // is refused like an unknown one.
    const std::string name = text(visit.params, key);
    for (Record* quest : islandQuestsOf(visit.world, visit.playerId()))
        for (const int index : {0, 1})
            if (const Side side{visit.world, *quest, index}; side.name() == name) return side;
    throw Refusal("There is no such quest.");
}

// Takes any town record, as decide() checks the town named in the call, while underWay() checks
// the active one.
void checkPlace(World& world, Record& quest, const Record& town) {
    if (whole(town, "island_id") != islandOfQuest(world, quest).id) throw Refusal("This quest lies on another island.");
}

// The side that the player wants to serve from the active town; refuses if it isn't running, or has another challenge.
Side underWay(const Visit& visit, const std::optional<Side>& side, std::initializer_list<std::string_view> challenges) {
    // The missing side is tested first, because sendToQuest() passes on whatever sideIn() found,
    // which may be nothing.
    if (!side || !side->is("running") || std::ranges::count(challenges, side->challenge()) == 0)
        throw Refusal("This quest asks for nothing like that.");
    checkPlace(visit.world, side->quest, visit.town());
    // goalAt() reads this name for the movement's target, so it has to be in the row before
    // provoke() or sendToQuest() asks for a goal.
    side->quest["name"] = visit.realm.spoken(visit.world.id(), islandRuleOf(side->quest).name.english);
    return *side;
}

// Chooses a side for good. The checks come before the first change, so a refused call leaves the
// quest as it was.
json::value decide(const Visit& visit) {
    const Side side = sideNamed(visit, "progressable_name");
    const Record* const town = visit.world.find("towns", whole(visit.params, "town_id"));
    if (!town || whole(*town, "player_id") != visit.playerId()) throw Refusal("There is no such city.");
    // The call names the side twice, by its full name and as "good" or "evil", and both must
    // agree.
    if (text(visit.params, "decision") != sideNames[side.index]) throw Refusal("There is no such quest.");
    checkPlace(visit.world, side.quest, *town);
    if (!isOpen(side.quest)) throw Refusal("You have decided already.");
    // With index 0 the good side runs and 1 - 0 aborts the evil one; with index 1 it is the other
    // way round.
    side.quest[sideNames[side.index]] = "running";
    side.quest[sideNames[1 - side.index]] = "aborted";
    // Both sides have changed, so both are told.
    tellIslandQuest(visit.world, side.quest);
    return nullptr;
}

// Sends the quest's enemies against the active town. The flag "provoked" lets this happen once for
// each quest.
void provoke(const Visit& visit, const Side& side) {
    if (flag(side.quest, "provoked")) throw Refusal("They are on their way already.");
    const Record goal = goalAt(visit.world, side.quest);
    const Seconds way = travelTime(visit.world, 0, tilesBetween(visit.world, visit.town(), goal), side.enemies());
    side.quest["provoked"] = true;
    // The movement has an "origin_name" but no town of origin. reachIslandQuest() recognises by
    // this name that the enemies are coming to the player, and not the player's troops to the
    // quest.
    startMovement(visit.world, {{"type", "attack"},
                                {"origin_name", goal.at("target_name")},
                                {"target_town_id", whole(visit.town(), "id")},
                                {"quest_id", side.questId()},
                                {"arrival_at", visit.world.now() + way},
                                {"units", side.enemies()}});
    visit.session.message = "They are on their way.";
}

// Starts a challenge that then runs by itself. A provoked attack ends when its movement arrives,
// the two others when "done_at" is reached and endWait() is called.
json::value challenge(const Visit& visit) {
    const Side side =
        underWay(visit, sideNamed(visit, "progressable_name"), {"wait_time", "bear_effect", "provoke_attack"});
    if (side.challenge() == "provoke_attack") {
        provoke(visit, side);
    } else {
        // Refuses before usePower(), so a repeated call neither casts the effect again nor moves
        // the end of the wait.
        if (side.quest.contains("done_at")) throw Refusal("You are waiting already.");
        if (side.challenge() == "bear_effect") usePower(visit.world, visit.town(), side.effect(), side.wait());
        side.quest["done_at"] = visit.world.now() + visit.world.lasting(side.wait());
    }
    side.tell();
    return nullptr;
}

// Here the parameter is the id of the quest itself, not that of a side. A quest of another player
// is refused as if it didn't exist.
Record& questAt(const Visit& visit, const char* key) {
    Record* const quest = visit.world.find("island_quests", whole(visit.params, key));
    if (!quest || whole(*quest, "player_id") != visit.playerId()) throw Refusal("There is no such quest.");
    return *quest;
}

// Answers how long units need from the active town to the quest. No side has to be chosen for
// this.
json::value questRuntimes(const Visit& visit) {
    Record& quest = questAt(visit, "island_quest_town_id");
    return landTimes(visit.world, visit.town(), goalAt(visit.world, quest));
}

// Sends troops to the quest, to fight its enemies or to be gathered there. What they achieve is
// decided on arrival, in reachIslandQuest().
json::value sendToQuest(const Visit& visit) {
    World& world = visit.world;
    const bool isAttack = text(visit.params, "sending_type") == "attack";
    // The kind of sending must fit the challenge: an attack needs "attack_npc", a support
    // "collect_units".
    const Side side = underWay(visit, sideIn(world, questAt(visit, "target_id"), "running"),
                               {isAttack ? "attack_npc" : "collect_units"});
    Record movement = goalAt(world, side.quest);
    const Record units = withHeroByType(visit.params.at("params").as_object());
    // Entries without a unit rule, and units with a count of 0, are passed over. Units that aren't
    // of the ground kind are refused either way, catapults just in an attack: 5 of them may go as
    // support.
    for (const auto& [id, count] : units)
        if (const UnitRule* unit = unitRule(id);
            unit && whole(units, id) > 0 && (unit->kind != UnitKind::Ground || (isAttack && id == "catapult")))
            throw Refusal(isAttack ? "Neither ships nor catapults can fight here."
                                   : "Only land units can gather here.");
    // A hero can go along, but not alone.
    if (withoutHero(troopsAmong(units)).empty()) throw Refusal("You have not chosen any units.");
    movement["type"] = isAttack ? "attack" : "support";
    // Leads back to the quest on arrival. The side isn't noted, as the running one is looked up
    // then.
    movement["quest_id"] = side.questId();
    movement["units"] = units;
    sendTroops(world, visit.town(), std::move(movement));
    visit.session.message = isAttack ? "The attack is on its way." : "The support is on its way.";
    return nullptr;
}

// Takes resources from the active town for the challenge. They may come in several deliveries, as
// the row remembers what is left.
json::value bringResources(const Visit& visit) {
    const Side side = underWay(visit, sideNamed(visit, "progressable_name"), {"spend_resources"});
    const Cost missing = side.missing(), sent = costIn(visit.params.at("challenge").as_object());
    // Keeps each amount between 0 and what is missing: of 500 offered for 300 missing, 300 are
    // taken, and a negative offer counts as 0.
    const auto taken = [](std::int64_t offered, std::int64_t wanted) {
        return std::clamp<std::int64_t>(offered, 0, wanted);
    };
    const Cost gift{taken(sent.wood, missing.wood), taken(sent.stone, missing.stone), taken(sent.iron, missing.iron)};
    if (gift == Cost()) throw Refusal("You have chosen no resources.");
    // Paid before the row changes: should the payment be refused, the quest still asks for as much
    // as before.
    pay(visit.world, visit.town(), gift);
    tellTown(visit.world, visit.town());
    const Cost left{missing.wood - gift.wood, missing.stone - gift.stone, missing.iron - gift.iron};
    // With 300 missing and 120 given, 180 remain, and the next call starts from there.
    side.quest["missing"] = asRecord(left);
    left == Cost() ? side.satisfy() : side.tell();
    return nullptr;
}

// How quests begin and end

// Creates the next quest of the table that the player doesn't have.
Record& bringNext(World& world, Id player, Id island, std::string_view after) {
    // Collected before the new row is added, so that the search below sees just the quests the
    // player already has.
    const std::vector<Record*> his = islandQuestsOf(world, player);
    const auto rules = islandQuestRules();
    // A rule is passed over if the player has its quest on some island, or if it is the one to
    // continue from.
    const auto isHis = [&](const IslandQuestRule& rule) {
        return rule.id == after ||
               std::ranges::any_of(his, [&](Record* quest) { return text(*quest, "quest") == rule.id; });
    };
    // If no rule has the id "after", the search ends at rules.size(), which the remainder below
    // turns into 0, the start of the table.
    std::size_t at = std::size_t(std::ranges::find(rules, after, &IslandQuestRule::id) - rules.begin());
    // Walks round the table once at most. With 3 rules and "after" at 1, rule 1 is skipped and
    // rule 2 is taken if it is free. If none is free, the position goes from 1 to 4, and 4 % 3
    // leads back to rule 1, so the player gets a quest again rather than none.
    for (std::size_t tried = 0; tried < rules.size() && isHis(rules[at % rules.size()]); ++tried) ++at;
    Record& quest = world.add("island_quests",
                              {{"player_id", player}, {"quest", rules[at % rules.size()].id}, {"island_id", island}});
    tellIslandQuest(world, quest);
    return quest;
}

// Replaces an undecided quest by the next one on the same island, for gold.
json::value exchange(const Visit& visit) {
    // The client may send the id of either side; halving gives the quest.
    const Id id = whole(visit.params, "island_quest_id") / 2;
    Record* const quest = visit.world.find("island_quests", id);
    if (!quest || whole(*quest, "player_id") != visit.playerId()) throw Refusal("There is no such quest.");
    if (!isOpen(*quest)) throw Refusal("You have decided already.");
    const Id island = islandOfQuest(visit.world, *quest).id;
    if (std::ranges::none_of(visit.world.townsOn(island),
                             [&](Id town) { return ownerOf(visit.world, town) == visit.playerId(); }))
        throw Refusal("You have no city on this island any more.");
    // The gold goes after the checks, so a refusal above costs nothing, and before the old quest
    // is dropped.
    spendGold(visit.world, visit.player, goldFor("exchange_island_quest"));
    // A copy, because the row is destroyed before bringNext() needs the id.
    const std::string old = text(*quest, "quest");
    dropIslandQuest(visit.world, id);
    bringNext(visit.world, visit.playerId(), island, old);
    return nullptr;
}

// Hands out the power of a fulfilled side and ends the quest. The power comes first: if using or
// storing it is refused, the side stays "satisfied" and can be claimed again.
json::value claimReward(const Visit& visit) {
    World& world = visit.world;
    const Side side = sideNamed(visit, "progressable_id");
    if (!side.is("satisfied")) throw Refusal("This quest is not fulfilled.");
    const Record power{{"power_id", side.rule().reward}};
    const std::string action = text(visit.params, "reward_action");
    // "use" casts the power on the active town, and "stash" keeps it for later. With "trash"
    // neither line applies, and the quest closes without a reward.
    if (action == "use") usePower(world, visit.town(), power);
    if (action == "stash") storePower(world, visit.playerId(), power);
    // The player is told of the closed state before the quest disappears.
    side.quest[sideNames[side.index]] = "closed";
    side.tell();
    // giveIslandQuest() continues the table from the last entry here, so the order of this list
    // matters.
    list(visit.player, "closed_island_quests").push_back(side.quest["quest"]);
    visit.player["next_island_quest_at"] = world.now() + world.lasting(calm);
    // Has to be the last step, as the side refers to the row that is destroyed here.
    dropIslandQuest(world, side.questId());
    return nullptr;
}

// Gives the player a quest on the island of the first town, unless one is already there. Both the
// client's first data and the regular upkeep call it, so it must do nothing when nothing is due.
void giveIslandQuest(const Visit& visit) {
    World& world = visit.world;
    const std::vector<Id> towns = world.townsOf(visit.playerId());
    // The test for towns also protects towns.front() below, which needs at least one. While the
    // guide still has a quest to offer, island quests wait.
    if (towns.empty() || !flag(world.settings(), "quests") || isGuided(visit) ||
        whole(visit.player, "next_island_quest_at") > world.now())
        return;
    const Id island = whole(world.get("towns", towns.front()), "island_id");
    const std::vector<Record*> his = islandQuestsOf(world, visit.playerId());
    if (std::ranges::any_of(his, [&](Record* quest) { return islandOfQuest(world, *quest).id == island; })) return;
    const json::array& closed = list(visit.player, "closed_island_quests");
    bringNext(world, visit.playerId(), island, closed.empty() ? "" : std::string_view(closed.back().as_string()));
}

// Also notices when the player has called back troops that a quest had collected.
void watchIslandQuests(const Visit& visit) {
    // Comes first, so that a new quest is already in the list that the loop goes through.
    giveIslandQuest(visit);
    for (Record* quest : islandQuestsOf(visit.world, visit.playerId()))
        if (const auto side = sideIn(visit.world, *quest, "running"); side && side->challenge() == "collect_units")
            if (const std::int64_t count = side->gathered(); count != whole(*quest, "gathered")) {
                (*quest)["gathered"] = count;
                // Told just when the number differs from the last one noted: if 100 were gathered
                // and 40 were called back, 60 is noted and told once. Fulfilling the side is left
                // to gather().
                side->tell();
            }
}

void islandQuestsData(const Visit& visit, Record& data) {
    giveIslandQuest(visit);
    Record states;
    json::array& sides = list(data, "progressables");
    for (Record* quest : islandQuestsOf(visit.world, visit.playerId())) {
        for (const int index : {0, 1}) sides.push_back(Side{visit.world, *quest, index}.record());
        // One state stands for the whole quest: the good side's, unless that was aborted, and then
        // the evil side's. An open quest is "viable" by either.
        const std::string good = text(*quest, "good", "viable");
        states[text(*quest, "quest")] = {{"island_id", islandOfQuest(visit.world, *quest).id},
                                         {"state", good == "aborted" ? text(*quest, "evil", "viable") : good}};
    }
    data["island_quests"] = std::move(states);
}

// Arrivals

void attackQuest(const Side& side, Id movement) {
    // Fights the player's attack against the quest's enemies. Losing it doesn't end the quest, as
    // the survivors are kept for the next attack.
    World& world = side.world;
    const Record& attack = world.table("movements").at(movement);
    Skirmish skirmish{.attack = movement, .defenders = side.enemies(), .where = text(attack, "target_name")};
    // Before the fight, as fight() reads the odds.
    addZeal(world, attack, skirmish.odds);
    skirmish.outcome = fight(troopsIn(attack, "units"), skirmish.defenders, skirmish.odds);
    // Counts the fallen: the defenders from before the fight less those who survived it.
    skirmish.points = peopleOf(skirmish.defenders - skirmish.outcome.defenders);
    skirmish.does = "attacks " + skirmish.where;
    skirmish.raw["recipient_town_is_quest"] = true;
    // Must be written before the side is told, because record() takes the enemies from here. The
    // next attack meets just these.
    side.quest["units"] = skirmish.outcome.defenders;
    skirmish.outcome.isWon ? side.satisfy() : side.tell();
    // The skirmish is moved away here, so its outcome has to be used before.
    endSkirmish(world, std::move(skirmish));
}

// Adds arriving troops to those at the quest, and fulfils the side once there are enough.
void gather(const Side& side, const Record& support) {
    World& world = side.world;
    station(world, whole(support, "origin_town_id"), side.questId(), troopsIn(support, "units"));
    // Noted here as well, so that watchIslandQuests() doesn't tell the same number again.
    side.quest["gathered"] = side.gathered();
    if (side.gathered() < side.wanted()) return side.tell();
    // Sends home the groups from earlier arrivals too, not just the one that came last.
    for (Record* group : groupsIn(world, side.questId())) sendHome(world, *group, troopsAmong(*group));
    side.satisfy();
}

// A quest without a running wait has no "done_at", and so is never due.
Seconds endOfWait(const Record& quest) { return whole(quest, "done_at", Due::never); }

// Called when the time from endOfWait() has come.
void endWait(World& world, Id id) {
    Record& quest = world.table("island_quests").at(id);
    // If no side is running, "done_at" is still removed, or the quest would stay due. In the other
    // case satisfy() removes it.
    if (const auto side = sideIn(world, quest, "running"))
        side->satisfy();
    else
        quest.erase("done_at");
}

// Connects the table's rows with the time at which they are due and with what happens then.
const Due islandQuestDues[] = {{"island_quests", endOfWait, endWait}};

// The calls of the client, with the parameters they take, their answers and the functions above
// that handle them.
const Call<Visit> islandQuestCalls[] = {
    {"ApiIslandQuests.decide", "progressable_name:text, decision:text=good|evil, town_id:int", "", decide},
    {"ApiIslandQuests.challenge", "challenge[]:any, progressable_name:text", "", challenge},
    {"ApiIslandQuests.sendUnits", "target_id:int, params(heroes?:text, {}:int), sending_type:text=attack|support", "",
     sendToQuest},
    {"ApiIslandQuests.challengeResources", "progressable_name:text, challenge(wood:int, stone:int, iron:int)", "",
     bringResources},
    {"ApiIslandQuests.exchange", "island_quest_id:int", "", exchange},
    {"ApiIslandQuests.claimReward", "progressable_id:text, reward_action:text=use|stash|trash, state:text=closed", "",
     claimReward},
    {"ApiMobileIslandQuests.unitRuntimes", "island_quest_town_id:int", "{}:int", questRuntimes},
};

}  // namespace

// Settles the island the first time it is asked for, and writes it to the row, which therefore
// can't be const. Later calls read it from there, even if the town is gone.
const Island& islandOfQuest(World& world, Record& quest) {
    if (!whole(quest, "island_id")) {
        const Record* const town = world.find("towns", whole(quest, "town_id"));
        // If the town isn't found either, the quest lies on island 1.
        quest["island_id"] = town ? whole(*town, "island_id") : 1;
    }
    return world.sea().island(whole(quest, "island_id"));
}

// Describes the quest as the target of a movement. The place is the same that record() uses for
// the coordinates on the map.
Record goalAt(World& world, Record& quest) {
    return {{"target_kind", "quest"},
            {"target_name", text(quest, "name")},
            {"island_id", islandOfQuest(world, quest).id},
            {"place", Archipelago::quest}};
}

// For changes that concern the quest as a whole, such as its beginning or a decision.
void tellIslandQuest(World& world, Record& quest) {
    for (const int index : {0, 1}) Side{world, quest, index}.tell();
}

// The quest must exist, as the result of extract() is used unchecked. References and pointers to
// its row are invalid afterwards.
void dropIslandQuest(World& world, Id id) {
    // The row leaves the table first, but lives on in this variable, since the messages below need
    // its player and id.
    Record quest = std::move(world.table("island_quests").extract(id).mapped());
    for (const int index : {0, 1}) world.gone(whole(quest, "player_id"), "IslandQuest", Side{world, quest, index}.id());
}

// The mark belongs to the quest, so reading one side marks both. A name that fits no side changes
// nothing, which markAsRead() in Quests.cpp relies on when it passes on every id.
void readIslandQuest(World& world, Id player, std::string_view name) {
    for (Record* quest : islandQuestsOf(world, player))
        for (const int index : {0, 1})
            if (Side{world, *quest, index}.name() == name) (*quest)["read"] = true;
}

// Decides what an arrival means: enemies reaching the player's town, troops that come too late, an
// attack on the quest, or support for it.
void reachIslandQuest(World& world, Id id) {
    const Record& movement = world.table("movements").at(id);
    // The quest may have been dropped while the movement was on its way, so both it and its
    // running side can be missing.
    Record* const quest = world.find("island_quests", whole(movement, "quest_id"));
    const auto side = quest ? sideIn(world, *quest, "running") : std::nullopt;
    if (movement.contains("origin_name")) {
        // If the town no longer exists, there is nothing to attack, and the movement just ends.
        world.find("towns", whole(movement, "target_town_id")) ? attackArrives(world, id)
                                                               : void(endMovement(world, id));
        // The challenge was to provoke the attack, so the side is fulfilled however the fight
        // went.
        if (side) side->satisfy();
    } else if (!side) {
        turnRound(world, id);  // the quest is over
    } else if (side->challenge() == "attack_npc") {
        attackQuest(*side, id);
    } else {
        // endMovement() gives back the movement's record, from which gather() takes the units and
        // their town of origin.
        gather(*side, endMovement(world, id));
    }
}

// Besides the calls and dues, the quests take part in the client's first data and in the regular
// upkeep.
extern const Feature islandQuestFeature{
    .calls = islandQuestCalls, .dues = islandQuestDues, .initialData = islandQuestsData, .keepUp = watchIslandQuests};

}  // namespace korvadia::practice
