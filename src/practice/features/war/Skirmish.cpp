/*
 * Settles a fight whose outcome the caller has already worked out. The attacker gets battle points
 * and a report, the movement gets the id of that report, and then the survivors leave for home.
 * The movement is needed until the end, so everything that reads or changes it comes before
 * leaveBattle.
 */
#include "practice/features/war/Skirmish.h"

#include "practice/Town.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/villages/Villages.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {

void endSkirmish(World& world, Skirmish skirmish) {
    Record& attack = world.table("movements").at(skirmish.attack);
    Record& home = world.get("towns", whole(attack, "origin_town_id"));
    const Id player = whole(home, "player_id");
    const Troops attackers = troopsIn(attack, "units"), fallen = attackers - skirmish.outcome.attackers;
    if (Record* const owner = world.find("players", player)) addBattlePoints(world, *owner, skirmish.points);

    Record raw = battleRecord(attackers, skirmish.defenders, skirmish.outcome, skirmish.odds);
    raw["attacker_hero_levels"] = levelsOf(heroOf(world, whole(home, "id"), attackers));
    raw["killpoints"] = Record{{std::to_string(player), skirmish.points}};
    raw = rawReport(world, "fight", home, {{"name", skirmish.where}}, std::move(raw));
    // The caller's entries come last, so they replace any of the same name that were made above.
    for (const auto& [key, value] : skirmish.raw) raw[key] = value;
    const Record& report = sendReport(world, {{"player_id", player},
                                              {"type", "fight"},
                                              {"subject", text(home, "name") + " " + skirmish.does},
                                              {"fight_result_dot", dotOf(skirmish.outcome.isWon, fallen)},
                                              {"raw_report", std::move(raw)}});
    // Has to be set before leaveBattle, as the troops carry the report's id on their way home.
    attack["report_id"] = whole(report, "id");
    leaveBattle(world, skirmish.attack, skirmish.outcome.attackers, fallen);
    tellTown(world, home);
}

}  // namespace korvadia::practice
