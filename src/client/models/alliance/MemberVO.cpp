#include "models/alliance/MemberVO.h"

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
    for (auto& right : member->rightVOList) right = make<RightVO>(*right);
    return member;
}

Ref<MembersVO> MembersVO::parse(Json answer, int ownPlayerId, const std::string& artifact,
                                const ArtifactLevels& levels) {
    auto members = make<MembersVO>();
    members->is_leader = answer["is_leader"].flag();
    members->can_see_idle_status = answer["can_see_idle_status"].flag();
    const Json rightsOfWorld = answer["right_details"];
    for (const Json row : answer["rights"].items()) {
        const auto& member = members->memberVOList.emplace_back(make<MemberVO>());
        member->rank = static_cast<int>(members->memberVOList.size());
        member->player_id = row["player_id"].integer();
        member->name = row["name"].text();
        member->points = row["points"].integer();
        member->villages = row["villages"].integer();
        member->title = row["title"].text();
        member->ban = row["ban"].flag();
        member->idle_status = row["idle_status"].text();
        member->can_see_idle_status = members->can_see_idle_status;
        member->isLeader = members->is_leader;
        if (const auto level = levels.find(member->player_id); level != levels.end()) {
            member->artifact = artifact;
            member->artifact_levels = level->second;
        }
        for (const auto right : AllianceConstants::RIGHT_ORDER)
            if (rightsOfWorld.has(right)) member->rightVOList.push_back(make<RightVO>(right, row[right].flag()));
        if (member->player_id == ownPlayerId) members->memberVOCurrentPlayer = member;
    }
    return members;
}

void MembersVO::replace(const Ref<MemberVO>& edited) {
    for (auto& member : memberVOList)
        if (member->isSameAs(*edited)) member = edited;
    if (memberVOCurrentPlayer && memberVOCurrentPlayer->isSameAs(*edited)) memberVOCurrentPlayer = edited;
}

}  // namespace korvadia
