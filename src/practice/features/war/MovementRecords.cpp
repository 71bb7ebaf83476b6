// The records of movements, sieges and revolts for the client.

#include "practice/Sayings.h"
#include "practice/Town.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// Empty if there is no such player, as for a place without an owner.
std::string nameOfPlayer(World& world, Id id) {
    const Record* player = world.find("players", id);
    return player ? text(*player, "name") : "";
}

std::string nameOfPlace(World& world, Id id) {
    const Record* place = townOrTemple(world, id);
    return place ? text(*place, "name") : "";
}

// A name stored in the row goes first, so a movement whose origin can't be looked up by its id
// still shows one.
std::string originName(World& world, const Record& movement) {
    return movement.contains("origin_name") ? text(movement, "origin_name")
                                            : nameOfPlace(world, whole(movement, "origin_town_id"));
}

// Tries the stored name, then the general words for a free place, and only then looks the id up. A
// row with an island_id has no target town to look up.
std::string targetName(World& world, const Record& movement) {
    if (movement.contains("target_name")) return text(movement, "target_name");
    return movement.contains("island_id") ? saidIn(world, "Uninhabited place")
                                          : nameOfPlace(world, whole(movement, "target_town_id"));
}

// The order matters: a way through a portal hides all other kinds, and only a plain "attack" is
// split further. An attack on a village is a farm_attack even with ships; elsewhere one ship among
// the units makes it attack_sea. Types such as "support" or "revolt" pass unchanged.
std::string shownType(const Record& movement) {
    const std::string type = text(movement, "type");
    if (movement.contains("portal_id")) return isAttack(movement) ? "portal_attack_olympus" : "portal_support_olympus";
    if (type == "spy") return "attack_spy";
    if (type != "attack") return type;
    if (text(movement, "target_kind") == "village") return "farm_attack";
    return hasShips(troopsIn(movement, "units")) ? "attack_sea" : "attack_land";
}

// The way home is a "Return" whatever the type. A type that isn't in the list, such as a plain
// attack, falls through to "Attack".
const char* shownName(const Record& movement) {
    constexpr std::pair<std::string_view, const char*> names[] = {
        {"attack_takeover", "Conquest"},  {"revolt", "Revolt"},    {"support", "Support"}, {"spy", "Espionage"},
        {"colonization", "Colonization"}, {"illusion", "Illusion"}};
    if (flag(movement, "returning")) return "Return";
    for (const auto& [type, name] : names)
        if (text(movement, "type") == type) return name;
    return "Attack";
}

// The target of an illusion sees an attack.
Record asSeen(World& world, Record movement, Id player) {
    // Works on its own copy, so the row in the table stays an illusion. With the type "attack",
    // shownType goes on to choose land or sea by the units.
    if (text(movement, "type") == "illusion" && senderOf(world, movement) != player) movement["type"] = "attack";
    return movement;
}

void addInvisibility(World& world, const Record& movement, Record& record) {
    // The middle of the way: started at 1000 and arriving at 1600 gives 1300.
    record["cap_of_invisibility_effective_until"] =
        (whole(movement, "started_at", world.now()) + whole(movement, "arrival_at")) / 2;
}

// The members that the records of a movement and of a takeover share. On the way home start and target are exchanged.
Record bothEnds(World& world, const Record& row, Id player) {
    Id origin = whole(row, "origin_town_id"), target = whole(row, "target_town_id");
    std::string from = originName(world, row), to = targetName(world, row);
    // Must be settled before the exchange below, as it asks who sent the troops and not where they
    // come from now.
    const bool isOwn = ownerOf(world, origin) == player;
    // An attack from town 1 on town 2 shows 2 as its origin and 1 as its destination on the way
    // home, but remains the sender's own command.
    if (flag(row, "returning")) {
        std::swap(origin, target);
        std::swap(from, to);
    }
    // Read after the exchange, so on the way home the "sender" is the owner of the place that the
    // troops are leaving.
    const Id sender = ownerOf(world, origin), receiver = ownerOf(world, target);
    // cancelable is only a start value: commandRecord replaces it, while takeovers keep the false.
    Record record{{"id", whole(row, "id")},
                  {"cmd_return", flag(row, "returning") || !isOwn},  // whether it comes towards the player
                  {"cancelable", false},
                  {"own_command", isOwn},
                  {"origin_town_id", origin},
                  {"origin_town_name", from},
                  {"origin_town_player_id", sender},
                  {"origin_town_player_name", nameOfPlayer(world, sender)},
                  {"destination_town_id", target},
                  {"destination_town_name", to},
                  {"destination_town_player_id", receiver},
                  {"destination_town_player_name", nameOfPlayer(world, receiver)},
                  {"is_attack_spot", text(row, "target_kind") == "camp"},
                  {"is_quest", text(row, "target_kind") == "quest"}};
    // Temples, free places and vanished towns get no link.
    if (world.find("towns", origin))
        record["townurl_base64_origin"] = "<a href=\"#" + std::to_string(origin) + "\"></a>";
    // The units of a foreign attack stay hidden from the player. Otherwise their counts are added
    // as members of the record itself, one for each unit.
    const bool isFriendly = isOwn || text(row, "type") == "support";
    return isFriendly ? record + troopsIn(row, "units") : record;
}

Record troopsRow(World& world, const Record& movement, Id player, bool isHome) {
    const std::string kind = text(movement, "target_kind");
    // An attack between two towns of the same player is a threat to its target but isn't
    // disguised. Disguised rows all look alike, so the target can't tell a conquest or a revolt
    // from a plain attack here.
    const bool isThreat = !isHome && isAttack(movement), isDisguised = isThreat && senderOf(world, movement) != player;
    // The town in the row is the other end: the target if seen from home, the origin if seen from
    // the target.
    Record row{{"command_id", whole(movement, "id")},
               {"type", isDisguised ? "attack_incoming" : shownType(movement)},
               {"command_name", isDisguised ? "Attack" : shownName(movement)},
               {"arrival_at", whole(movement, "arrival_at")},
               {"cancelable", isHome && isCancelable(world, movement, player)},
               {"incoming", !isHome || flag(movement, "returning")},
               {"incoming_attack", isThreat},
               {"town",
                {{"name", isHome ? targetName(world, movement) : originName(world, movement)},
                 {"is_attack_spot", kind == "camp"},
                 {"is_farm", kind == "village"},
                 {"is_quest", kind == "quest" || movement.contains("origin_name")}}}};
    if (movement.contains("started_at")) addInvisibility(world, movement, row);
    return row;
}

void addMovement(World& world, const Record& movement, const Record& town, Record& commands) {
    const Id id = whole(movement, "id"), player = whole(town, "player_id");
    const bool isHome = whole(movement, "origin_town_id") == whole(town, "id");
    // Troops on their way home no longer come to the target, so they show only in their home town.
    const bool isComing = whole(movement, "target_town_id") == whole(town, "id") && !flag(movement, "returning");
    const std::string type = text(movement, "type");
    // The target town gets no row for a spy: neither this branch nor the last one lets it through.
    if (type == "spy" && isHome) {
        Record& spies = part(commands, "spy_movements");
        // The spies are an object with running numbers as keys, "0", "1" and so on, so the size
        // before the insertion is the next key.
        spies.emplace(std::to_string(spies.size()), Record{{"spying_id", "espionage_" + std::to_string(id)},
                                                           {"arrival_at", whole(movement, "arrival_at")},
                                                           {"cancelable", isCancelable(world, movement, player)},
                                                           {"town_name", targetName(world, movement)}});
    } else if (type == "colonization" && isHome) {
        list(commands, "colonization_commands")
            .push_back(Record{{"colonization_id", id},
                              {"colonization_finished_at", whole(movement, "founded_at")},
                              {"arrival_at", whole(movement, "arrival_at")}});
    } else if (type != "spy" && (isHome || isComing)) {
        // An attack that returns to this town still has it as its origin, and so comes here as
        // well.
        list(commands, "unit_movements").push_back(troopsRow(world, movement, player, isHome));
    }
}

void addTakeover(World& world, const Record& takeover, Id town, Record& commands) {
    // The rows of all towns pass through here; one that has this town at neither end adds nothing.
    const bool isHome = whole(takeover, "origin_town_id") == town, isHere = whole(takeover, "target_town_id") == town;
    if (text(takeover, "type") == "revolt" && (isHome || isHere)) {
        // If the revolt is in this town it names the origin, or else the target. One with
        // started_at 1001 is arising at the time 1000 and running from 1001 on.
        Record& side = part(part(commands, "revolts"), isHere ? "in_current_town" : "beyond");
        list(side, whole(takeover, "started_at") > world.now() ? "arising" : "running")
            .push_back(Record{{"revolt_id", whole(takeover, "id")},
                              {"started_at", whole(takeover, "started_at")},
                              {"finished_at", whole(takeover, "finished_at")},
                              {"town_name", isHere ? originName(world, takeover) : targetName(world, takeover)}});
    } else if (isHome) {
        // Only the besiegers' home town lists a siege here; the besieged town gets no entry from
        // this function.
        list(commands, "conqueror_units")
            .push_back(Record{{"unit_id", whole(takeover, "id")},
                              {"conquest_finished_at", whole(takeover, "finished_at")},
                              {"town_name", targetName(world, takeover)},
                              {"current_town_id", whole(takeover, "target_town_id")},
                              {"home_town_id", town}});
    }
}

}  // namespace

Record commandRecord(World& world, const Record& actual, Id player) {
    // Comes first, so that all that follows is made from the disguised copy.
    const Record movement = asSeen(world, actual, player);
    Record record = bothEnds(world, movement, player);
    // The same form as spying_id in addMovement, so both records name the spy alike.
    if (text(movement, "type") == "spy") record["id"] = "espionage_" + std::to_string(whole(movement, "id"));
    record["type"] = shownType(movement);
    record["command_type"] = "command";
    record["command_name"] = shownName(movement);
    // A colony ship that has begun to found a town shows the end of the founding instead of its
    // arrival.
    record["arrival_at"] = whole(movement, "founded_at", whole(movement, "arrival_at"));
    record["cancelable"] = isCancelable(world, movement, player);
    // Null rather than left out if no spell goes along.
    record["power_id"] = movement.contains("power_id") ? movement.at("power_id") : json::value();
    if (movement.contains("started_at")) addInvisibility(world, movement, record);
    if (text(movement, "target_kind") == "village") record["farm_town_name"] = targetName(world, movement);
    // The booty is told only if the row has it as an object. A kind that it lacks counts as 0.
    if (const json::value* booty = movement.if_contains("booty"); booty && booty->is_object()) {
        record["booty_id"] = whole(movement, "id");
        for (const std::string kind : {"wood", "stone", "iron", "favor"})
            record["booty_" + kind] = whole(booty->get_object(), kind);
    }
    return record;
}

Record takeoverCommandRecord(World& world, const Record& takeover, Id player) {
    // A row without a type counts as a siege.
    const std::string type = text(takeover, "type", "attack_takeover");
    Record record = bothEnds(world, takeover, player);
    // Takeovers and movements are separate tables, so their ids may be equal. The type in front,
    // as in "revolt_12", keeps them apart.
    record["id"] = type + "_" + std::to_string(whole(takeover, "id"));
    record["type"] = type;
    record["command_type"] = type;
    record["command_name"] = type == "revolt" ? "Revolt" : "Conquest";
    record["started_at"] = whole(takeover, "started_at");
    record["finished_at"] = whole(takeover, "finished_at");
    // The client gets the end of the takeover as its arrival.
    record["arrival_at"] = whole(takeover, "finished_at");
    return record;
}

Record arrivalRecord(World& world, const Record& movement, Id player) {
    Record record = commandRecord(world, movement, player);
    // Taken from the row itself and not from the exchanged ends, so this is always the town that
    // sent the movement.
    record["town"] = {{"id", whole(movement, "origin_town_id")}, {"name", originName(world, movement)}};
    return record;
}

json::array formatMovements(World& world, Id town, Id player) {
    json::array records;
    // movementsTo has already sorted them by arrival and left out spies and those on their way
    // home.
    for (const Record* movement : movementsTo(world, town)) records.push_back(arrivalRecord(world, *movement, player));
    return records;
}

// Describes what commandRecord, takeoverCommandRecord and arrivalRecord make; a member added there
// belongs here too. A question mark stands at members that some records lack. The id may be text
// because of spies and takeovers, and the last entry covers the unit counts.
std::string commandShape() {
    return "id:int|text, type:text, command_type:text, command_name:prose, arrival_at:number, started_at?:number, "
           "finished_at?:number, cmd_return:bool, cancelable:bool, own_command:bool, origin_town_id:int, "
           "origin_town_name:text, origin_town_player_id:int, origin_town_player_name:text, town?(id:int, name:text), "
           "destination_town_id:int, destination_town_name:text, farm_town_name?:text, destination_town_player_id:int, "
           "destination_town_player_name:text, power_id?:text|null, booty_id?:int, booty_wood?:int, booty_stone?:int, "
           "booty_iron?:int, booty_favor?:int, cap_of_invisibility_effective_until?:number, "
           "townurl_base64_origin?:text, is_attack_spot:bool, is_quest:bool, {}:int";
}

Record travellersRecord(World& world, const Record& movement) {
    // Troops on their way are in no town, hence the null. The hero is left out of the counts.
    const Record group{{"id", whole(movement, "id")},
                       {"home_town_id", whole(movement, "origin_town_id")},
                       {"current_town_id", nullptr}};
    return unitsRecord(world, group + withoutHero(troopsIn(movement, "units")));
}

Record noCommands() {
    // Both sides of the revolts start from this, so the client finds empty lists, not missing
    // ones, in a quiet town.
    const Record none{{"arising", json::array()}, {"running", json::array()}};
    return {{"synced", true},
            {"attack_commands_count", 0},
            {"incoming_attacks_total", 0},
            {"unit_movements", json::array()},
            {"spy_movements", Record()},
            {"colonization_commands", json::array()},
            {"conqueror_units", json::array()},
            {"revolts", {{"beyond", none}, {"in_current_town", none}}}};
}

Record commandsOf(World& world, const Record& town) {
    const Id player = whole(town, "player_id");
    Record commands = noCommands();
    std::int64_t threats = 0;
    for (const auto& [id, movement] : world.table("movements")) {
        addMovement(world, movement, town, commands);
        // Counts the attacks of others on all towns of the player, whereas attack_commands_count
        // is for this town alone. A true comparison adds 1.
        threats += isAttack(movement) && ownerOf(world, whole(movement, "target_town_id")) == player &&
                   senderOf(world, movement) != player;
    }
    for (const auto& [id, takeover] : world.table("takeovers"))
        addTakeover(world, takeover, whole(town, "id"), commands);
    commands["attack_commands_count"] = outgoingAttacks(world, whole(town, "id"));
    commands["incoming_attacks_total"] = threats;
    return commands;
}

}  // namespace korvadia::practice
