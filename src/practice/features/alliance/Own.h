#pragma once

#include "practice/Feature.h"
#include "practice/features/alliance/Alliances.h"

// What the calls of this folder share.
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

Record& ownAlliance(const Visit& visit);                      // refuses whoever has none
Record& allianceCalled(World& world, std::string_view name);  // refuses a name that none has
// What a new or renamed alliance wants to be called; refuses what nobody may.
std::string nameWished(const Visit& visit, Id alliance);

// That of the call; refuses whoever cannot get into it by himself.
const Record& allianceToEnter(const Visit& visit, bool isApplying);
void admit(World& world, Record& player, Id alliance);  // as a plain member; refuses when it is full

// Those that have the value under one of the keys.
std::vector<Id> rowsWith(World& world, std::string_view table, std::initializer_list<std::string_view> keys, Id value);

}  // namespace korvadia::practice
