#pragma once

#include "practice/World.h"

// Alliances, their members, and the relations between them. A world's file may have these tables:
//     "alliances"             {"name", "profile", "announcement", "application_message", "emblem": true,
//                             "recruitment_state": "open", "application" or "closed", "required_points"}, and the
//                             switches of its properties
//     "pacts"                 {"alliance_id", "invitee_id", "created_at"}; "pact_invitations" are the same
//     "enmities"              {"alliance_id", "enemy_id", "created_at"}
//     "alliance_invitations"  {"alliance_id", "player_id", "updated_at"}
//     "alliance_applications" the same, with a "message"
//     "alliance_log"          see AllianceLog.h
// A member's record has the "alliance_id" and the "alliance_rights", and may have an "alliance_title".
namespace korvadia::practice {

constexpr std::size_t memberLimit = 40;

void foundUsualAlliances(World& world);  // only those that the world doesn't have yet
// puts a settler into an alliance with room; every fifth settler stays without one
void enlist(World& world, Record& settler, int number);

Record* allianceOf(World& world, const Record& player);
Record* allianceNamed(World& world, std::string_view name);  // upper and lower case don't matter
std::vector<Id> membersOf(World& world, Id alliance);
// the members' records, the one with the most points first
std::vector<Record*> strongestOf(World& world, Id alliance);
std::int64_t pointsOfAlliance(World& world, Id alliance);
std::vector<Id> alliancesByRank(World& world);
std::int64_t rankOfAlliance(World& world, Id alliance);
// whether the other player is in the same alliance; false if both are the same player
bool areAllied(World& world, const Record& player, Id other);

bool hasRight(const Record& member, std::string_view right);
bool isLeading(const Record& member);  // whether the member is a founder or a leader
bool mayRecruit(const Record& member);
bool mayNegotiate(const Record& member);

// Makes the player a member with these rights; with 0 the player just leaves. Ends the player's reservations; joining
// also ends the invitations and applications.
void changeAlliance(World& world, Record& player, Id alliance, json::array rights = {});
void dissolveAlliance(World& world, Id alliance);
// If no founder is left, the strongest member becomes one, any player before a settler.
void keepFounder(World& world, Id alliance);
void tellYieldsOf(World& world, Id alliance);  // for all members, see Favor.h

std::vector<Id> partnersOf(World& world, Id alliance);
std::vector<Id> enemiesOf(World& world, Id alliance);

}  // namespace korvadia::practice
