#pragma once

#include <cmath>
#include <limits>
#include <optional>

#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "models/reports/ReportData.h"
#include "models/units/Units.h"

namespace korvadia {

// Something that is under way: moving troops, spies or colony ships, a siege, or a revolt.
struct IngameCommandData : Counted {
    static constexpr std::string_view ATTACK = "attack", ATTACK_SPY = "attack_spy", ATTACK_SEA = "attack_sea",
                                      ATTACK_LAND = "attack_land", ATTACK_TAKEOVER = "attack_takeover",
                                      ATTACK_FARM = "farm_attack", SUPPORT = "support",
                                      INCOMING_ATTACK = "attack_incoming", SPYING = "spying",
                                      BREAKTHROUGH = "breakthrough", COLONIZATION = "colonization",
                                      RUNNING_TAKEOVER = "running_takeover",
                                      COLONIZATION_FAILED = "colonization_failed", REVOLT = "revolt",
                                      ARISING_REVOLT = "arising_revolt", RUNNING_REVOLT = "running_revolt",
                                      ILLUSION = "illusion", ABORT = "abort",
                                      PORTAL_ATTACK_OLYMPUS = "portal_attack_olympus",
                                      PORTAL_SUPPORT_OLYMPUS = "portal_support_olympus";
    // The first two screens list commands, the other two show a single command.
    static constexpr const char *MOVEMENTS_SCREEN = "ActivitiesMovementScreen", *OVERVIEW_SCREEN = "command_overview",
                                *STANDARD_DETAIL_SCREEN = "ActivityStandardDetailScreen",
                                *TAKEOVER_DETAIL_SCREEN = "ActivityTakeoverDetailScreen";

    static std::vector<Ref<IngameCommandData>> parseList(Json commands, double currentServertimeMs);
    void parseData(Json command, double currentServertimeMs);
    void parseTownData(Json command);  // call this after the type is set
    void parseUnits(Json counts);      // ignores keys that name neither a unit nor a hero
    void parseBooty(Json command);     // if `command` has no booty, the old one stays
    void parseReports(Json list);
    void parsePowers(Json offered);  // leaves out unknown powers
    void becomeRevolt(Json revolt, bool isArising);
    void becomeTakeover();
    Ref<IngameCommandData> clone() const;  // the copy lacks the public id, and the time of the cap of invisibility

    // Whether `a` arrives before `b`, in whole seconds.
    static bool compareCommandsByArrivalTime(const Ref<IngameCommandData>& a, const Ref<IngameCommandData>& b) {
        return toInt(a->finishAt) < toInt(b->finishAt);
    }
    // The same with fractions of seconds. A command without a time comes last.
    static bool sortByFinishTimes(const Ref<IngameCommandData>& a, const Ref<IngameCommandData>& b) {
        return a->finishAt < b->finishAt || (std::isnan(b->finishAt) && !std::isnan(a->finishAt));
    }

    bool isAttack() const;  // false for the plain ATTACK, and for attacks on farming villages or to conquer a town
    bool isSupport() const { return commandType == SUPPORT || commandType == PORTAL_SUPPORT_OLYMPUS; }
    void set_isCancelable(bool mayBe) { isCancelable = mayBe && !(isIncoming && commandType == SUPPORT); }
    bool get_hasDetailScreen() const { return !detailScreenID.empty(); }
    // Compares the types, too, as a siege or revolt can have the same id as a movement.
    bool isSameAs(const IngameCommandData& other) const { return id == other.id && commandType == other.commandType; }

    std::string id;
    bool canFetchAdditionalData = false;
    std::string commandType;
    std::string commandName;
    double finishAt = std::numeric_limits<double>::quiet_NaN();  // seconds
    std::string detailScreenID;
    std::string parentScreenId;  // the screen to which "Back" leads from the command's details

    bool isIncoming = false;  // also true for the player's own troops on their way home
    bool isIncomingAttack = false;
    bool isCancelable = false;
    bool isOwnCommand = false;

    int originTownID = 0, destinationTownID = 0;
    std::string originTownName, destinationTownName;
    int senderID = 0, receiverID = 0;
    std::string senderName, receiverName;
    bool isOriginOpenable = true, isDestinationOpenable = true;
    bool isAttackOnAttackSpot = false;
    bool isAttackOnIslandQuest = false;

    std::string powerID;  // the spell on the troops
    double capOfInvisibilityEffectiveUntilInSeconds = std::numeric_limits<double>::quiet_NaN();
    Ref<ResourcesVo> bootyResources;
    // the `total` of each unit tells how many; without a value the units aren't known
    std::optional<std::vector<Ref<AUnitVo>>> units;

    // The following comes with the command's details.
    std::vector<Ref<ReportData>> reports;
    std::vector<Ref<Power>> availablePowers;
    Favors favors;
    std::vector<Ref<IngameCommandData>> takeoverCommands;  // the commands on their way to the besieged town
    std::string publicId;                                  // empty if the siege isn't published
};

using IngameCommands = std::vector<Ref<IngameCommandData>>;

// The commands of one town.
struct ActivitiesVO : Counted {
    bool get_isContainingOngoingCommands() const { return !commands.empty(); }

    IngameCommands commands;  // the first to arrive comes first
    int attackCommandsCount = 0;
    int incomingAttacksTotal = 0;
};

}  // namespace korvadia
