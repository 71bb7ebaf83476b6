#pragma once

#include <map>
#include <string>

#include "core/Json.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// A right that a member has or lacks.
struct RightVO : AbstractItemRendererVO {
    RightVO(std::string_view rightType, bool isHeld);
    bool isSameAs(const RightVO& other) const { return rightType == other.rightType; }

    std::string rightType, rightLabel, iconTextureId;
};

struct MemberVO : Counted {
    static constexpr std::string_view STATUS_BANNED = "ban";

    bool isSameAs(const MemberVO& other) const { return player_id == other.player_id; }
    Ref<MemberVO> copy() const;  // the copy has its own list of rights
    // Takes the title of `now`, and also each right that the player hasn't changed since `read`.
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
    bool can_see_idle_status = false;  // whether the player who looks may see it
    bool isFounder = false;
    // in a profile: the member is a leader; in the list of the player's own alliance: the player himself is a leader
    bool isLeader = false;
    std::vector<Ref<RightVO>> rightVOList;
    std::string artifact;  // the world's artifact; empty if the member's levels of it aren't known
    int artifact_levels = 0;
};

// The members of the player's alliance.
struct MembersVO : Counted {
    using ArtifactLevels = std::map<int, int>;  // the levels that each player can expect, by his id

    static Ref<MembersVO> parse(Json answer, int ownPlayerId, const std::string& artifact = {},
                                const ArtifactLevels& levels = {});
    Ref<MemberVO> find(const MemberVO& member) const;  // the same member in this list; null if he has left
    void replace(const Ref<MemberVO>& edited);

    std::vector<Ref<MemberVO>> memberVOList;
    Ref<MemberVO> memberVOCurrentPlayer;
    bool is_leader = false, can_see_idle_status = false;
};

}  // namespace korvadia
