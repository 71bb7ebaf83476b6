// An attack that has reached its target: the battle, its losses and booty, the reports, and what happens to the town.

#include <algorithm>

#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/map/Map.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/villages/Villages.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Gods.h"
#include "practice/rules/Heroes.h"

namespace korvadia::practice {
namespace {

// Fights the battle of an attack that has reached its target and carries out what follows. The
// constructor of Assault gathers both sides and works out the result; carryOut then writes the
// losses, booty, reports and takeovers into the world. Because of this division breakOut can try a
// sally and drop it if it wouldn't lift the siege. During a siege the besiegers are the defenders,
// and the town's own garrison stays out of the battle. addZeal fills in the attacker's part of the
// odds and can be called without an assault.
constexpr double towerPercent = 10;
constexpr int catapultsForBreach = 5;  // so many surviving catapults lower the wall by one level
constexpr Seconds siegeTime = 4 * 3600, revoltTime = 2 * 3600, smokeTime = 6 * 3600;

// Each strategy other than "regular" counts one up, a harmful power one down and any other power
// one up. Two such strategies under a harmful power make 1. With a harmful power alone the result
// is -1.
int boostsOf(const Record& attack) {
    int boosts = 0;
    if (const json::value* strategies = attack.if_contains("strategies"))
        for (const json::value& strategy : strategies->as_array()) boosts += strategy != "regular";
    if (const PowerRule* power = powerRule(text(attack, "power_id"))) boosts += power->is(PowerRule::Harmful) ? -1 : 1;
    return boosts;
}

// Takes the booty evenly from all resources above the protected tenth. If there is too little of one, more is taken of
// the others.
Cost plunder(World& world, Record& town, std::int64_t load) {
    const std::int64_t kept = storedIn(world, town) / 10;
    Cost booty = costIn(countResources(world, town));
    // The pointers are sorted instead of the amounts, so each amount stays in its own field of the
    // booty.
    std::vector<std::int64_t*> stores{&booty.wood, &booty.stone, &booty.iron};
    // The scarcest resource comes first, so that the share it can't fill passes to those after it.
    std::ranges::stable_sort(stores, {}, [](const std::int64_t* store) { return *store; });
    // Each store gives at most an equal share of the load still free. With a load of 900 and 100,
    // 500 and 800 above the protected amount, the shares are 300, 400 and 400, and 100, 400 and
    // 400 are taken. A store below the protected amount gives 0.
    for (std::int64_t left = 3; std::int64_t* store : stores) {
        *store = std::clamp<std::int64_t>(*store - kept, 0, load / left--);
        load -= *store;
    }
    pay(world, town, booty);
    return booty;
}

// One attack on one town. It keeps references to the world's records, so the attack's row and both
// towns must outlive it.
class Assault {
public:
    Assault(World& world, Record& attack)
        : _world(world),
          _attack(attack),
          _home(attack.contains("origin_name") ? _strangers : targetTown(world, whole(attack, "origin_town_id"))),
          _town(battlefield(world, whole(attack, "target_town_id"))) {
        // Comes first, as it fills the defenders and their drill and finds out who holds the town,
        // all of which the battle and the reports need.
        gatherDefenders();
        _odds.wall = levelOf(_town, "wall");
        _odds.isByLand = whole(_home, "island_id") == whole(_town, "island_id");
        addZeal(_world, _attack, _odds);
        _odds.vanity = percentOf(_world, townId(), "narcissism") - percentOf(_world, townId(), "olympic_torch") -
                       wonderPercent(_world, ownerOf(_world, townId()), "colossus_of_rhodes");
        // The tower and the hero's skill help only the town's own defence, not besiegers who are
        // attacked in front of it. With a tower and no skill, a vanity of 15 falls to 5.
        if (!_siege)
            _odds.vanity -= skillIn(_world, townId(), "leonidas") + (levelOf(_town, "tower") > 0 ? towerPercent : 0);
        _outcome = fight(_attackers, _defenders, _odds);
        _fallen = _attackers - _outcome.attackers;
        _slain = _defenders - _outcome.defenders;
    }

    // A siege ends when the besiegers lose, but also when they win and their last colony ship has
    // sunk. Besiegers who had no colony ship in this battle can't fail by the second rule.
    bool isSiegeBroken() const {
        return _siege &&
               (_outcome.isWon || (_slain.contains("colonize_ship") && !_outcome.defenders.contains("colonize_ship")));
    }

    // The order matters: describe makes the raw report, and decide, loot and breachWall add to it
    // before it is sent. follow comes after the report, since the booty and the report's id must
    // be in the attack before the troops leave.
    void carryOut() {
        describe();
        buryDefenders();
        credit(_home, "att", _slain, _fallen);
        credit(*_keeper, "def", _fallen, _slain);

        const Sequel sequel = decide();
        // Only victors who go home plunder. Those who stay for a siege or take the town leave its
        // stores alone.
        if (_outcome.isWon && !_siege && sequel == Sequel::Home && !isTemple(_town)) loot();
        // Doesn't ask who has won: enough surviving catapults lower the wall even in a lost
        // battle.
        if (!_siege) breachWall();
        report();
        if (isSiegeBroken()) liftSiege(_world, whole(*_siege, "id"));
        if (!isTemple(_town)) tellTown(_world, _town);
        follow(sequel);
        if (&_home != &_strangers) tellTown(_world, _home);
    }

private:
    // What the surviving attackers do: go home, stay in the row of a new siege, or move into the
    // conquered town.
    enum class Sequel { Home, Siege, Conquest };

    // One of the groups that defend the town.
    struct Company {
        Id home;
        Record* group;  // null: the besiegers
        Troops troops;
    };

    Id townId() const { return whole(_town, "id"); }
    Id attacker() const { return whole(_home, "player_id"); }
    // The besieger during a siege, otherwise the town's owner; 0 if there is no such player.
    Id keeper() const { return whole(*_keeper, "player_id"); }

    // Makes a raw report in which the player who holds the town is the defender.
    Record parties(const char* type, Record raw = {}) const {
        return rawReport(_world, type, _home,
                         {{"id", townId()},
                          {"name", text(_town, "name")},
                          {"player_id", keeper()},
                          {"alliance_id", whole(*_keeper, "alliance_id")}},
                         std::move(raw));
    }

    void gatherDefenders() {
        // Adds to what is already there, as several groups can bring the same unit.
        const auto drill = [&](Id owner, const Troops& troops) {
            for (const auto& [unit, more] : drillOf(_world, owner, troops, "unit_defense_boost_alliance"))
                _odds.defendersDrill[unit] = number(_odds.defendersDrill, unit) + more.as_double();
        };
        if (_siege) {
            const Id origin = whole(*_siege, "origin_town_id");
            _companies.push_back({origin, nullptr, troopsIn(*_siege, "units")});
            // If the besiegers' home no longer exists, the town itself remains the keeper.
            if (Record* home = _world.find("towns", origin)) _keeper = home;
        }
        // During a siege the town's own troops are left out, while groups from other towns are
        // counted on the besiegers' side.
        for (Record* group : groupsIn(_world, townId()))
            if (const Id home = whole(*group, "home_town_id"); !_siege || home != townId())
                _companies.push_back({home, group, troopsAmong(*group)});
        for (const Company& company : _companies) {
            _defenders = _defenders + company.troops;
            // The drill depends on the player who owns the group, not on the town it defends. A
            // group whose home is gone counts as player 0.
            const Record* const home = _world.find("towns", company.home);
            drill(home ? whole(*home, "player_id") : 0, company.troops);
        }
        // The hero belongs to no company, so his drill is added here and buryDefenders treats him
        // separately.
        if (_guard) {
            const Troops hero{{text(*_guard, "type"), 1}};
            _defenders = _defenders + hero;
            drill(keeper(), hero);
        }
    }

    void describe() {
        _raw = parties("fight", battleRecord(_attackers, _defenders, _outcome, _odds));
        _raw["attacker_town_is_quest"] = &_home == &_strangers;
        _raw["attacker_hero_levels"] = levelsOf(heroOf(_world, whole(_home, "id"), _attackers));
        _raw["defender_hero_levels"] = levelsOf(_guard);
        Record& result = part(_raw, "result");
        result["command_type"] = text(_attack, "type");
        // The report has another key for the power than the attack does. What the attack doesn't
        // have is left out.
        for (const auto& [key, told] : {std::pair{"strategies", "strategies"}, {"power_id", "casted_power_on_command"}})
            if (_attack.contains(key)) result[told] = _attack[key];
    }

    // Spreads the losses over all groups in proportion.
    void buryDefenders() {
        // Each company bears its share of the losses not yet spread, so rounding never loses a
        // unit. With 3 slain among two companies of 5, the first loses 3 * 5 / 10 = 1 and the
        // second 2 * 5 / 5 = 2.
        Troops left = _defenders, unburied = _slain;
        for (const Company& company : _companies) {
            Troops lost;
            for (const auto& [unit, count] : company.troops)
                lost[unit] = whole(unburied, unit) * whole(company.troops, unit) / whole(left, unit);
            lost = troopsAmong(lost);
            left = left - company.troops;
            unburied = unburied - lost;
            // Besiegers have no group to withdraw from; their survivors are written into the
            // siege's row.
            if (company.group)
                withdraw(_world, *company.group, lost);
            else
                (*_siege)["units"] = company.troops - lost;
            // The attacked town is skipped here, as carryOut tells about it once everything is
            // settled.
            if (Record* home = _world.find("towns", company.home); home && home != &_town)
                tellSupporter(*home, company.troops, lost);
        }
        // A hero who falls isn't removed but is wounded until the time of cure has passed.
        if (_guard && whole(_slain, text(*_guard, "type"))) {
            (*_guard)["cured_at"] = _world.now() + _world.lasting(cureTime);
            tellHero(_world, *_guard);
        }
    }

    void tellSupporter(Record& home, const Troops& troops, const Troops& lost) {
        tellTown(_world, furnish(_world, home));
        const Id player = whole(home, "player_id");
        // The keeper gets the full report of the battle instead. The home town has been updated by
        // now in either case.
        if (player == keeper() || troops.empty()) return;
        Record raw = parties("fight_for_supporters");
        raw.insert({{"killpoints", Record()}, {"units_before_fight", troops}, {"casualties", lost}});
        sendReport(_world, {{"player_id", player},
                            {"type", "fight_for_supporters"},
                            {"subject", subjectOf(_home, "attacks your support in", _town)},
                            {"fight_result_dot", dotOf(!_outcome.isWon, lost)},
                            {"raw_report", raw}});
    }

    // Called once for each side with the troops swapped, as the losses of one are the kills of the
    // other. Heroes are left out of the town's counts.
    void credit(Record& town, const std::string& side, const Troops& kills, const Troops& losses) {
        for (const auto& [list, troops] : {std::pair{"_kills", &kills}, {"_losses", &losses}}) {
            Record& counts = part(part(town, "battles"), side + list);
            counts = counts + withoutHero(*troops);
        }
        _world.forgetRankings();
        // A side without a player earns no battle points.
        if (Record* player = _world.find("players", whole(town, "player_id")))
            addBattlePoints(_world, *player, peopleOf(kills));
    }

    // Only casual worlds have a blessed town, and it must be this very one of the owner's towns.
    bool isBlessed() {
        const Record* owner = _world.find("players", whole(_town, "player_id"));
        return owner && has(_world, "casual_world") && blessedTownOf(_world, *owner) == townId();
    }

    // The revolt must have broken out already and must come from the attacking player, though not
    // necessarily from the same town. Somebody else's revolt doesn't help.
    bool isInRevolt() {
        return std::ranges::any_of(_world.table("takeovers"), [&](const auto& row) {
            const Record& revolt = row.second;
            return text(revolt, "type") == "revolt" && whole(revolt, "target_town_id") == townId() &&
                   senderOf(_world, revolt) == attacker() && whole(revolt, "started_at") <= _world.now();
        });
    }

    // Decides what follows from the battle. As long as defenders are left, ships alone can neither besiege the town nor
    // start a revolt.
    Sequel decide() {
        const std::string type = text(_attack, "type");
        // The last condition covers a sally: whoever beats the besiegers of their own town takes
        // nothing over.
        if (!_outcome.isWon || _outcome.attackers.empty() || attacker() == whole(_town, "player_id"))
            return Sequel::Home;
        // A temple can only be taken for an alliance, so attackers without one just go home.
        if (isTemple(_town) && !allianceFrom(_world, whole(_home, "id"))) return Sequel::Home;
        if (!hasLandTroops(_outcome.attackers) && !_outcome.defenders.empty()) return Sequel::Home;
        const bool canSettle = whole(_outcome.attackers, "colonize_ship") > 0 && _outcome.defenders.empty();
        // Comes before the type is looked at, so during a revolt any attack with a surviving
        // colony ship conquers the town once no defender is left.
        if (canSettle && isInRevolt()) return Sequel::Conquest;
        if (type != "revolt" && (type != "attack_takeover" || !canSettle)) return Sequel::Home;
        // The mark goes into the report, which thereby tells the attacker why nothing followed.
        if (isBlessed()) {
            _raw["no_conquest_blessed_town"] = true;
            return Sequel::Home;
        }
        if (type == "revolt") {
            _raw["aroused_revolt"] = true;
            // The delay is converted here and the duration inside startTakeover, so each is
            // converted once. Where times are unchanged, the revolt breaks out 2 hours after the
            // battle and ends 2 hours later.
            startTakeover(_world.lasting(revoltTime), revoltTime);
            return Sequel::Home;
        }
        // The siege's row is made only after the report, so its end is calculated here in advance.
        // It must agree with what startTakeover sets for a delay of 0.
        part(_raw, "result")["conquest_finished_at"] = _world.now() + _world.lasting(siegeTime);
        return Sequel::Siege;
    }

    // Takes the delay as it is but converts the duration to the world's speed. The type is copied
    // from the attack, and the new row is returned so that follow can add the besiegers.
    Record& startTakeover(Seconds delay, Seconds duration) {
        return _world.add("takeovers", {{"type", text(_attack, "type")},
                                        {"origin_town_id", whole(_home, "id")},
                                        {"target_town_id", townId()},
                                        {"started_at", _world.now() + delay},
                                        {"finished_at", _world.now() + delay + _world.lasting(duration)}});
    }

    void breachWall() {
        const int catapults = int(whole(_outcome.attackers, "catapult"));
        // 12 surviving catapults lower the wall by 12 / 5 = 2 levels, but never by more than it
        // has. With fewer than 5, or without a wall, the report mentions no new level.
        if (const int breaches = std::min(_odds.wall, catapults / catapultsForBreach))
            part(_raw, "result")["wall_new"] = lowerBuilding(_world, _town, "wall", breaches);
    }

    void loot() {
        const Cost booty = plunder(_world, _town, loadOf(_outcome.attackers));
        _raw["booty"] = asRecord(booty);
        // The report shows even an empty booty, but the movement carries one only if there is
        // something to unload at home.
        if (booty != Cost()) _attack["booty"] = asRecord(booty);
    }

    void report() {
        // Home and target are the same record only when the town attacks its own besiegers.
        const std::string subject =
            &_home == &_town ? text(_town, "name") + " drives the besiegers away" : subjectOf(_home, "attacks", _town);
        // The raw report is shared, so the kill points, whose key is the receiver's id, are
        // replaced before each sending.
        const auto send = [&](Id player, const char* dot, const Troops& kills) -> Record& {
            _raw["killpoints"] = Record{{std::to_string(player), peopleOf(kills)}};
            return sendReport(_world, {{"player_id", player},
                                       {"type", "fight"},
                                       {"subject", subject},
                                       {"fight_result_dot", dot},
                                       {"raw_report", _raw}});
        };
        Record& own = send(attacker(), dotOf(_outcome.isWon, _fallen), _slain);
        own["target_town_id"] = townId();
        _attack["report_id"] = whole(own, "id");
        // Skipped if nobody owns the town or if the attacker is also the keeper, who would
        // otherwise get two reports.
        if (keeper() && keeper() != attacker()) send(keeper(), dotOf(!_outcome.isWon, _slain), _fallen);
        // The owner of a besieged town hears of battles between others at its walls. For them the
        // result is good if the siege is broken, whoever has won.
        if (const Id besieged = whole(_town, "player_id"); besieged && besieged != keeper() && besieged != attacker())
            send(besieged, dotOf(isSiegeBroken(), {}), {});
        tellAttack(_world, _world.add("recent_attacks", {{"target_town_id", townId()},
                                                         {"report_id", whole(own, "id")},
                                                         {"started_at", _world.now()},
                                                         {"finished_at", _world.now() + _world.lasting(smokeTime)}}));
    }

    void follow(Sequel sequel) {
        const Troops victors = withoutHero(_outcome.attackers);
        // Comes before leaveBattle, as startTakeover still reads the attack. The besiegers are
        // kept in the takeover's row, where siegeOf's callers find them.
        if (sequel == Sequel::Siege) startTakeover(0, siegeTime)["units"] = victors;
        // Only troops that go home are handed over. Those who besiege or conquer are passed on
        // separately, and handing them over here too would double them.
        leaveBattle(_world, whole(_attack, "id"), sequel == Sequel::Home ? victors : Troops(), _fallen);
        if (sequel == Sequel::Conquest) conquer(_world, _town, whole(_home, "id"), victors);
    }

    World& _world;
    Record& _attack;
    // stands for the home of attackers who come from no town
    Record _strangers{{"name", text(_attack, "origin_name")}};
    // The order of these members matters, as they are initialised in the order of declaration:
    // _home may refer to _strangers, _siege and _guard need _town, and _guard needs _siege.
    Record &_home, &_town;
    Record* const _siege = siegeOf(_world, townId());
    // While the town is besieged, its hero doesn't fight for the besiegers.
    Record* const _guard = _siege ? nullptr : heroAtHome(_world, townId());
    Record* _keeper = &_town;  // the town whose troops hold the place
    std::vector<Company> _companies;
    const Troops _attackers = troopsIn(_attack, "units");
    Troops _defenders, _fallen, _slain;
    Odds _odds = oddsNow(_world);
    Outcome _outcome;
    Record _raw;
};

}  // namespace

void addZeal(World& world, const Record& attack, Odds& odds) {
    // The owner is found through the town the attack comes from, so both the drill and the bonuses
    // are those of the sender.
    const Id home = whole(attack, "origin_town_id"), owner = ownerOf(world, home);
    odds.boosts = boostsOf(attack);
    odds.attackersDrill = drillOf(world, owner, troopsIn(attack, "units"), "unit_attack_boost_alliance");
    odds.bloodlust = bloodlustOf(world, owner) + percentOf(world, home, "olympic_sword") +
                     templePercent(world, owner, "attack_boost_alliance") +
                     wonderPercent(world, owner, "mausoleum_of_halicarnassus");
}

void attackArrives(World& world, Id movement) { Assault(world, world.table("movements").at(movement)).carryOut(); }

// Lets the town's garrison attack its besiegers, but only if the battle would break the siege.
// Otherwise the troops stay where they are.
void breakOut(World& world, Record& town) {
    const Id id = whole(town, "id");
    if (!siegeOf(world, id)) return;
    Record& own = garrison(world, town);
    Troops ships, landTroops;
    // Units without any attack strength stay behind. Everything that isn't naval counts as land
    // troops.
    for (const auto& [unit, count] : troopsAmong(own))
        if (const UnitRule& rule = *fighterRule(unit); rule.attack > 0)
            (rule.kind == UnitKind::Naval ? ships : landTroops)[unit] = count;
    if (const Record* hero = heroAtHome(world, id)) landTroops[text(*hero, "type")] = 1;

    // An assault needs a row of "movements", so the sally gets one that starts and arrives now,
    // with the town as both origin and target.
    Record& sally = world.add("movements", {{"type", "attack"},
                                            {"origin_town_id", id},
                                            {"target_town_id", id},
                                            {"started_at", world.now()},
                                            {"arrival_at", world.now()}});
    // Ships and land troops fight separate battles. If all attacked, the losers of one would die for nothing.
    for (const Troops& troops : {ships, landTroops}) {
        if (troops.empty()) continue;
        sally["units"] = troops;
        // The battle is only worked out here. If it doesn't break the siege, the assault is
        // dropped before it changes any troops.
        if (Assault assault(world, sally); assault.isSiegeBroken()) {
            // From now on the sally's row holds these troops. If they also stayed in the garrison,
            // they would exist twice. The hero is no part of the garrison's group.
            withdraw(world, own, withoutHero(troops));
            return assault.carryOut();
        }
    }
    // Neither the ships nor the land troops could break the siege, so the trial row must go, or it
    // would be treated as a real attack.
    world.table("movements").erase(whole(sally, "id"));
}

}  // namespace korvadia::practice
