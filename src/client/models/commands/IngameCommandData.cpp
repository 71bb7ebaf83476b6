/*
 * Turns the server's JSON about troop movements, revolts and conquests into IngameCommandData
 * objects. parseData reads the general fields, lets a revolt or takeover rewrite some of them, and
 * then reads towns, booty and units. Reports and castable powers come from separate JSON through
 * parseReports and parsePowers, which replace their lists on each call.
 */
#include "models/commands/IngameCommandData.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "models/gods/DataPowers.h"
#include "models/heroes/StaticHeroData.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"

namespace korvadia {

IngameCommands IngameCommandData::parseList(Json commands, double currentServertimeMs) {
    IngameCommands all;
    for (const Json command : commands.items())
        all.emplace_back(make<IngameCommandData>())->parseData(command, currentServertimeMs);
    return all;
}

void IngameCommandData::parseData(Json command, double currentServertimeMs) {
    parentScreenId = OVERVIEW_SCREEN;
    detailScreenID = STANDARD_DETAIL_SCREEN;
    id = command["id"].text();
    // Only a command whose id arrives as a number allows further data to be fetched; a text id
    // doesn't.
    canFetchAdditionalData = command["id"].isInteger();
    commandType = command["type"].text();
    commandName = command["command_name"].text();
    finishAt = command["arrival_at"].number();

    const std::string kind = command["command_type"].text();
    // The server time is in milliseconds and started_at in seconds. At 5000000 ms, a revolt with
    // started_at 5060 is still arising, while one with 5000 is already running.
    if (commandType == REVOLT && kind != "command")
        becomeRevolt(command, command["started_at"].integer() > toInt(currentServertimeMs / 1000));
    // Runs after the revolt check, so a takeover has the last word on type, name and detail
    // screen. Both must come before parseTownData, which looks at commandType.
    if (kind == ATTACK_TAKEOVER) becomeTakeover();

    isIncoming = command["cmd_return"].flag();
    isCancelable = command["cancelable"].flag();
    isOwnCommand = command["own_command"].flag();
    parseTownData(command);
    senderName = command["origin_town_player_name"].text();
    senderID = command["origin_town_player_id"].integer();
    receiverName = command["destination_town_player_name"].text();
    receiverID = command["destination_town_player_id"].integer();
    // The origin can be opened only if the server sent a link for it.
    isOriginOpenable = command["townurl_base64_origin"].text().find("<a href=") != std::string::npos;
    isAttackOnAttackSpot = command["is_attack_spot"].flag();
    isAttackOnIslandQuest = command["is_quest"].flag();
    isDestinationOpenable = !isAttackOnAttackSpot && !isAttackOnIslandQuest;

    powerID = command["power_id"].text();
    capOfInvisibilityEffectiveUntilInSeconds = command["cap_of_invisibility_effective_until"].number();
    parseBooty(command);
    parseUnits(command);
}

void IngameCommandData::becomeRevolt(Json revolt, bool isArising) {
    commandType = isArising ? ARISING_REVOLT : RUNNING_REVOLT;
    commandName = isArising ? _gettext("A revolt is being started") : _gettext("A revolt has started");
    // An arising revolt counts down to its start, a running one to its end.
    finishAt = revolt[isArising ? "started_at" : "finished_at"].number();
    detailScreenID.clear();
}

void IngameCommandData::becomeTakeover() {
    constexpr std::string_view prefix = "attack_takeover_";
    // Leaves the bare id: "attack_takeover_123" becomes "123". An id without the prefix stays as
    // it is.
    if (const auto at = id.find(prefix); at != id.npos) id.erase(at, prefix.size());
    commandType = RUNNING_TAKEOVER;
    commandName = _gettext("The conquest has started");
    detailScreenID = TAKEOVER_DETAIL_SCREEN;
}

void IngameCommandData::parseTownData(Json command) {
    originTownName = command["origin_town_name"].text();
    originTownID = command["origin_town_id"].integer();
    if (command.has("town")) {
        destinationTownName = command["town"]["name"].text();
        destinationTownID = command["town"]["id"].integer();
    } else {
        // Attacks on farming villages carry the target's name under a key of their own, but the id
        // under the usual one.
        destinationTownName = command[commandType == ATTACK_FARM ? "farm_town_name" : "destination_town_name"].text();
        destinationTownID = command["destination_town_id"].integer();
    }
}

void IngameCommandData::parseUnits(Json counts) {
    // After this the list exists even if the command has no units.
    units.emplace();
    for (const auto& [key, count] : counts.members()) {
        // The counts lie among the command's other fields, so each key is tested: a field such as
        // "cancelable" is no unit or hero and is skipped, as is a count of 0.
        if (count.integer() <= 0 || !(DataUnits::isValidUnitId(key) || HeroTypes::HERO_TYPES.contains(key))) continue;
        units->emplace_back(UnitsHelper::getAnyUnitAsAUnitVo(key))->total = count.integer();
    }
    // Units with an equal sort index keep the order in which they were read.
    std::ranges::stable_sort(*units, AUnitVo::sortBySortIndex);
}

void IngameCommandData::parseBooty(Json command) {
    // A booty id of 0 means no booty, and bootyResources is left untouched.
    if (command["booty_id"].integer() == 0) return;
    bootyResources = make<ResourcesVo>(command["booty_wood"].integer(), command["booty_stone"].integer(),
                                       command["booty_iron"].integer());
    bootyResources->favor = command["booty_favor"].integer();
}

void IngameCommandData::parseReports(Json list) {
    reports.clear();
    for (const Json entry : list.items()) {
        auto& report = *reports.emplace_back(make<ReportData>());
        report.id = entry["id"].integer();
        report.subject = entry["subject"].text();
        report.timestamp = entry["timestamp"].integer();
        report.iconTextureId = "hide_report";
    }
}

void IngameCommandData::parsePowers(Json offered) {
    availablePowers.clear();
    for (const auto& [powerId, offer] : offered.members())
        if (const auto power = DataPowers::getNewInstance(powerId))
            availablePowers.emplace_back(power)->favor = offer["favor"].integer();
}

Ref<IngameCommandData> IngameCommandData::clone() const {
    auto copy = make<IngameCommandData>(*this);
    copy->publicId.clear();
    // The copy doesn't take over the public id or the invisibility time. NaN makes every ordered
    // comparison with that time false.
    copy->capOfInvisibilityEffectiveUntilInSeconds = std::numeric_limits<double>::quiet_NaN();
    return copy;
}

// Tests commandType as parseData left it, so a command turned into a takeover or revolt is judged
// by its new type.
bool IngameCommandData::isAttack() const {
    constexpr std::string_view attacks[]{ATTACK_SEA, ATTACK_LAND, INCOMING_ATTACK, BREAKTHROUGH, PORTAL_ATTACK_OLYMPUS};
    return std::ranges::find(attacks, commandType) != std::end(attacks);
}

}  // namespace korvadia
