/*
 * Turns the server's answer about one report into the ReportDetailVO that is shown. parse picks
 * the type's row from KINDS, sets title, text, icons, the links of both sides and simple unit
 * lists, and then passes a Reading to the row's read function, which adds or replaces parts of the
 * same detail. The read functions therefore rely on what parse has filled in before. Parts that
 * were hidden on publication are masked through Reading, and parseToUnitVOs turns unit records
 * into pictures with counts and losses.
 */
#include "models/reports/ReportParser.h"

#include <algorithm>
#include <array>
#include <map>

#include "core/JsonValue.h"
#include "core/Number.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/DataGods.h"
#include "models/gods/DataPowers.h"
#include "models/map/MapConstants.h"
#include "models/olympus/OlympusTemples.h"
#include "models/player/PlayerModel.h"
#include "models/premium/DataAdvisor.h"
#include "models/reports/DataReport.h"
#include "models/reports/PublishReportData.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "models/world/DataWonders.h"

namespace korvadia {

namespace {

using Link = LinkHeaderVO;
using Type = DataReport;
using Options = ReportPublishingOptions;

// A report that is being parsed.
struct Reading {
    const ReportData& report;
    Json answer, raw;
    bool isOthers;  // another player's report, opened from a link
    ReportDetailVO& detail;

    // Masking needs a linked report, a set flag and a row for this part and type in the table of
    // published parts. A report from the player's own list is thus shown in full even if he
    // published it with hidden parts, and a set isToHideGod has no effect on a fight.
    bool isHidden(bool Options::* part) const {
        return report.isLinkedReport && report.publishingOptions && (*report.publishingOptions).*part &&
               std::ranges::count(PublishedPart::partsOf(report.reportType), part, &PublishedPart::isHidden);
    }
    // A hidden value becomes null, so that the callers treat it like one that the record lacks.
    Json seen(Json value, bool Options::* part) const { return isHidden(part) ? Json() : value; }
    // Gives an empty object and not null: parseToUnitVOs returns no units for null but two unknown
    // units for an empty object, so the reader sees that there were troops.
    Json seenUnits(Json units, bool Options::* part) const {
        static const JsonValue hidden = JsonValue::object();
        return isHidden(part) ? Json(hidden) : units;
    }
};

// The keys in the record for the two sides of the report: player, town and alliance of each.
struct Sides {
    using Keys = std::array<std::string_view, 3>;
    // The order is fixed: linksOf matches the keys with its kinds by position, and parse looks for
    // a temple under target[1], the town.
    Keys source, target;
    // If false, the target keeps its ordinary links even if its town's id belongs to a temple.
    bool mayMeetTemple = true;
    // If false, the target's links are shown but disabled.
    bool isTargetEnabled = true;
};

constexpr Sides::Keys ATTACKER{"attacker", "attacker_town", "attacker_alliance"},
    DEFENDER{"defender", "defender_town", "defender_alliance"};
// SUPPORT mixes prefixes, as the target's player stands under "recipient" but the town under
// "defender_town". In FOUNDING the same player and alliance are on both sides and just the town
// differs.
constexpr Sides ATTACK{ATTACKER, DEFENDER}, STEALTH{ATTACKER, DEFENDER, false}, RAID{ATTACKER, DEFENDER, false, false},
    SUPPORT{{"sender", "sender_town", "sender_alliance"}, {"recipient", "defender_town", "defender_alliance"}},
    SPELL{{"caster", "caster_town", "caster_alliance"}, {"target_player", "target_town", "target_alliance"}},
    FOUNDING{ATTACKER, {"attacker", "new_town", "attacker_alliance"}, false};

std::string joined(std::string_view key, std::string_view ending) { return std::string(key).append(ending); }

// Null if the record has no such name.
Ref<LinkHeaderVO> createLinkHeader(std::string_view key, std::string_view type, std::string title, Json raw) {
    // The key "attacker_town" reads attacker_town_name and attacker_town_id.
    const Json name = raw[joined(key, "_name")], id = raw[joined(key, "_id")];
    if (!name.flag()) return nullptr;
    // A defending town may be marked as a quest under another key, which takes precedence over
    // defender_town_is_quest if the record has it.
    const Json isQuest = key == "defender_town" && raw["recipient_town_is_quest"] ? raw["recipient_town_is_quest"]
                                                                                  : raw[joined(key, "_is_quest")];
    // A name is enough for a link to be shown; the last argument is true only if there is also an
    // id and the target is no quest.
    return make<Link>(type, id.integer(), std::move(title), name.text(), id && !isQuest.flag());
}

ReportDetailVO::Links linksOf(const Sides::Keys& keys, Json raw) {
    const std::pair<std::string_view, std::string> kinds[] = {{Link::PLAYER_TRIGGERED, _gettext("Player:")},
                                                              {Link::TOWN_TRIGGERED, _gettext("City:")},
                                                              {Link::ALLIANCE_TRIGGERED, _gettext("Alliance:")}};
    ReportDetailVO::Links links;
    // The index advances even when a link is null, so a missing player doesn't shift the keys of
    // town and alliance.
    for (int i = 0; const auto& [type, title] : kinds)
        if (const auto link = createLinkHeader(keys[i++], type, title, raw)) links.push_back(link);
    return links;
}

// The record's island_x and island_y serve to find the ocean, while the link carries the centre.
// The caller supplies the centre because an upgrade report brings it in the record and a vacation
// report has to compute it.
Ref<LinkHeaderVO> islandLink(Json record, Coordinates centre) {
    const std::string ocean = OlympusTemples::getOceanId(record["island_x"].integer(), record["island_y"].integer());
    const auto link = make<IslandLinkHeaderVO>(
        Link::ISLAND_TRIGGERED, -1, _gettext("Island:"),
        record["island_id"].text() + ", " + StringHelper::toBold(_gettext("Ocean:")) + " " + ocean);
    link->islandX = centre.x;
    link->islandY = centre.y;
    return link;
}

// The state after the last round of a fight.
Json lastOf(Json rounds) {
    Json last;
    // Lower than any round, so that round 0 can win as well.
    double latest = -1;
    // The rounds are keyed by text and compared as numbers, so "10" comes after "2" whatever the
    // order of the members. Without rounds the result is null, and then parseToUnitVOs states no
    // losses.
    for (const auto& [round, units] : rounds.members())
        if (const double number = toInt(round); number > latest) latest = number, last = units;
    return last;
}

// Falls back on the town's name if the player has none: for "attacker", first attacker_name, then
// attacker_town_name.
std::string unitsOf(Json raw, std::string_view role) {
    const Json name = raw[joined(role, "_name")];
    return _gettext("The units of %1s", (name.flag() ? name : raw[joined(role, "_town_name")]).text());
}

// Buildings travel as units so that they fit into an army; total holds the level. Null for an id
// without static data, which the callers skip.
Ref<AUnitVo> buildingPicture(std::string_view buildingId, int level) {
    const auto building = DataBuildings::getById(buildingId);
    if (!building) return nullptr;
    auto picture = make<AUnitVo>();
    picture->textureId = building->iconTextureId;
    picture->total = level;
    return picture;
}

// The ids come from the server; one that the game doesn't know adds nothing.
void addPower(ReportDetailVO& detail, const std::string& id, Json dynamicData = {}) {
    if (!DataPowers::exists(id)) return;
    if (const auto power = DataPowers::getNewInstance(id, dynamicData)) detail.powers.push_back(power);
}

// Adds the fighting armies. An army of Ares may fight together with the attacker's own.
void addFighters(Reading& report) {
    const Json raw = report.raw, result = raw["result"];
    auto& armies = report.detail.armies;
    if (result["att_units"]) {
        // If the attackers are hidden, this becomes an empty object: the army shows two unknown
        // units, and its "ghosts" are gone too, so no Ares army betrays them.
        const Json before = report.seenUnits(raw["attacker_units_before_fight"], &Options::isToHideAttackUnits);
        const Json after = lastOf(result["att_units"]), levels = raw["attacker_hero_levels"];
        armies.push_back({unitsOf(raw, "attacker"), {}, ReportParser::parseToUnitVOs(levels, before, after)});
        // The ghosts are an object nested among the attacker's units. parseToUnitVOs skips that
        // key, so they need a call and an army of their own.
        if (before["ghosts"].size())
            armies.push_back(
                {_gettext("Ares Army"), {}, ReportParser::parseToUnitVOs(levels, before["ghosts"], after["ghosts"])});
    }
    if (result["def_units"]) {
        // Masked separately from the attackers, as the publisher chooses for each side.
        const Json before = report.seenUnits(raw["defender_units_before_fight"], &Options::isToHideDefenseUnits);
        armies.push_back(
            {raw["defender_town_is_attack_spot"].flag() ? _gettext("Defending bandits") : unitsOf(raw, "defender"),
             {},
             ReportParser::parseToUnitVOs(raw["defender_hero_levels"], before, lastOf(result["def_units"]))});
    }
}

void addBattlePoints(Reading& report) {
    const Json points = report.raw["killpoints"].at(0);
    // Battle points belong to the report's owner, so a reader of another player's linked report
    // doesn't see them. Zero points give no line.
    if (!report.isOthers && points.integer())
        report.detail.figures.push_back(_gettext("Battle points: %1s", points.integer()));
}

void addBooty(Reading& report) {
    const Json goods = report.seen(report.raw["booty"], &Options::isToHideResources);
    // Null both when the record has no booty and when the resources are hidden, so neither the
    // amount nor the favor is shown.
    if (!goods) return;
    const auto booty = ResourcesVo::parse(goods);
    // The favor stands beside the booty in the record, not inside it.
    booty->favor = report.raw["favor_looted"].integer();
    // Added as doubles and bounded afterwards, so that three large amounts can't overflow an int.
    const int amount = boundedInt(double(booty->get_wood()) + booty->get_stone() + booty->get_iron());
    // Favor alone is enough to show the booty, even with an amount of 0.
    if (!amount && !booty->favor) return;
    report.detail.resourcesVO = booty;
    const int load = report.raw["attacker_max_load"].integer();
    // With 100 wood, 200 stone, 50 iron and a load of 500 the title is "Booty (350 of 500)".
    // Without a known load it leaves the numbers out.
    report.detail.resourcesTitle = load ? _gettext("Booty (%1s of %2s)", amount, load) : _gettext("Booty");
}

void readFight(Reading& report) {
    const Json raw = report.raw, result = raw["result"], damage = result["building_damage"];
    auto& detail = report.detail;
    auto& figures = detail.figures;
    // Morale is a fraction, 0.85 for 85%, whereas luck below is already in percent.
    if (result["morale"])
        figures.push_back(_gettext("Morale: %1s", toText(roundNearest(result["morale"].number() * 100)) + "%"));
    if (result["luck"])
        figures.push_back(_gettext("Luck: %1s", StringUtils::toRoundedString(result["luck"].number(), 2) + "%"));
    if (const int wall = result["wall_old"].integer(); wall > 0) {
        // From level 10 to 7 gives "10 (-3)". An undamaged wall is written as "-0" rather than
        // "0", to read as a loss like the others. Without a wall before the fight there is no
        // line.
        const int change = difference(result["wall_new"].integer(), wall);
        figures.push_back(_gettext("City wall: %1s (%2s)", wall, change ? std::to_string(change) : "-0"));
    }
    addBattlePoints(report);
    const int before = damage["level_old"].integer(), after = damage["level_new"].integer();
    const auto building = DataBuildings::getById(damage["building"].text());
    // Shown if the level fell, for example "(12 → 11)", and also for a blessed town whose building
    // kept its level.
    if (building && (after < before || damage["is_town_blessed"].flag()))
        figures.push_back(_gettext("Damaged building: %1s", building->name + " (" + std::to_string(before) + " → " +
                                                                std::to_string(after) + ")"));
    addFighters(report);
    addBooty(report);
    addPower(detail, result["casted_power_on_command"].text());
    for (const Json strategy : result["strategies"].items()) addPower(detail, strategy.text());

    // Replaces the arrow icon that parse set from the report's own icon.
    if (raw["aroused_revolt"].flag() || result["command_type"].text() == "revolt")
        detail.iconTextureIdForArrow = "icon_report_revolt";
    if (!raw["defender_town_is_attack_spot"].flag()) return;
    // Works on the links that parse has already made; only the town's link becomes the camp, and
    // it is disabled, as the camp is no town to open.
    for (const auto& link : detail.targetVOList)
        if (link->type == Link::TOWN_TRIGGERED) link->valueText = _gettext("Bandits Camp"), link->isEnabled = false;
}

// Shows the wall among the defenders.
void readRaid(Reading& report) {
    const Json raw = report.raw, result = raw["result"];
    // The defenders must come second, because the wall is appended to the last army below. Hero
    // levels are not part of this record's reading.
    for (const auto& [name, units, rounds] :
         {std::array{"attacker_name", "attacker_units_before_fight", "att_units"},
          std::array{"defender_town_name", "defender_units_before_fight", "def_units"}})
        report.detail.armies.push_back({_gettext("The units of %1s", raw[name].text()),
                                        {},
                                        ReportParser::parseToUnitVOs({}, raw[units], lastOf(result[rounds]))});
    const int before = result["wall_old"].integer();
    // Null if there was no wall before the raid, or no static data for it; then the defenders stay
    // as they are.
    const auto wall = before > 0 ? buildingPicture(DataBuildings::WALL, before) : nullptr;
    if (!wall) return;
    // The sign comes from the difference itself: from level 5 to 3 is "-2". Unit losses get their
    // minus in parseToUnitVOs instead.
    wall->casualties = std::to_string(difference(result["wall_new"].integer(), before));
    report.detail.armies.back().units.push_back(wall);
}

// Names the player whom the troops supported only if he has an id.
void startSupporters(Reading& report) {
    addBattlePoints(report);
    // createLinkHeader makes a link from a name alone, so the player's link has to be taken out
    // again here.
    if (!report.raw["defender_id"])
        std::erase_if(report.detail.targetVOList,
                      [](const auto& link) { return link->type == Link::PLAYER_TRIGGERED; });
}

void readSupporters(Reading& report) {
    startSupporters(report);
    // Each supporting town becomes an army without a title, headed by its link. The record lists
    // the dead, not the survivors, hence the true for areCasualties.
    for (const auto& [id, town] : report.raw["supporter_towns"].members())
        report.detail.armies.push_back(
            {"",
             {make<Link>(Link::TOWN_TRIGGERED, toInt(id), _gettext("City:"), town["name"].text())},
             ReportParser::parseToUnitVOs({}, town["units_before"], town["casualties"], true)});
}

void readSupportersOwn(Reading& report) {
    startSupporters(report);
    // The supporter's own troops are masked under the flag for defenders, as they stood on that
    // side.
    const Json units = report.seenUnits(report.raw["units_before_fight"], &Options::isToHideDefenseUnits);
    report.detail.armies = {{"", {}, ReportParser::parseToUnitVOs({}, units, report.raw["casualties"], true)}};
}

void readSpying(Reading& report) {
    const Json raw = report.raw;
    auto& detail = report.detail;
    if (const auto god = DataGods::getById(report.seen(raw["defender_town_god_id"], &Options::isToHideGod).text()))
        detail.figures.push_back(_gettext("God: %1s", god->name));
    // 1000 coins with a bonus of 100 read "1000 + 100"; without a bonus it is just "1000". If the
    // sum is hidden the line is left out.
    if (const Json paid = report.seen(raw["payed_iron"], &Options::isToHidePaidSilver)) {
        const int bonus = raw["payed_iron_bonus"].integer();
        detail.figures.push_back(_gettext(
            "Silver coins used: %1s", std::to_string(paid.integer()) + (bonus ? " + " + std::to_string(bonus) : "")));
    }
    // What is left in the player's own storage is no business of another reader.
    if (!report.isOthers && raw["espionage_storage_left"])
        detail.figures.push_back(_gettext("Silver coins left: %1s", raw["espionage_storage_left"].integer()));

    // Tests the raw record and not the masked parts; otherwise a published report with all parts
    // hidden would look like a failed mission.
    if (!raw["units"] && !raw["buildings"] && !raw["resources"]) return;  // the spy was caught
    const Json units = report.seenUnits(raw["units"], &Options::isToHideDefenseUnits);
    // The units also serve as the hero levels: here a hero's entry is his level, and unitOf looks
    // it up under the same id.
    detail.armies.push_back({_gettext("Units"), {}, ReportParser::parseToUnitVOs(units, units)});
    ReportDetailVO::Army buildings{_gettext("Buildings"), {}, {}};
    // Hidden buildings become null and have no members, so their army is left out altogether,
    // while hidden units leave unknown ones behind. Levels of 0 are skipped.
    for (const auto& [id, level] : report.seen(raw["buildings"], &Options::isToHideBuildings).members())
        if (const auto picture = level.integer() > 0 ? buildingPicture(id, level.integer()) : nullptr)
            buildings.units.push_back(picture);
    if (!buildings.units.empty()) detail.armies.push_back(buildings);
    if (report.isHidden(&Options::isToHideResources)) return;
    detail.resourcesVO = ResourcesVo::parse(raw["resources"]);
    detail.resourcesTitle = _gettext("Resources");
}

void readSpell(Reading& report) {
    const Json raw = report.raw;
    auto& detail = report.detail;
    // The record goes along as the power's dynamic data only if it has a configuration.
    addPower(detail, raw["power_id"].text(), raw["configuration"] ? raw : Json());
    if (!detail.powers.empty()) {
        const Power& power = *detail.powers.front();
        detail.iconTextureIdForArrow = power.get_textureId();
        // parse has put the report's text into detail.text. The power's description takes its
        // place, and the old text moves below it under "Effects:"; if it was empty, the heading is
        // left out too.
        const Markup effects = std::exchange(detail.text, power.get_descriptionText());
        if (!effects.empty()) detail.text += "\n\n" + _gettext("Effects:") + "\n\n" + effects;
    }
    static constexpr std::pair<std::string_view, std::string_view> KINDS_OF_UNITS[] = {
        {"espied_units", _id("Scouted units")},
        {"new_units", _id("Received units")},
        {"units_diff", _id("Destroyed units")}};
    // The first key that the record has wins: once an army is there, the others are skipped, so
    // the order of the rows is their priority.
    for (const auto& [key, title] : KINDS_OF_UNITS) {
        if (!raw[key] || !detail.armies.empty()) continue;
        const Json units = report.seenUnits(raw[key], &Options::isToHideDefenseUnits);
        detail.armies.push_back({_gettext(title), {}, ReportParser::parseToUnitVOs({}, units)});
    }
    if (raw["added_resources"]) detail.resourcesVO = ResourcesVo::parse(raw["added_resources"]);
}

// The record doesn't have to name the power, as the type implies it. The units come from the row's
// unitsKey.
void readResurrection(Reading& report) { addPower(report.detail, std::string(DataPowers::POWER_TYPE_RESURRECTION)); }

void readUpgrade(Reading& report) {
    const Json raw = report.raw;
    // The type's row has no sides, so the source links are made here: the island first, then the
    // alliance if it has a name.
    report.detail.srcVOList = {islandLink(raw, {raw["islandX"].integer(), raw["islandY"].integer()})};
    if (const auto alliance = createLinkHeader("alliance", Link::ALLIANCE_TRIGGERED, _gettext("Alliance:"), raw))
        report.detail.srcVOList.push_back(alliance);
}

// Lists the endangered wonders: for each the island, and the member's towns there.
void readVacation(Reading& report) {
    auto& detail = report.detail;
    if (const auto player = createLinkHeader("player", Link::PLAYER_TRIGGERED, _gettext("Player:"), report.raw))
        detail.srcVOList = {player};
    // Sorted by the island's id, and towns of one island come together even if others stand
    // between them in the record.
    std::map<int, ReportDetailVO::Army> islands;
    for (const Json town : report.raw["wonder_town_data"].items()) {
        auto& island = islands[town["island_id"].integer()];
        // The first town of an island sets up its wonder title and island link; later towns find
        // links there and add just themselves.
        if (island.links.empty()) {
            const auto wonder = DataWonders::getById(town["wonder_type"].text());
            island.title = wonder ? wonder->name : "";
            island.links.push_back(
                islandLink(town, MapConstants::centreOfIsland(town["island_x"].integer(), town["island_y"].integer(),
                                                              town["island_type"].integer())));
        }
        if (const auto link = createLinkHeader("town", Link::TOWN_TRIGGERED, _gettext("City:"), town))
            island.links.push_back(link);
    }
    for (auto& [id, island] : islands) detail.armies.push_back(std::move(island));
}

// How the reports of a type are parsed, besides their texts. Of a type's rows the first counts whose conditions hold.
// Without a title the report's subject is the title.
struct Kind {
    // The conditions are checked by ReportTexts against the raw record. The title is a key that
    // parse translates.
    std::string_view type, conditions, title;
    // If null, parse makes no links, and the read function may set them itself, as for a wonder
    // upgrade.
    const Sides* sides = nullptr;
    // Runs after parse has set everything else from the row, so it may change texts, links, icons
    // and armies. Null if the row's other values are enough.
    void (*read)(Reading&) = nullptr;
    std::string_view advisor = {};
    // The key of a unit list in the record that parse shows as a single army, without losses, and
    // that army's title.
    std::string_view unitsKey = {}, unitsTitle = {};
};

constexpr std::string_view COMMANDER = DataAdvisor::TYPE_COMMANDER, CAPTAIN = DataAdvisor::TYPE_CAPTAIN,
                           PRIEST = DataAdvisor::TYPE_PRIEST;
// Marked with _id and translated in parse, since a constexpr table can't hold translated texts.
constexpr std::string_view REPORT = _id("Report"), TROOPS = _id("Troop report"), WONDER = _id("Alliance Wonder report");

// A row with conditions must stand above the row of the same type without any, or it would not be
// reached: a conquered temple matches "is_temple" before the general city row is tried. This also
// holds for the arrived colonists and the wonder reports of the new endgame.
constexpr Kind KINDS[] = {
    {Type::TYPE_FIGHT, "", TROOPS, &ATTACK, readFight, COMMANDER},
    {Type::TYPE_FARM_TOWN_ATTACK, "", _id("Farming village report"), &RAID, readRaid, COMMANDER},
    {Type::TYPE_FIGHT_SUPPORTER, "", TROOPS, &ATTACK, readSupporters, COMMANDER},
    {Type::TYPE_FIGHT_FOR_SUPPORTERS, "", TROOPS, &ATTACK, readSupportersOwn, COMMANDER},
    {Type::TYPE_GHOST_UNITS_FOUGHT, "", TROOPS, nullptr, nullptr, "", "disappeared_units"},
    {Type::TYPE_BLOODLUST_EXECUTED, "", ""},
    {Type::TYPE_LOST_UNITS_IN_GHOST_TOWN, "", TROOPS, nullptr, nullptr, "", "units", _id("Lost units")},
    {Type::TYPE_LOST_UNITS_PART_IN_GHOST_TOWN, "", TROOPS, nullptr, nullptr, "", "units"},
    {Type::TYPE_ESPIONAGE, "", _id("Spy report"), &STEALTH, readSpying},
    {Type::TYPE_SUPPORT, "", TROOPS, &SUPPORT, nullptr, "", "units"},
    {Type::TYPE_SUPPORT_FAILED, "", TROOPS, &SUPPORT},
    {Type::TYPE_SEND_SUPPORT_UNITS_BACK, "", TROOPS, nullptr, nullptr, "", "units", _id("Withdrawn units")},
    {Type::TYPE_POWER_CAST, "", _id("Spell report"), &SPELL, readSpell, PRIEST},
    {Type::TYPE_RESURRECTION, "", _id("Spell report"), nullptr, readResurrection, "", "resurrected_units"},
    {Type::TYPE_ILLUSION, "", _id("Spell report"), &STEALTH},
    {Type::TYPE_CONQUERED_TOWN, "is_temple", _id("Temple conquest report"), &ATTACK, nullptr, CAPTAIN},
    {Type::TYPE_CONQUERED_TOWN, "", _id("City conquest report"), &ATTACK, nullptr, CAPTAIN},
    {Type::TYPE_COLONIZATION, "type=arrived", _id("Colonization report"), nullptr, nullptr, CAPTAIN},
    {Type::TYPE_COLONIZATION, "", _id("Colonization report"), &FOUNDING, nullptr, CAPTAIN},
    {Type::TYPE_TERMINATED_REVOLT, "", _id("Revolt Ended")},
    {Type::TYPE_WONDER_WON, "", _id("World Won")},
    {Type::TYPE_WONDER_MAX_BUILT, "", _id("7 Wonders")},
    {Type::TYPE_WONDER_UPGRADED, "", _id("Wonder leveled!"), nullptr, readUpgrade},
    {Type::TYPE_ALLIANCE_WONDER_DESTROYED, "new_endgame", _id("Wonder destroyed")},
    {Type::TYPE_ALLIANCE_WONDER_DAMAGED, "new_endgame", _id("Wonder damaged")},
    {Type::TYPE_ALLIANCE_WONDER_FINISHED, "new_endgame", _id("Wonder finished")},
    {Type::TYPE_ALLIANCE_WONDER_DESTROYED, "", WONDER},
    {Type::TYPE_ALLIANCE_WONDER_DAMAGED, "", WONDER},
    {Type::TYPE_ALLIANCE_WONDER_FINISHED, "", WONDER},
    {Type::TYPE_ALLIANCE_WONDER_EXPANSION_STOPPED, "", WONDER},
    {Type::TYPE_ALLIANCE_WONDER_LOST_TOWN, "", WONDER},
    {Type::TYPE_ALLIANCE_WONDER_ENDANGERED, "", _id("Vacation report"), nullptr, readVacation},
    {Type::TYPE_ALLIANCE_INVITATION_FAILED, "", _id("Alliance report")},
    {Type::TYPE_BUY_GOLD, "", _id("Gold purchase report")},
    {Type::TYPE_CHARGEBACK, "", _id("Reimbursement report")},
    {Type::TYPE_BUG_REPORT_RESPONSE, "", _id("Error report")},
    {Type::TYPE_SUPPORT_TICKET, "", _id("Support request")}};

// Used for types that have no matching row; they still get a title and their texts.
constexpr Kind OTHER{"", "", REPORT}, RESERVATION{"", "", _id("Reservations report")};

// Yields a row for any type, so parse needs no null check. Types starting with "reservation_"
// share one title, and the rest become plain reports.
const Kind& kindOf(const ReportTexts& texts, std::string_view type, Json raw) {
    const auto kind = std::ranges::find_if(
        KINDS, [&](const Kind& one) { return one.type == type && texts.holds(one.conditions, raw); });
    if (kind != std::end(KINDS)) return *kind;
    return type.starts_with("reservation_") ? RESERVATION : OTHER;
}

Ref<AUnitVo> unitOf(std::string_view id, int count, Json heroLevels) {
    auto unit = UnitsHelper::getAnyUnitAsAUnitVo(id);
    // For a hero, total is the level and not the number, so it comes from heroLevels. A caller
    // that passes no levels must not expect a hero's level here.
    if (unit) unit->total = as<UnitHeroVo>(unit) ? heroLevels[id].integer() : count;
    return unit;
}

}  // namespace

Ref<ReportDetailVO> ReportParser::parse(Json answer, const ReportData& report) const {
    const Json raw = answer["raw_report"];
    const Kind& kind = kindOf(*_texts, report.reportType, raw);
    const auto detail = make<ReportDetailVO>();
    detail->title = kind.title.empty() ? report.subject : _gettext(kind.title);
    detail->advisorType = kind.advisor;
    // Has to precede the read function, as readSpell moves this text below the power's
    // description.
    detail->text = _texts->textOf(report.reportType, raw);
    // Bloodlust shows the power's own icon on top, while the arrow keeps the icon of the report.
    detail->iconTextureId =
        report.reportType == Type::TYPE_BLOODLUST_EXECUTED ? DataPowers::BLOODLUST : report.iconTextureId;
    detail->iconTextureIdForArrow = report.iconTextureId;
    if (report.reportType == Type::TYPE_WONDER_WON || report.reportType == Type::TYPE_WONDER_MAX_BUILT)
        detail->imageTextureName = "wonder_report_illustration";
    detail->isTextAlignedLeft = report.reportType == Type::TYPE_GOLD_TRADE_OFFER_CANCELED;

    if (kind.sides) {
        const Sides& sides = *kind.sides;
        detail->srcVOList = linksOf(sides.source, raw);
        // A temple is recognised by the id of the target town. Its links replace those of player,
        // town and alliance, unless the row forbids it.
        const auto temple = _temples->getTempleById(raw[joined(sides.target[1], "_id")].integer());
        detail->targetVOList =
            temple && sides.mayMeetTemple ? OlympusTemples::getTempleLinkData(*temple) : linksOf(sides.target, raw);
        // Can only disable: a link without an id stays disabled even where the row allows the
        // target.
        for (const auto& link : detail->targetVOList) link->isEnabled &= sides.isTargetEnabled;
    }
    // Set before the read function runs, which may add armies or, like readSupportersOwn, replace
    // them.
    if (const auto units = parseToUnitVOs({}, raw[kind.unitsKey]); !units.empty())
        detail->armies = {{kind.unitsTitle.empty() ? "" : _gettext(kind.unitsTitle), {}, units}};
    // A player who opens his own report from a link still counts as its owner, so he sees battle
    // points and remaining silver, though the hidden parts stay masked.
    const bool isOthers = report.isLinkedReport && answer["report"]["player_id"].integer() != _player->playerId;
    Reading reading{report, answer, raw, isOthers, *detail};
    if (kind.read) kind.read(reading);

    const bool saysMore = !detail->armies.empty() || !detail->srcVOList.empty();
    // Keeps the screen from being blank: without a text, armies or source links, at least the
    // subject is shown.
    if (detail->text.empty() && !saysMore) detail->text = report.subject;
    return detail;
}

std::vector<Ref<AUnitVo>> ReportParser::parseToUnitVOs(Json heroLevels, Json units, Json leftOrLost,
                                                       bool areCasualties) {
    // A missing list means no units at all, in contrast to an empty object, which means units that
    // aren't known.
    if (!units.isObject()) return {};
    std::vector<Ref<AUnitVo>> all;
    int shown = 0, hidden = 0;
    for (const auto& [id, value] : units.members()) {
        if (id == "ghosts") continue;
        const double count = toNumber(value.text());
        // A count below zero stands for troops that the reader may not see. A zero counts as
        // shown, since it is known that there are none.
        ++(count >= 0 ? shown : hidden);
        // Written as a negation so that a NaN is skipped as well.
        if (!(count > 0)) continue;
        const auto unit = unitOf(id, toInt(count), heroLevels);
        if (!unit) continue;
        const int other = leftOrLost[id].integer();
        // leftOrLost holds survivors or, with areCasualties, the dead: 100 units with 60 left and
        // 100 units with 40 dead both give "-40". If it is null, the unit gets no losses.
        if (leftOrLost) unit->casualties = "-" + std::to_string(areCasualties ? other : difference(count, other));
        all.push_back(unit);
    }
    // Ghosts alone count as known, so an attack by nobody but Ares' army leaves the attacker's own
    // list empty instead of filling it with unknown units.
    const bool isKnown = shown || (units.has("ghosts") && !hidden);
    // With 10 known units and three hidden kinds, one unknown unit is added, so their number isn't
    // revealed. If nothing is known, because all counts are negative or the object is empty, there
    // are two.
    for (int unknown = isKnown ? std::min(hidden, 1) : 2; unknown > 0; --unknown)
        all.push_back(DataUnits::getUnknownUnit());
    // Stable, so units with the same sort index keep the order of the record.
    std::ranges::stable_sort(all, AUnitVo::sortBySortIndex);
    return all;
}

}  // namespace korvadia
