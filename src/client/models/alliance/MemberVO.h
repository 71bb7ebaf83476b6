#pragma once

#include <map>
#include <string>

#include "core/Json.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// What a member may do, or not.
struct RightVO : AbstractItemRendererVO {
    RightVO(std::string_view rightType, bool isHeld);
    bool isSameAs(const RightVO& other) const { return rightType == other.rightType; }

    std::string rightType, rightLabel, iconTextureId;
};

struct MemberVO : Counted {
    static constexpr std::string_view STATUS_BANNED = "ban";

    bool isSameAs(const MemberVO& other) const { return player_id == other.player_id; }
    Ref<MemberVO> copy() const;  // with rights of its own
    // What is still as it was read becomes as it is now.
    void rebase(const MemberVO& read, const MemberVO& now);
    bool holds(const RightVO& right) const;
    std::string_view get_activityState() const { return ban ? STATUS_BANNED : std::string_view(idle_status); }

    int player_id = 0;
    std::string name;
    int points = 0, villages = 0;
    int rank = 0;  // within the alliance
    std::string title;
    bool ban = false;
    std::string idle_status;
    bool can_see_idle_status = false;  // the viewer
    bool isFounder = false;
    bool isLeader = false;  // in a profile the member is one; in the own alliance's list the viewer
    std::vector<Ref<RightVO>> rightVOList;
    std::string artifact;  // empty: nothing is known of its levels
    int artifact_levels = 0;
};

// The members of the player's alliance.
struct MembersVO : Counted {
    using ArtifactLevels = std::map<int, int>;  // by player; as many as he can expect

    static Ref<MembersVO> parse(Json answer, int ownPlayerId, const std::string& artifact = {},
                                const ArtifactLevels& levels = {});
    Ref<MemberVO> find(const MemberVO& member) const;  // as he is here; none if he has left
    void replace(const Ref<MemberVO>& edited);

    std::vector<Ref<MemberVO>> memberVOList;
    Ref<MemberVO> memberVOCurrentPlayer;
    bool is_leader = false, can_see_idle_status = false;
};

}  // namespace korvadia
