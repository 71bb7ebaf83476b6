#pragma once

#include "practice/World.h"

// Alliances, their members, and what stands between them. A world's file may give these tables:
//     "alliances"             {"name", "profile", "announcement", "application_message", "emblem": true,
//                             "recruitment_state": "open", "application" or "closed", "required_points"}, and the
//                             switches of its properties
//     "pacts"                 {"alliance_id", "invitee_id", "created_at"}; "pact_invitations" too
//     "enmities"              {"alliance_id", "enemy_id", "created_at"}
//     "alliance_invitations"  {"alliance_id", "player_id", "updated_at"}
//     "alliance_applications" the same, with a "message"
//     "alliance_log"          see AllianceLog.h
// A member's record names his "alliance_id", lists his "alliance_rights" and may have an "alliance_title".
namespace korvadia::practice {

constexpr std::size_t memberLimit = 40;

void foundUsualAlliances(World& world);                  // those that the world lacks
void enlist(World& world, Record& settler, int number);  // into one with room; every fifth settler has none

Record* allianceOf(World& world, const Record& player);
Record* allianceNamed(World& world, std::string_view name);  // upper and lower case are the same
std::vector<Id> membersOf(World& world, Id alliance);
std::vector<Record*> strongestOf(World& world, Id alliance);  // the same, by points
std::int64_t pointsOfAlliance(World& world, Id alliance);
std::vector<Id> alliancesByRank(World& world);
std::int64_t rankOfAlliance(World& world, Id alliance);
bool areAllied(World& world, const Record& player, Id other);  // in one alliance; nobody is with himself

bool hasRight(const Record& member, std::string_view right);
bool isLeading(const Record& member);  // a founder or a leader
bool mayRecruit(const Record& member);
bool mayNegotiate(const Record& member);

// He enters an alliance with these rights, or is out with 0. His invitations and applications end when he enters.
void changeAlliance(World& world, Record& player, Id alliance, json::array rights = {});
void dissolveAlliance(World& world, Id alliance);
void tellYieldsOf(World& world, Id alliance);  // of all members: Favor.h

std::vector<Id> partnersOf(World& world, Id alliance);
std::vector<Id> enemiesOf(World& world, Id alliance);

}  // namespace korvadia::practice
