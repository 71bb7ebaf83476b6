// Who holds Olympus, and for how long.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Olympus.h"

namespace korvadia::practice {
namespace {

struct Claim {
    Seconds held = 0;
    std::int64_t temples = 0;
    bool isHolder = false;
};

std::map<Id, Claim> claims(World& world) {
    std::map<Id, Claim> claims;
    for (const auto& [id, holder] : world.table("olympus_holders"))
        claims[whole(holder, "alliance_id")].held += whole(holder, "seconds_held");
    for (const auto& [id, temple] : world.table("temples")) {
        const Id alliance = whole(temple, "alliance_id");
        if (!alliance) continue;
        Claim& claim = claims[alliance];
        ++claim.temples;
        if (text(temple, "temple_size") != "olympus") continue;
        claim.isHolder = true;
        claim.held += world.now() - whole(temple, "held_at", world.now());
    }
    return claims;
}

// A dissolved alliance has neither id nor name.
json::value readRanking(const Visit& visit) {
    World& world = visit.world;
    const std::map<Id, Claim> all = claims(world);
    std::vector<std::pair<Id, Claim>> ranked(all.begin(), all.end());
    std::ranges::stable_sort(ranked, std::greater(),
                             [](const auto& entry) { return std::pair(entry.second.held, entry.second.temples); });
    json::array ranking;
    for (const auto& [id, claim] : ranked) {
        const Record* alliance = world.find("alliances", id);
        ranking.push_back({{"alliance_id", alliance ? id : 0},
                           {"alliance_name", alliance ? text(*alliance, "name") : ""},
                           {"owned_temples", claim.temples},
                           {"seconds_held", claim.held},
                           {"is_current_holder", claim.isHolder}});
    }
    return {{"ranking", ranking}};
}

const Call<Visit> contestCalls[] = {
    {"ApiOlympusRanking.read", "",
     "ranking[](alliance_id:int, alliance_name:text, owned_temples:int, seconds_held:number, is_current_holder:bool)",
     readRanking},
};

}  // namespace

extern const Feature olympusContestFeature{.calls = contestCalls};

}  // namespace korvadia::practice
