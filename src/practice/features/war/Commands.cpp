/*
 * Answers the player's calls about single commands: it lists and details them, calls troops and
 * spies back, casts spells on attacks under way and shows sieges. An id arrives as text and
 * becomes a row through anyCommand; namedCommand then hides what does not concern the player, and
 * namedTroops hides spies as well. A row that is missing or hidden gives null in commandDetails
 * and an empty offer in commandSpells, while the calls that change something refuse. The offer of
 * spells and the casting share canCastOn, so both follow the same rules.
 */
#include <charconv>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Gods.h"

// The player's questions about movements and sieges, and what the player can do to them.
namespace korvadia::practice {
namespace {

// The ids come as texts. Null: the command is over.
Record* anyCommand(const Visit& visit, const char* table, const char* key) {
    const std::string written = text(visit.params, key);
    Id id = 0;
    // The whole text has to be a number: in "12x" reading stops at the x, before the end, and the
    // result is null. If nothing is read or the number is too large for an Id, id keeps its 0 and
    // the search is for row 0.
    if (std::from_chars(written.data(), written.data() + written.size(), id).ptr != written.data() + written.size())
        return nullptr;
    return visit.world.find(table, id);
}

// Null: the command is over, or the player may not know of it.
Record* namedCommand(const Visit& visit, const char* table, const char* key) {
    // A command of strangers looks the same to the caller as one that has ended, so the answer
    // does not betray that it exists.
    Record* const command = anyCommand(visit, table, key);
    return command && concerns(visit.world, *command, visit.playerId()) ? command : nullptr;
}

bool isSpy(const Record& movement) { return text(movement, "type") == "spy"; }

// A spy gives null even to the player who sent it, so commandSpells offers nothing for it and
// castOnCommand says that the command no longer exists.
Record* namedTroops(const Visit& visit, const char* key) {
    Record* const movement = namedCommand(visit, "movements", key);
    return movement && !isSpy(*movement) ? movement : nullptr;
}

json::value commandOverview(const Visit& visit) {
    World& world = visit.world;
    // The advisor is checked before any row is read; without it the player gets a refusal, not an
    // empty list.
    if (!hasAdvisor(world, visit.player, "curator")) throw Refusal("You need the administrator for this overview.");
    json::array commands;
    for (const auto& [id, movement] : world.table("movements"))
        if (concerns(world, movement, visit.playerId()))
            commands.push_back(commandRecord(world, movement, visit.playerId()));
    // Revolts share this table with sieges and are listed as well, whereas namedSiege turns them
    // away. The list keeps the order of the tables, movements first, and is not sorted by time.
    for (const auto& [id, takeover] : world.table("takeovers"))
        if (concerns(world, takeover, visit.playerId()))
            commands.push_back(takeoverCommandRecord(world, takeover, visit.playerId()));
    return {{"commands", std::move(commands)}};
}

// A report belongs to one player. Whoever else looks at the same movement gets an empty list, so
// the list never holds more than one entry.
json::array reportsOfCommand(const Visit& visit, const Record& movement) {
    const Record* const report = visit.world.find("reports", whole(movement, "report_id"));
    if (!report || whole(*report, "player_id") != visit.playerId()) return {};
    return json::array({Record{{"id", whole(*report, "id")},
                               {"subject", text(*report, "subject")},
                               {"timestamp", whole(*report, "created_at")}}});
}

// Starts from anyCommand and not from namedCommand, because a movement that does not concern the
// player may still be visible at a temple. Spies stay hidden in both cases.
json::value commandDetails(const Visit& visit) {
    const Record* const movement = anyCommand(visit, "movements", "command_id");
    if (!movement || isSpy(*movement)) return nullptr;
    if (!concerns(visit.world, *movement, visit.playerId()) && !isSeenAtTemple(visit, *movement)) return nullptr;
    Record listed = commandRecord(visit.world, *movement, visit.playerId());
    // The names of the units come from the movement, but a unit is shown only if commandRecord
    // listed it for this player, and with the count given there. Reading the counts from the
    // movement would reveal what commandRecord holds back.
    Record units;
    for (const auto& [unit, count] : troopsIn(*movement, "units"))
        if (listed.contains(unit)) units[unit] = listed[unit];
    Record command{{"sender_name", listed["origin_town_player_name"]},
                   {"sender_id", listed["origin_town_player_id"]},
                   {"receiver_name", listed["destination_town_player_name"]},
                   {"receiver_id", listed["destination_town_player_id"]}};
    // These are copied as they stand, so power_id may be null, which the answer's shape allows.
    for (const char* key :
         {"origin_town_name", "origin_town_id", "destination_town_name", "destination_town_id", "power_id"})
        command[key] = listed[key];
    // The shape asks for plain numbers here, so whole is used: booty that commandRecord leaves out
    // goes out as 0 and not as null.
    for (const char* key : {"booty_id", "booty_wood", "booty_stone", "booty_iron", "booty_favor"})
        command[key] = whole(listed, key);
    return {{"units", units},
            {"reports", reportsOfCommand(visit, *movement)},
            {"cancelable", flag(listed, "cancelable")},
            {"own_command", flag(listed, "own_command")},
            {"command", command}};
}

// Calling back

Record& commandToCancel(const Visit& visit, bool ofSpy) {
    // Uses namedCommand, since namedTroops would hide the spies that cancelEspionage needs. The
    // kind must match ofSpy, because the two callers undo a command in different ways: troops turn
    // round, a spy's movement ends at once.
    Record* const movement = namedCommand(visit, "movements", "id");
    if (!movement || isSpy(*movement) != ofSpy) throw Refusal("This command no longer exists.");
    // To be concerned by a command is not enough to call it back; isCancelable decides for this
    // player.
    if (!isCancelable(visit.world, *movement, visit.playerId()))
        throw Refusal("This command can't be called back any more.");
    return *movement;
}

json::value cancelCommand(const Visit& visit) {
    // turnRound gives back the row of the returning troops, which gets the same type as the troops
    // that liftSiege sends home.
    turnRound(visit.world, whole(commandToCancel(visit, false), "id"))["type"] = "abort";
    return nullptr;
}

json::value cancelEspionage(const Visit& visit) {
    // The movement ends here without a way back, and its row comes out by value, so the iron and
    // the home town can still be read from the copy.
    const Record spy = endMovement(visit.world, whole(commandToCancel(visit, true), "id"));
    Record& home = visit.world.get("towns", whole(spy, "origin_town_id"));
    // The iron that went along returns to the hidden store, not to the town's open resources: 1000
    // hidden and 500 on the way make 1500.
    home["hidden_iron"] = whole(home, "hidden_iron") + whole(spy, "iron");
    tellTown(visit.world, home);
    return nullptr;
}

// Spells

// Whoever is attacked can only harm the attackers.
bool canCastOn(const Visit& visit, const PowerRule& power, const Record& movement) {
    // True if somebody else sent the movement and the player holds its target. During a siege that
    // is the besieger, not the owner of the town.
    const bool isEnemys = senderOf(visit.world, movement) != visit.playerId() &&
                          holderOfTown(visit.world, whole(movement, "target_town_id")) == visit.playerId();
    // A movement carries at most one spell, so one that already has a power_id takes no other.
    // Helpful spells fail on an enemy's attack, harmful ones pass whoever sent it.
    return power.target == SpellTarget::Movement && isAttack(movement) && text(movement, "power_id").empty() &&
           worships(visit.world, visit.playerId(), power.god) && (power.is(PowerRule::Harmful) || !isEnemys);
}

// The price goes out with each spell, but the player's favor is not compared with it here, so a
// spell may be offered that the player cannot pay for yet.
json::value commandSpells(const Visit& visit) {
    Record offered;
    if (const Record* const movement = namedTroops(visit, "command_id"))
        for (const PowerRule& power : powerRules())
            if (canCastOn(visit, power, *movement)) offered[power.id] = {{"favor", power.favor}};
    return {{"powers_of_gods", offered}};
}

json::value castOnCommand(const Visit& visit) {
    Record* const movement = namedTroops(visit, "id");
    if (!movement) throw Refusal("This command no longer exists.");
    const PowerRule* const power = powerRule(text(visit.params, "power_id"));
    // The check is repeated because the movement may have got a spell or ended since the offer was
    // made, and because the client may name any power.
    if (!power || !canCastOn(visit, *power, *movement)) throw Refusal("This spell can't be cast on this command.");
    // Payment comes before the mark on the movement: if payForSpell throws, the movement stays
    // without a spell.
    payForSpell(visit.world, visit.player, *power);
    (*movement)["power_id"] = power->id;
    return nullptr;
}

// Sieges

const Record& namedSiege(const Visit& visit, const Record* siege) {
    // Takes a pointer so that callers can pass on a failed search as it is. No siege, a revolt and
    // a siege of strangers all end in the same refusal.
    if (!siege || text(*siege, "type") == "revolt" || !concerns(visit.world, *siege, visit.playerId()))
        throw Refusal("This conquest is over.");
    return *siege;
}

json::value conquestInfo(const Visit& visit) {
    const Record& siege = namedSiege(visit, namedCommand(visit, "takeovers", "command_id"));
    // The public_id is an empty text as long as the siege is not published.
    return {{"command", {{"units", besiegers(visit.world, siege)}}}, {"public_id", text(siege, "public_id")}};
}

json::value conquestMovements(const Visit& visit) {
    const Id town = whole(visit.params, "besieged_town_id");
    // Called for its refusal alone; the siege it returns is not needed.
    namedSiege(visit, siegeOf(visit.world, town));
    json::array movements;
    // formatMovements gives full records, of which just the fields named in the call's shape go
    // out. The id becomes a text here.
    for (json::value& listed : formatMovements(visit.world, town, visit.playerId())) {
        Record& movement = listed.as_object();
        movements.push_back({{"id", std::to_string(whole(movement, "id"))},
                             {"type", movement["type"]},
                             {"command_name", movement["command_name"]},
                             {"arrival_at", movement["arrival_at"]},
                             {"town", movement["town"]}});
    }
    return {{"format_movements", std::move(movements)}};
}

// Kept as an object of its own because the table below holds only the pointer from c_str. It must
// stand before the table, as objects of one file are initialized in their order.
const std::string overviewShape = "commands[](" + commandShape() + ")";

// For getCommandAsArray, orNull goes with the null that commandDetails returns for a command that
// is over or hidden.
const Call<Visit> commandCalls[] = {
    {"ApiOverviews.getCommandOverview", "", overviewShape.c_str(), commandOverview, {.version = 2}},
    {"ApiCommands.getCommandAsArray",
     "command_id:text",
     "units{}:int, reports[](id:int, subject:prose, timestamp:int), cancelable:bool, own_command:bool, "
     "command(origin_town_name:text, origin_town_id:int, sender_name:text, sender_id:int, destination_town_name:text, "
     "destination_town_id:int, receiver_name:text, receiver_id:int, power_id:text|null, booty_id:int, booty_wood:int, "
     "booty_stone:int, booty_iron:int, booty_favor:int)",
     commandDetails,
     {.version = 3, .orNull = true}},
    {"ApiCommands.cancelCommand", "id:text", "", cancelCommand},
    {"ApiCommands.cancelEspionage", "id:text", "", cancelEspionage},
    {"ApiCommands.god", "command_id:text", "powers_of_gods{}.favor:int", commandSpells},
    {"ApiCommands.cast", "id:text, power_id:text", "", castOnCommand},
    {"ApiCommands.getConquestInfo",
     "command_id:text",
     "command.units{}:int, public_id:text",
     conquestInfo,
     {.version = 2}},
    {"ApiCommands.getConquestMovements", "besieged_town_id:int",
     "format_movements[](id:text, type:text, command_name:prose, arrival_at:number, town(name:text, id:int))",
     conquestMovements},
};

}  // namespace

// Hands the table of calls to the rest of the program.
extern const Feature commandFeature{.calls = commandCalls};

}  // namespace korvadia::practice
