/*
 * Turns the server's lists of movements, spies, colonizations, conquests and revolts into one kind
 * of object, IngameCommandData. Each parser starts from addCommand(), which fills the shared
 * fields, and then overwrites what differs for its kind. parseCommandList() joins the results and
 * sorts them by arrival, and CommandsMenuBubbleModel depends on that order for its timer. Times
 * are in seconds here.
 */
#include "models/activities/CommandFactory.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// The id has another key in each list, so the caller names it. The returned reference points to
// the object held by the new list entry, so it stays valid when the list grows.
IngameCommandData& addCommand(IngameCommands& all, Json raw, std::string_view idKey) {
    auto& command = *all.emplace_back(make<IngameCommandData>());
    command.id = raw[idKey].text();
    // The fallback of 0 lies in the past, so CommandsMenuBubbleModel drops a command without a
    // time instead of waiting for it.
    command.finishAt = raw["arrival_at"].number(0);
    command.destinationTownName = raw["town_name"].text();
    command.parentScreenId = IngameCommandData::MOVEMENTS_SCREEN;
    command.canFetchAdditionalData = true;
    return command;
}

// Adds a movement. Its "town" is the town at the other end of the way, whichever the direction.
IngameCommandData& addMovement(IngameCommands& all, Json raw, std::string_view idKey) {
    auto& command = addCommand(all, raw, idKey);
    command.commandType = raw["type"].text();
    command.commandName = raw["command_name"].text();
    // Replaces the name that addCommand() read from "town_name", because movements keep it inside
    // the nested "town".
    command.destinationTownName = raw["town"]["name"].text();
    return command;
}

void parseTroopMovements(Json movements, IngameCommands& all) {
    for (const Json raw : movements.items()) {
        auto& command = addMovement(all, raw, "command_id");
        command.isIncoming = raw["incoming"].flag();
        command.isIncomingAttack = raw["incoming_attack"].flag();
        command.set_isCancelable(raw["cancelable"].flag());
        command.capOfInvisibilityEffectiveUntilInSeconds = raw["cap_of_invisibility_effective_until"].number();
        command.detailScreenID = IngameCommandData::STANDARD_DETAIL_SCREEN;

        const Json town = raw["town"];
        // The flag is set for the far end of the way: the origin if the command comes in, the
        // destination if it goes out. An incoming command from an ordinary town gets
        // isOriginOpenable = true; a farm, a quest or an attack spot gets false.
        command.isAttackOnAttackSpot = town["is_attack_spot"].flag();
        (command.isIncoming ? command.isOriginOpenable : command.isDestinationOpenable) =
            !command.isAttackOnAttackSpot && !town["is_farm"].flag() && !town["is_quest"].flag();
    }
}

void parseSpying(Json spies, IngameCommands& all) {
    for (const Json raw : spies.items()) {
        auto& command = addCommand(all, raw, "spying_id");
        command.commandType = IngameCommandData::ATTACK_SPY;
        command.commandName = _gettext("Espionage");
        command.isCancelable = raw["cancelable"].flag();
        command.canFetchAdditionalData = false;
    }
}

void parseColonizations(Json colonizations, IngameCommands& all) {
    for (const Json raw : colonizations.items()) {
        auto& command = addCommand(all, raw, "colonization_id");
        // A value of 0 means that the ship is still sailing. With an arrival at 1000 and no
        // finishing time, finishAt stays 1000; with a finishing time of 5000, the founding has
        // begun and finishAt becomes 5000.
        const double foundedAt = raw["colonization_finished_at"].number(0);
        command.commandType = IngameCommandData::COLONIZATION;
        command.commandName = foundedAt ? _gettext("Colonization has begun") : _gettext("Colony ship is on its way");
        command.destinationTownName = _gettext("City foundation");
        if (foundedAt) command.finishAt = foundedAt;
    }
}

void parseConquests(Json conquests, IngameCommands& all) {
    for (const Json raw : conquests.items()) {
        auto& command = addCommand(all, raw, "unit_id");
        command.becomeTakeover();
        // The end of the conquest takes the place of the arrival time that addCommand() read.
        command.finishAt = raw["conquest_finished_at"].number(0);
        command.destinationTownID = raw["current_town_id"].integer();
        command.originTownID = raw["home_town_id"].integer();
    }
}

void parseRevolts(Json revolts, bool isIncoming, IngameCommands& all) {
    for (const bool isArising : {true, false})
        for (const Json raw : revolts[isArising ? "arising" : "running"].items()) {
            auto& command = addCommand(all, raw, "revolt_id");
            command.becomeRevolt(raw, isArising);
            command.isIncoming = isIncoming;
            // NaN compares false with every number, so it would upset the sort by arrival, and the
            // model's check for finished commands would never remove the entry.
            if (std::isnan(command.finishAt)) command.finishAt = 0;
        }
}

}  // namespace

IngameCommands CommandFactory::parseCommandList(Json bubble) {
    IngameCommands all;
    parseTroopMovements(bubble["unit_movements"], all);
    parseSpying(bubble["spy_movements"], all);
    parseColonizations(bubble["colonization_commands"], all);
    parseConquests(bubble["conqueror_units"], all);
    parseRevolts(bubble["revolts"]["beyond"], false, all);
    parseRevolts(bubble["revolts"]["in_current_town"], true, all);
    // Being stable, the sort leaves commands with equal arrival times in the order of the parsers
    // above, so the list doesn't jump between two answers with the same content.
    std::ranges::stable_sort(all, IngameCommandData::compareCommandsByArrivalTime);
    return all;
}

IngameCommands CommandFactory::parseTakeoverFormatMovements(Json movements) {
    IngameCommands all;
    for (const Json raw : movements.items()) {
        auto& command = addMovement(all, raw, "id");
        command.isIncoming = true;
        command.destinationTownID = raw["town"]["id"].integer();
    }
    // Stays in the server's order, so a caller can't take the first entry for the earliest.
    return all;
}

}  // namespace korvadia
