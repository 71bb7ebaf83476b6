// The course of the Olympus contest: its stages, the jumps of Olympus, how long each alliance has held it, and the
// victory.

#include <algorithm>
#include <map>
#include <vector>

#include "practice/Feature.h"
#include "practice/features/activities/Notices.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/map/Map.h"
#include "practice/features/olympus/Stages.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// In the text, * stands for the link to an alliance and # for the number of days that Olympus must
// be held. tell() replaces the first of each.
struct Turn {
    const char *kind, *subject, *text;
};

constexpr Turn stageTurns[] = {
    {"small_temple_stage", "The small temples are open", "Take them with your alliance, and their powers are yours."},
    {"large_temple_stage", "The large temples have risen", "They are well guarded, and their powers are greater."},
    {"olympus_stage", "Olympus has risen", "Whoever holds it for # days wins this world."},
    {"post_temple_stage", "The temples are closed", "The contest for Olympus is over."},
};
constexpr Turn jumped{"olympus_olympus_jumped", "Olympus has moved",
                      "It stands at another place, and belongs to nobody."},
    taken{"olympus_olympus_conquered", "Olympus has been conquered", "* holds Olympus now."},
    won{"olympus_world_won", "This world has been won", "* has held Olympus and rises among the gods."};

// The kind is passed apart from the turn because the news of a stage builds a longer one from the
// stage's name.
void tell(World& world, const Turn& turn, const std::string& kind, Id alliance = 0) {
    std::string text = turn.text;
    if (const std::size_t at = text.find('*'); at != text.npos) text.replace(at, 1, linkToAlliance(world, alliance));
    if (const std::size_t at = text.find('#'); at != text.npos) text.replace(at, 1, std::to_string(holdTime / day));
    tellEverybody(world, kind, {{"subject", turn.subject}, {"text", text}});
}

struct Claim {
    Seconds held = 0;
    std::int64_t temples = 0;
    bool isHolder = false;
};

std::map<Id, Claim> claims(World& world) {
    std::map<Id, Claim> claims;
    // An alliance may have held Olympus several times, and each ended hold is a row of its own.
    // Rows of 3600 and 7200 seconds and a present hold of 1800 add up to 12600.
    for (const auto& [id, holder] : world.table("olympus_holders"))
        claims[whole(holder, "alliance_id")].held += whole(holder, "seconds_held");
    for (const auto& [id, temple] : world.table("temples")) {
        const Id alliance = whole(temple, "alliance_id");
        if (!alliance) continue;
        Claim& claim = claims[alliance];
        ++claim.temples;
        if (text(temple, "temple_size") != "olympus") continue;
        claim.isHolder = true;
        // Without "held_at" this adds nothing. So after endHolding() the time counts once, from
        // its row, even while the temple still names its holder.
        claim.held += world.now() - whole(temple, "held_at", world.now());
    }
    return claims;
}

using Ranking = std::vector<std::pair<Id, Claim>>;

Ranking rankingOf(World& world) {
    const std::map<Id, Claim> all = claims(world);
    Ranking ranking(all.begin(), all.end());
    // Sorts downwards by time held and then by temples, so one second of Olympus outranks ten
    // temples. Equal claims stay in the order of their ids, which comes from the map.
    std::ranges::stable_sort(ranking, std::greater(),
                             [](const auto& entry) { return std::pair(entry.second.held, entry.second.temples); });
    return ranking;
}

Seconds victoryAt(World& world) {
    const Record* olympus = olympusOf(world);
    const Id holder = olympus ? whole(*olympus, "alliance_id") : 0;
    // Earlier holds count, so the time needn't be unbroken. While the holder stays the same, the
    // result stands still, as the time held grows along with the clock. An alliance that already
    // has enough wins now, not in the past.
    return holder ? world.now() + std::max<Seconds>(0, holdTime - claims(world)[holder].held) : Due::never;
}

// Gives the temple to another alliance. Its powers then no longer help the towns of the old members, but those of the
// new.
void changeHolder(World& world, Record& temple, Id alliance) {
    const Id loser = whole(temple, "alliance_id");
    // Both alliances are gone through before the change and again after it, so the loser's id has
    // to be kept before the row is overwritten. The id 0 stands for no holder.
    for (const Id holder : {loser, alliance}) tellYieldsOf(world, holder);
    temple["alliance_id"] = alliance;
    for (const Id holder : {loser, alliance}) tellYieldsOf(world, holder);
}

void crown(World& world, Id alliance) {
    // Writes the winner's last hold into a row but leaves the temple in its hands, so the ranking
    // below still has the full time and the present holder.
    endHolding(world, *olympusOf(world));
    world.settings()["winning_alliance_id"] = alliance;
    for (const auto& [id, temple] : world.table("temples"))
        if (const Record* siege = siegeOf(world, id)) liftSiege(world, whole(*siege, "id"));
    keepContestUp(world);
    tell(world, won, won.kind, alliance);
    std::vector<Id> ranks;
    for (const auto& [id, claim] : rankingOf(world)) ranks.push_back(id);
    endWorld(world, ranks);
}

void jump(World& world) {
    Record& olympus = *olympusOf(world);
    // Movements are turned round, and the holder's time is ended, while Olympus still stands at
    // its old place; the island changes after that.
    for (const Record* movement : movementsTo(world, whole(olympus, "id"))) turnRound(world, whole(*movement, "id"));
    freeTemple(world, olympus);
    olympus["island_id"] = freeRock(world, whole(olympus, "island_id"));
    tellTemple(world, olympus);
    tell(world, jumped, jumped.kind);
}

// Plans what happens next by itself. Row 1 of the table "olympus" remembers that, and the latest stage.
void plan(World& world, Record& contest) {
    contest["turn_at"] = nextStageAt(world);
    contest["turn"] = "stage";
    if (stageOf(world) != "olympus_stage") return;
    // In the last contested stage the earlier event counts, and victory wins a tie: due in 2 days
    // with a jump in 5, the turn is "victory". With no holder victoryAt() is never, so a jump that
    // has a date comes first.
    const bool isWon = victoryAt(world) <= nextJumpAt(world);
    contest["turn_at"] = isWon ? victoryAt(world) : nextJumpAt(world);
    contest["turn"] = isWon ? "victory" : "jump";
}

void takeTurn(World& world, Id id) {
    // A copy, because jump() leads to plan(), which writes a new turn into the row before the
    // second test. The turn "stage" matches neither test and is left to keepContestUp().
    const std::string turn = text(world.get("olympus", id), "turn");
    if (turn == "jump") jump(world);
    if (turn == "victory") crown(world, whole(*olympusOf(world), "alliance_id"));
    keepContestUp(world);
}

// An alliance that was dissolved has neither id nor name here.
json::value readRanking(const Visit& visit) {
    World& world = visit.world;
    json::array ranking;
    for (const auto& [id, claim] : rankingOf(world)) {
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

const Due contestDues[] = {
    {"olympus", [](const Record& contest) { return whole(contest, "turn_at", Due::never); }, takeTurn}};

}  // namespace

Record* olympusOf(World& world) {
    for (auto& [id, temple] : world.table("temples"))
        if (text(temple, "temple_size") == "olympus") return &temple;
    return nullptr;
}

// Creates the contest at the first call. What has happened in it before is never reported as news.
void keepContestUp(World& world) {
    const std::string stage = stageOf(world);
    Record* contest = world.find("olympus", 1);
    // False at the first call, when there is no earlier stage to compare with, and also when the
    // stage is unchanged. In the latter case the call only plans anew.
    const bool isNews = contest && text(*contest, "stage") != stage;
    if (!contest || isNews) {
        raiseTemples(world);
        contest = &world.add("olympus", {{"id", 1}, {"stage", stage}});
    }
    if (isNews) {
        // Temples whose time is still to come are passed over here.
        for (auto& [id, temple] : world.table("temples"))
            if (beginningOf(world, temple) <= world.now()) tellTemple(world, temple);
        // Comparing with a std::string compares the characters, not the pointers. A stage that
        // isn't in the list passes without news; "olympus_stage" is announced as
        // "olympus_olympus_stage_started".
        const auto turn = std::ranges::find(stageTurns, stage, &Turn::kind);
        if (turn != std::end(stageTurns)) tell(world, *turn, "olympus_" + stage + "_started");
    }
    // Done at every call, since a new holder moves the victory even when the stage stays the same.
    plan(world, *contest);
}

// The alliance keeps the time for which it has held Olympus so far.
void endHolding(World& world, Record& temple) {
    // Other temples have no "held_at" from takeTemple(), so they leave no row. Erasing it below
    // keeps a second call from counting the same hold twice.
    if (const Id alliance = whole(temple, "alliance_id"); alliance && temple.contains("held_at"))
        world.add("olympus_holders",
                  {{"alliance_id", alliance}, {"seconds_held", world.now() - whole(temple, "held_at")}});
    temple.erase("held_at");
}

void takeTemple(World& world, Record& temple, Id alliance) {
    // Comes before the change of holder, or the old alliance's time would be credited to the new
    // one.
    endHolding(world, temple);
    changeHolder(world, temple, alliance);
    temple["protection_ends_at"] = world.now() + day;
    if (text(temple, "temple_size") == "olympus") {
        // Must be set before keepContestUp(), which works out the moment of victory from it.
        temple["held_at"] = world.now();
        tell(world, taken, taken.kind, alliance);
        keepContestUp(world);
    }
    tellTemple(world, temple);
}

void freeTemple(World& world, Record& temple) {
    const Id id = whole(temple, "id");
    endHolding(world, temple);
    changeHolder(world, temple, 0);
    temple.erase("protection_ends_at");
    sendOthersHome(world, id);
    temple.erase("guarded");
    tellTemple(world, temple);
    // The victory planned for the former holder no longer applies, so the next turn is planned
    // anew.
    if (text(temple, "temple_size") == "olympus") keepContestUp(world);
}

extern const Feature olympusContestFeature{.calls = contestCalls, .dues = contestDues};

}  // namespace korvadia::practice
