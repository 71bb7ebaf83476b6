#pragma once

#include "practice/Feature.h"
#include "practice/features/alliance/Alliances.h"

// Functions that the calls of this folder share.
namespace korvadia::practice {

inline constexpr const char* allianceRights[] = {"founder",
                                                 "leader",
                                                 "diplomacy",
                                                 "forum_mod",
                                                 "invite",
                                                 "mass_mail",
                                                 "internal_forum",
                                                 "reservationtool_admin",
                                                 "wonder_participation"};
json::array allRights(bool isFounder);

Record& ownAlliance(const Visit& visit);                      // refuses a player without an alliance
Record& allianceCalled(World& world, std::string_view name);  // refuses if no alliance has this name
// The name that the call wants for a new or existing alliance; refuses forbidden and taken names.
std::string nameWished(const Visit& visit, Id alliance);

// The alliance that the call wants to join or apply to; refuses if the player may not do that.
const Record& allianceToEnter(const Visit& visit, bool isApplying);
// adds the player without special rights; refuses if the alliance is full
void admit(World& world, Record& player, Id alliance);

// Settlers answer an invitation or application at its "answer_at". Rows from a world's file have none.
Seconds answerTime(const World& world);  // for a new row
Seconds answerOf(const Record& row);
const Record* leadingSettler(World& world, Id alliance);  // the strongest one; null if a player leads, or nobody

// The ids of the rows that have the value under one of these keys.
std::vector<Id> rowsWith(World& world, std::string_view table, std::initializer_list<std::string_view> keys, Id value);

}  // namespace korvadia::practice
