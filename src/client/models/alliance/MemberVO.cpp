/*
 * Builds the member list with each member's rights, and supports editing a member while the list
 * may be read anew. An editor changes a copy(), rebase() carries newer server values into it, and
 * replace() puts the saved record into the list. Members and rights are matched by isSameAs()
 * rather than by pointer, because each reading creates new objects.
 */
#include "models/alliance/MemberVO.h"

#include <algorithm>

#include "core/Text.h"
#include "models/alliance/AllianceConstants.h"

namespace korvadia {

RightVO::RightVO(std::string_view rightType, bool isHeld)
    : rightType(rightType),
      rightLabel(AllianceConstants::getStringForRightType(rightType)),
      iconTextureId(AllianceConstants::getTextureIdForRightType(rightType)) {
    selected = isHeld;
}

Ref<MemberVO> MemberVO::copy() const {
    auto member = make<MemberVO>(*this);
    // Copying the member copies only the Refs. Without new rights, ticking a box in the copy would
    // change the original as well.
    for (auto& right : member->rightVOList) right = make<RightVO>(*right);
    return member;
}

void MemberVO::rebase(const MemberVO& read, const MemberVO& now) {
    // The title always follows the server, unlike the rights below, where the player's own changes
    // win.
    title = now.title;
    // A right held when read, still ticked, but withdrawn since becomes unticked. One the player
    // has unticked himself differs from `read` and stays so.
    for (const auto& right : rightVOList)
        if (right->selected == read.holds(*right)) right->selected = now.holds(*right);
}

bool MemberVO::holds(const RightVO& right) const {
    // A right missing from the list counts as not held.
    return std::ranges::any_of(rightVOList, [&](auto& own) { return own->isSameAs(right) && own->selected; });
}

Ref<MembersVO> MembersVO::parse(Json answer, int ownPlayerId, const std::string& artifact,
                                const ArtifactLevels& levels) {
    auto members = make<MembersVO>();
    members->is_leader = answer["is_leader"].flag();
    members->can_see_idle_status = answer["can_see_idle_status"].flag();
    const Json rightsOfWorld = answer["right_details"];
    for (const Json row : answer["rights"].items()) {
        const auto& member = members->memberVOList.emplace_back(make<MemberVO>());
        // Taken after the row was added, so the first member gets rank 1. The rank is simply the
        // order of the rows in the answer.
        member->rank = static_cast<int>(members->memberVOList.size());
        member->player_id = row["player_id"].integer();
        member->name = inOneLine(row["name"].text());
        member->points = row["points"].integer();
        member->villages = row["villages"].integer();
        member->title = row["title"].text();
        member->ban = row["ban"].flag();
        member->idle_status = row["idle_status"].text();
        // This flag and the next belong to the whole answer and are the same on every member,
        // whereas a profile's isLeader is read for each member.
        member->can_see_idle_status = members->can_see_idle_status;
        member->isLeader = members->is_leader;
        // Members without an entry in `levels` keep the default artifact fields.
        if (const auto level = levels.find(member->player_id); level != levels.end()) {
            member->artifact = artifact;
            member->artifact_levels = level->second;
        }
        // RIGHT_ORDER sets the order of the rights, and those that the answer's right_details lack
        // are left out for everybody.
        for (const auto right : AllianceConstants::RIGHT_ORDER)
            if (rightsOfWorld.has(right)) member->rightVOList.push_back(make<RightVO>(right, row[right].flag()));
        // Shares the object in the list, not a copy. It stays null if the player is not among the
        // rows.
        if (member->player_id == ownPlayerId) members->memberVOCurrentPlayer = member;
    }
    return members;
}

Ref<MemberVO> MembersVO::find(const MemberVO& member) const {
    const auto found = std::ranges::find_if(memberVOList, [&](auto& one) { return one->isSameAs(member); });
    return found == memberVOList.end() ? nullptr : *found;
}

void MembersVO::replace(const Ref<MemberVO>& edited) {
    for (auto& member : memberVOList)
        if (member->isSameAs(*edited)) member = edited;
    // The player's own entry is a second Ref to the same member; without this it would go on
    // showing the old record.
    if (memberVOCurrentPlayer && memberVOCurrentPlayer->isSameAs(*edited)) memberVOCurrentPlayer = edited;
}

}  // namespace korvadia
