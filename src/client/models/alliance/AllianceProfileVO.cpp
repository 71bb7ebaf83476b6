/*
 * Turns the server's answers about alliances into value objects: full profiles with members, pacts
 * and wonders, and the shorter proposals for players who look for an alliance. Each parse function
 * reads one JSON object, and the profile's constructor puts the parts together. Emblem pictures
 * are not loaded here; the profile only notes whether there is one.
 */
#include "models/alliance/AllianceProfileVO.h"

#include "core/Text.h"
#include "models/map/MapConstants.h"
#include "models/world/DataWonders.h"
#include "ui/richtext/BBCodeTransformHelper.h"

namespace korvadia {

namespace {

Ref<MemberVO> parseMember(Json raw) {
    auto member = make<MemberVO>();
    member->player_id = raw["id"].integer();
    // Names are brought into one line here, as in MembersVO::parse, so both lists show a player
    // alike.
    member->name = inOneLine(raw["name"].text());
    member->villages = raw["villages"].integer();
    member->points = raw["points"].integer();
    member->isFounder = raw["founder"].flag();
    member->isLeader = raw["leader"].flag();
    return member;
}

Ref<Wonder> parseWonder(Json raw) {
    auto wonder = make<Wonder>();
    wonder->id = raw["id"].integer();
    wonder->type = raw["wonder_type"].text();
    wonder->expansionStage = raw["expansion_stage"].integer();
    wonder->islandType = raw["island_type"].integer();
    wonder->islandX = raw["island_x"].integer();
    wonder->islandY = raw["island_y"].integer();
    // Needs all three island fields, so it has to come after they are read.
    wonder->coords = MapConstants::centreOfIsland(wonder->islandX, wonder->islandY, wonder->islandType);
    // For a type that DataWonders does not know, translatedName keeps its default.
    if (const auto known = DataWonders::getById(wonder->type)) wonder->translatedName = known->name;
    return wonder;
}

}  // namespace

Ref<AllianceFinderVO> AllianceFinderVO::parse(Json raw, int playerPoints) {
    auto proposal = make<AllianceFinderVO>();
    // An alias for the object that every new proposal already owns; writing to it fills the
    // proposal.
    AllianceBaseVO& alliance = *proposal->allianceBaseVo;
    alliance.allianceId = raw["id"].integer();
    alliance.allianceName = raw["name"].text();
    alliance.allianceMemberCount = raw["player_count"].integer();
    alliance.allianceRank = raw["rank"].integer();
    alliance.requiredPointsToJoin = raw["min_points"].integer();
    alliance.recruitmentState = raw["recruitment_state"].text();
    alliance.applicationMessage = raw["message"].text();
    // The limit itself is enough: with 500 required, 500 points qualify and 499 do not.
    proposal->isEligibleForThisAlliance = playerPoints >= alliance.requiredPointsToJoin;
    return proposal;
}

Ref<PactInfoVO> PactInfoVO::parse(Json raw) {
    auto pact = make<PactInfoVO>();
    pact->pactAllianceId = raw["alliance_id"].integer();
    pact->pactAllianceName = raw["alliance_name"].text();
    return pact;
}

AllianceProfileVO::AllianceProfileVO(Json answer) {
    const Json alliance = answer["alliance"];
    // Without an alliance all fields keep their defaults, so allianceId stays 0. get_isFull() is
    // then true, since 0 members >= a limit of 0.
    if (!alliance) return;
    allianceId = alliance["id"].integer();
    allianceName = alliance["name"].text();
    allianceMemberCount = alliance["player_count"].integer();
    requiredPointsToJoin = alliance["minimum_points_alliance_finder"].integer();
    recruitmentState = alliance["recruitment_state"].text();
    showMessageButtons = alliance["show_write_to_buttons"].flag();
    // Stored in its cleaned form for display, whereas AllianceSettingsData keeps the text as sent,
    // for editing.
    allianceProfileText = BBCodeTransformHelper::cleanProfileText(alliance["profile"].text());
    allianceRank = answer["alliance_rank"]["rank"].integer();
    alliancePoints = answer["alliance_rank"]["points"].integer();
    // The limit stands beside the alliance in the answer, not inside it. get_isFull() compares it
    // with the member list below, not with allianceMemberCount.
    memberLimit = answer["member_limit"].integer();
    applicationMessage = answer["application_message"].text();
    hasEmblem = answer["alliance_image"].flag();
    for (const Json member : answer["alliance_members"].items()) members.push_back(parseMember(member));
    pacts = answer["pact_data"].listOf<PactInfoVO>();
    for (const Json wonder : answer["wonders"].items()) wonders.push_back(parseWonder(wonder));
    playerPoints = answer["player_points"].integer();
    isPlayerAllianceMember = answer["player_is_alliance_member"].flag();
}

}  // namespace korvadia
