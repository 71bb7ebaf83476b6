/*
 * Closes worlds, hands out the prizes of their end games and keeps the age of wonders on schedule.
 * The world's end game selects a row of endGames, and endWorld gives its prizes to the members of
 * the ranked alliances. An artifact has two forms: a row with a level in the table "artifacts" or,
 * in worlds without levels, a flag in the player's record. Code that reads or passes on artifacts
 * has to handle both. The age of wonders is started before it can be ended, and "shutdown_at" in
 * the settings shows that the end has been dealt with.
 */
#include "practice/features/endgames/EndGames.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/features/activities/Notices.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/gods/Favor.h"

namespace korvadia::practice {
namespace {

constexpr const char* wonderTexts = R"json({
    "great_pyramid_of_giza": {"name": "Great Pyramid of Giza", "description": "A mountain made by men.",
                              "bonus": "Your cities produce 10% more stone."},
    "hanging_gardens_of_babylon": {"name": "Hanging Gardens of Babylon", "description": "A forest on terraces.",
                                   "bonus": "Your cities feed 10% more people."},
    "statue_of_zeus_at_olympia": {"name": "Statue of Zeus at Olympia", "description": "Gold and ivory, seated.",
                                  "bonus": "The gods grant 10% more favor."},
    "temple_of_artemis_at_ephesus": {"name": "Temple of Artemis at Ephesus", "description": "A wood of columns.",
                                     "bonus": "Units are trained 10% faster."},
    "mausoleum_of_halicarnassus": {"name": "Mausoleum of Halicarnassus", "description": "A tomb for a king.",
                                   "bonus": "Your attacks are 10% stronger."},
    "colossus_of_rhodes": {"name": "Colossus of Rhodes", "description": "He stands above the harbor.",
                           "bonus": "Your cities are defended 10% better."},
    "lighthouse_of_alexandria": {"name": "Lighthouse of Alexandria", "description": "Seen from far out at sea.",
                                 "bonus": "Your ships are 10% faster."}
})json";

// The grace period runs from the start of the age until wonders can be founded, and is part of the
// 90 days.
constexpr Seconds gracePeriod = 7 * day, ageOfWonders = 90 * day;

// 0 as long as the age has not started.
Seconds startedAgeOfWonders(World& world) { return whole(world.settings(), "age_of_wonder_started_at"); }

void wondersData(World& world, Record& data) {
    // Until the age starts, "starts" is the planned time; afterwards it is the real one. The end
    // is derived from it, so it can move when the age starts early.
    const Seconds started = startedAgeOfWonders(world), starts = announcedAgeOfWonders(world);
    data["data_wonders"] = recordFrom(wonderTexts);
    data["age_of_wonder_started_at"] = started;
    data["age_of_wonder_starts_at"] = starts;
    data["age_of_wonder_ends_at"] = starts + ageOfWonders;
    data["world_wonders_stage"] = started ? "age_of_wonders" : "before_wonders";
    part(data, "constants")["wonder"] = {{"wonder_start_grace_period_seconds", gracePeriod}};
}

// The bonus for each level, in per cent. The spark of Zeus isn't among them, as it gives favor.
constexpr std::pair<std::string_view, double> artifactBonuses[] = {
    {"athenas_cornucopia", 1.2}, {"golden_fleece", 1.2}, {"silver_kantharos", 1}, {"ambrosia", 6}, {"palladion", 1.4}};
// The flat bonus, in per cent, of an artifact that is held as a flag.
constexpr double bonusWithoutLevels = 10;

std::string bonusOf(const Record& artifact) {
    const std::int64_t level = whole(artifact, "level");
    // Rounds to one decimal, which also removes the remains of binary fractions: level 3 at 1.2
    // per cent shows as 3.6%. An artifact that isn't in the table falls through to the text about
    // favor.
    for (const auto& [name, percent] : artifactBonuses)
        if (name == text(artifact, "artifact")) return "In all: " + toText(std::round(level * percent * 10) / 10) + "%";
    return "The gods keep " + std::to_string(level * favorOfSparkLevel) + " more favor.";
}

// A text stored under "bonus" takes precedence over the one calculated from the level.
Record artifactRecord(const Record& artifact) {
    return {{"id", whole(artifact, "id")},
            {"artifact", text(artifact, "artifact")},
            {"level", whole(artifact, "level")},
            {"bonus_description", text(artifact, "bonus", bonusOf(artifact))}};
}

// The prizes of each end game. In a world without artifact levels the winners just get the artifact.
constexpr struct EndGame {
    const char* name;
    const char* artifact;
    // Null if the end game has no award; endWorld then grants none.
    const char* award;
    // The key in the player's record that is set to true in worlds without artifact levels.
    const char* unlocked;
} endGames[] = {
    {"olympus", "golden_fleece", "olympus_award_win_world", "olympus_artifact_unlocked"},
    {"world_wonder", "zeus_spark", nullptr, "zeus_spark"},
    {"domination", "athenas_cornucopia", "domination_victors", "domination_artifact_unlocked"},
};

// Null for a world whose end game has no row here. Callers have to check, as such a world has no
// prizes.
const EndGame* endGameRule(World& world) {
    const auto rule = std::ranges::find(endGames, endGameOf(world), &EndGame::name);
    return rule == std::end(endGames) ? nullptr : rule;
}

// The artifact levels for each final rank of an alliance: for every member, and in addition for the strongest members.
constexpr struct ArtifactPrize {
    std::int64_t levels;
    // How many members, counted from the strongest, get the additional levels.
    std::size_t strongest;
    std::int64_t levelsOfStrongest;
} prizesOfRanks[]{{3, 10, 1}, {2, 10, 1}, {0, 10, 1}};

void prizesData(World& world, Record& data) {
    json::array& distribution = list(data, "alliance_artifact_level_distribution");
    if (!has(world, "artifact_levels")) return;
    // The ranks start at 1 and follow the order of the rows, just as artifactLevelsFor reads them.
    for (std::int64_t rank = 1; const ArtifactPrize& prize : prizesOfRanks)
        distribution.push_back(Record{{"alliance_rank", rank++},
                                      {"artifact_levels", prize.levels},
                                      {"top_players", prize.strongest},
                                      {"top_players_artifact_levels", prize.levelsOfStrongest}});
}

void artifactsData(const Visit& visit, Record& data) {
    json::array& levels = list(data, "player_artifact_levels");
    for (const auto& [id, artifact] : visit.world.table("artifacts"))
        if (whole(artifact, "player_id") == visit.playerId()) levels.push_back(artifactRecord(artifact));
}

void endGameData(const Visit& visit, Record& data) {
    if (const EndGame* rule = endGameRule(visit.world)) part(data, "constants")["artifact"] = rule->artifact;
    prizesData(visit.world, data);
    if (has(visit.world, "wonders_active")) wondersData(visit.world, data);
    if (has(visit.world, "artifact_levels")) artifactsData(visit, data);
}

// "levels" is added to the present level and isn't the new level itself. A player has one row for
// each artifact, so an existing row is raised and a new one is made only for the first levels.
void raiseArtifact(World& world, Id player, std::string_view name, std::int64_t levels) {
    const auto isIt = [&](const auto& row) {
        return whole(row.second, "player_id") == player && text(row.second, "artifact") == name;
    };
    const auto known = std::ranges::find_if(world.table("artifacts"), isIt);
    Record& artifact = known != world.table("artifacts").end()
                           ? known->second
                           : world.add("artifacts", {{"player_id", player}, {"artifact", name}});
    artifact["level"] = whole(artifact, "level") + levels;
    // A stored text would still describe the old level. Without it artifactRecord calculates a new
    // one, so this has to come before the player is told.
    artifact.erase("bonus");
    tellArtifact(world, artifact);
}

void endAgeOfWonders(World& world) {
    // The 14 days in the text are those that endWorld sets; change both together.
    tellEverybody(world, "world_wonders_end",
                  {{"subject", "The age of wonders is over"}, {"text", "This world closes in 14 days."}});
    endWorld(world, alliancesByWonders(world));
}

// Catches up with the clock. If nobody played during the whole age, one call both starts and ends
// it, in this order.
void keepAgesUp(const Visit& visit) {
    World& world = visit.world;
    const Seconds start = announcedAgeOfWonders(world);
    if (world.now() < start || !has(world, "wonders_active")) return;
    if (!startedAgeOfWonders(world)) startAgeOfWonders(world);
    // endWorld sets "shutdown_at", so the prizes are given once and not again at each later call.
    if (isAgeOfWondersOver(world) && !whole(world.settings(), "shutdown_at")) endAgeOfWonders(world);
}

}  // namespace

std::vector<std::string> wonderTypes() {
    std::vector<std::string> types;
    // The JSON text is the one list of types, so a wonder added there appears here. The names are
    // copied, as the parsed record is gone after the loop.
    for (const auto& [type, texts] : recordFrom(wonderTexts)) types.emplace_back(type);
    return types;
}

std::string nameOfWonder(std::string_view type) {
    Record wonders = recordFrom(wonderTexts);
    return text(part(wonders, type), "name");
}

// The real start if there is one, otherwise 180 days after the world's start. With 90 days of
// wonders, a world on schedule ends its age on day 270.
Seconds announcedAgeOfWonders(World& world) {
    const Seconds started = startedAgeOfWonders(world);
    return started ? started : whole(world.settings(), "started_at") + 180 * day;
}

// 0 if the player doesn't have the artifact. A flag in the player's record isn't considered here;
// artifactPercent and artifactsOf look at it themselves.
std::int64_t levelOfArtifact(World& world, Id player, std::string_view name) {
    for (const auto& [id, artifact] : world.table("artifacts"))
        if (whole(artifact, "player_id") == player && text(artifact, "artifact") == name)
            return whole(artifact, "level");
    return 0;
}

ArtifactLevels artifactsOf(World& world, Id player) {
    ArtifactLevels won;
    for (const auto& [id, artifact] : world.table("artifacts"))
        if (whole(artifact, "player_id") == player) won[text(artifact, "artifact")] = whole(artifact, "level");
    // A flag counts as level 1. emplace doesn't overwrite, so a level found in the table stays.
    for (const EndGame& game : endGames)
        if (flag(world.get("players", player), game.unlocked)) won.emplace(game.artifact, 1);
    return won;
}

void bringArtifacts(const ArtifactLevels& won, World& world, Record& player) {
    if (won.empty()) return;
    tellYields(world, player);  // these grow from now on
    const Id id = whole(player, "id");
    const bool hasLevels = has(world, "artifact_levels");
    // Without levels only the artifacts of the end games can be kept, as only they have a flag,
    // and the number of levels is lost.
    for (const EndGame& game : endGames)
        if (!hasLevels && won.contains(game.artifact)) player[game.unlocked] = true;
    // Raises to the level won and not by it: with 2 known and 3 won, one level is added; with 3
    // known and 2 won, nothing happens. A second call with the same levels therefore changes
    // nothing.
    for (const auto& [name, level] : won)
        if (const auto known = levelOfArtifact(world, id, name); hasLevels && known < level)
            raiseArtifact(world, id, name, level - known);
}

// A flag gives the flat 10 per cent, whatever the table says. Otherwise the bonus grows with the
// level: a golden fleece at level 5 gives 5 times 1.2, so 6 per cent.
double artifactPercent(World& world, Id player, std::string_view name) {
    const Record* const owner = world.find("players", player);
    for (const EndGame& won : endGames)
        if (owner && name == won.artifact && flag(*owner, won.unlocked)) return bonusWithoutLevels;
    const auto bonus = std::ranges::find(artifactBonuses, name, &std::pair<std::string_view, double>::first);
    return double(levelOfArtifact(world, player, name)) * bonus->second;
}

// Rank and place both count from 1. At rank 1 the tenth member gets 3 + 1 = 4 levels and the
// eleventh 3; at rank 3 the eleventh gets none. Ranks past the table get nothing, and rank 0 is
// refused before rank - 1 could wrap around.
std::int64_t artifactLevelsFor(std::size_t rank, std::size_t place) {
    if (rank < 1 || rank > std::size(prizesOfRanks)) return 0;
    const ArtifactPrize& prize = prizesOfRanks[rank - 1];
    return prize.levels + (place <= prize.strongest ? prize.levelsOfStrongest : 0);
}

// The order of the alliances decides the levels, while the award and the flag depend on
// "winning_alliance_id". That setting has to be written before the call.
void endWorld(World& world, std::span<const Id> alliancesByRank) {
    // The victory may have been long ago, while nobody played: everybody has the full time to read of it.
    world.settings()["shutdown_at"] = world.lookedAt() + 14 * day;
    const EndGame* rule = endGameRule(world);
    // A world without a known end game still gets its shutdown time, just no prizes.
    if (!rule) return;
    const bool hasLevels = has(world, "artifact_levels");
    const Id winner = whole(world.settings(), "winning_alliance_id");
    for (std::size_t rank = 1; const Id alliance : alliancesByRank) {
        // strongestOf has to give the strongest first, since the place in this order decides who
        // gets the additional levels.
        for (std::size_t place = 1; Record * member : strongestOf(world, alliance)) {
            const std::int64_t levels = hasLevels ? artifactLevelsFor(rank, place++) : 0;
            tellYields(world, *member);
            if (levels) raiseArtifact(world, whole(*member, "id"), rule->artifact, levels);
            if (alliance == winner && rule->award) grantAward(world, *member, rule->award);
            // Without levels only the winners get the artifact; the other ranks go without.
            if (alliance == winner && !hasLevels) (*member)[rule->unlocked] = true;
            tellPlayer(world, *member);
            tellYields(world, *member);
        }
        ++rank;
    }
}

bool canFoundWonders(World& world) {
    const Seconds started = startedAgeOfWonders(world);
    // A start of 0 means that the age has not begun; without the first check, the grace period
    // would seem long over.
    return started && world.now() >= started + gracePeriod;
}

bool isAgeOfWondersOver(World& world) { return world.now() >= announcedAgeOfWonders(world) + ageOfWonders; }

void startAgeOfWonders(World& world) {
    // If nobody played when the age was due, it still begins at the announced time: noticed on day
    // 183, it counts from day 180 and so ends on day 270. A call before that time starts it now.
    const Seconds moment = std::min(world.now(), announcedAgeOfWonders(world));
    const Record start{{"age_of_wonder_started_at", moment}};
    world.settings()["age_of_wonder_started_at"] = moment;
    tellEverybody(world, "world_wonders_start",
                  {{"subject", "The age of wonders"},
                   {"text", "Islands have sites now on which alliances can build the wonders of the world."}});
    // Only players who have logged in get the message. Its parameter is JSON in a string, not an
    // object.
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at"))
            world.tell(
                id,
                {{"type", "systemmessage"}, {"subject", "ageOfWonderStarted"}, {"param_str", json::serialize(start)}});
}

void tellArtifact(World& world, const Record& artifact) {
    world.changed(whole(artifact, "player_id"), "PlayerArtifact", whole(artifact, "id"), artifactRecord(artifact));
}

extern const Feature endGameFeature{.initialData = endGameData, .keepUp = keepAgesUp};

}  // namespace korvadia::practice
