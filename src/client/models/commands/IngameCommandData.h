#pragma once

#include <cmath>
#include <limits>
#include <optional>

#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "models/reports/ReportData.h"
#include "models/units/Units.h"

namespace korvadia {

// Something under way: troops, spies or a colony ship on their way, a siege, a revolt.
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
    // The screens that list commands, and those that show one.
    static constexpr const char *MOVEMENTS_SCREEN = "ActivitiesMovementScreen", *OVERVIEW_SCREEN = "command_overview",
                                *STANDARD_DETAIL_SCREEN = "ActivityStandardDetailScreen",
                                *TAKEOVER_DETAIL_SCREEN = "ActivityTakeoverDetailScreen";

    static std::vector<Ref<IngameCommandData>> parseList(Json commands, double currentServertimeMs);
    void parseData(Json command, double currentServertimeMs);
    void parseTownData(Json command);  // after its type
    void parseUnits(Json counts);      // keys that name no unit and no hero are passed over
    void parseBooty(Json command);     // without any, it keeps what it has
    void parseReports(Json list);
    void parsePowers(Json offered);  // unknown ones are left out
    void becomeRevolt(Json revolt, bool isArising);
    void becomeTakeover();
    Ref<IngameCommandData> clone() const;  // without its public id and the cap's time

    // Whether the first arrives in an earlier second.
    static bool compareCommandsByArrivalTime(const Ref<IngameCommandData>& a, const Ref<IngameCommandData>& b) {
        return toInt(a->finishAt) < toInt(b->finishAt);
    }
    // The same to the fraction. One without a time comes last.
    static bool sortByFinishTimes(const Ref<IngameCommandData>& a, const Ref<IngameCommandData>& b) {
        return a->finishAt < b->finishAt || (std::isnan(b->finishAt) && !std::isnan(a->finishAt));
    }

    bool isAttack() const;  // not the plain ATTACK, nor one that takes a town
    bool isSupport() const { return commandType == SUPPORT || commandType == PORTAL_SUPPORT_OLYMPUS; }
    void set_isCancelable(bool mayBe) { isCancelable = mayBe && !(isIncoming && commandType == SUPPORT); }
    bool get_hasDetailScreen() const { return !detailScreenID.empty(); }
    // A siege or a revolt may have the id of a movement.
    bool isSameAs(const IngameCommandData& other) const { return id == other.id && commandType == other.commandType; }

    std::string id;
    bool canFetchAdditionalData = false;
    std::string commandType;
    std::string commandName;
    double finishAt = std::numeric_limits<double>::quiet_NaN();  // seconds
    std::string detailScreenID;
    std::string parentScreenId;  // where its detail leads back to

    bool isIncoming = false;  // also the player's own troops on their way home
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

    std::string powerID;  // of the spell that it carries
    double capOfInvisibilityEffectiveUntilInSeconds = std::numeric_limits<double>::quiet_NaN();
    Ref<ResourcesVo> bootyResources;
    std::optional<std::vector<Ref<AUnitVo>>> units;  // each with its `total`; none: not known

    // These come with its details.
    std::vector<Ref<ReportData>> reports;
    std::vector<Ref<Power>> availablePowers;
    Favors favors;
    std::vector<Ref<IngameCommandData>> takeoverCommands;  // on their way to the besieged town
    std::string publicId;                                  // empty: the siege is not published
};

using IngameCommands = std::vector<Ref<IngameCommandData>>;

// The commands of one town.
struct ActivitiesVO : Counted {
    bool get_isContainingOngoingCommands() const { return !commands.empty(); }

    IngameCommands commands;  // the earliest first
    int attackCommandsCount = 0;
    int incomingAttacksTotal = 0;
};

}  // namespace korvadia
