// The contest of the athletes runs while the table "benefits" has a row with {"params": {"type": "korvathlon"}}. With
// "late": 60 in the row itself, the servers name each discipline for a minute too long. A player's "athlete" has the
// same keys as the record for the client, and the "best_score". The units that train the athlete are in the table
// "trainings".

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Rankings.h"
#include "practice/Town.h"
#include "practice/features/events/Events.h"
#include "practice/features/war/Troops.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// Sets both the number of equal parts into which the contest is cut and the length of each skills
// list in suited.
constexpr std::int64_t disciplines = 4;
// Seconds at normal pace; they pass through world.lasting wherever they are used.
constexpr Seconds attemptRest = 3600, boostTime = 3600, timePerPerson = 30;
// One skill point costs the training of 50 people without a boost: 50 * 2 = 100 points.
constexpr std::int64_t pointsPerPerson = 2, pointsPerSkillPoint = 100, boostPercent = 20;
// With both extra slots from slotCosts, a player can have four trainings at the same time.
constexpr std::int64_t freeSlots = 2;
constexpr int slotCosts[] = {100, 200};
constexpr int attemptCosts = 50, resetCosts = 50, boostCosts = 100;
// The order must match the enum Skill below, because scoreIn uses its values as an index here:
// first_skill_points is strength.
constexpr const char* skills[] = {"first_skill_points", "second_skill_points", "third_skill_points"};

// The skill that suits each discipline, by the kind of contest.
enum Skill { strength, speed, endurance };
// The position in a skills list is the discipline's number minus one. The first row also serves
// for skins that aren't listed.
constexpr struct Suited {
    std::string_view skin;
    Skill skills[disciplines];
} suited[] = {
    {"korvathlon_summer", {speed, strength, endurance, strength}},    // foot race, discus, archery, javelin
    {"korvathlon_winter", {speed, endurance, speed, strength}},       // torch race, boxing, slingshot, boulder
    {"korvathlon_worldcup", {strength, strength, endurance, speed}},  // long and high throw, balance, piggyback
};

// A default object means that no contest is running: its number is 0 and its id is empty.
// athleteOf tests the number.
struct Discipline {
    std::int64_t number = 0;  // 0: the contest isn't running
    Seconds start = 0, duration = 0, contestEnd = 0;
    Skill skill = strength;

    std::string id() const { return number ? "discipline_" + std::to_string(number) : ""; }
};

Discipline disciplineOf(World& world) {
    // The first running contest wins; further ones in the table are ignored.
    for (auto& [id, benefit] : world.table("benefits")) {
        if (typeOf(benefit) != "korvathlon" || !isRunning(world, benefit)) continue;
        const Seconds start = whole(benefit, "starts_at");
        // Rounded up so that the last seconds don't fall into a fifth part. A contest of 10
        // seconds gets parts of (10 + 3) / 4 = 3, and second 9 is in part 9 / 3 = 3, the last
        // index of skills; parts of 2 would give index 4.
        const Seconds duration = (whole(benefit, "ends_at") - start + disciplines - 1) / disciplines;
        // The delay is subtracted, so the old discipline stays longer: with parts of 3600 and
        // "late" 60, second 3630 gives 3570 / 3600 = 0, still the first. During the opening minute
        // the difference is negative, hence the lower bound of 0.
        const std::int64_t past = std::max<Seconds>(0, world.now() - start - whole(benefit, "late")) / duration;
        const auto* const kind = std::ranges::find(suited, text(part(benefit, "params"), "skin"), &Suited::skin);
        // The start is that of the schedule, without the delay. The number counts from 1, while
        // the index into skills counts from 0.
        return {past + 1, start + past * duration, duration, whole(benefit, "ends_at"),
                (kind == std::end(suited) ? suited : kind)->skills[past]};
    }
    return {};
}

// Skill points, not training points. Used for the score, for the refund in resetSkills and as the
// client's "current_level".
std::int64_t spentPoints(const Record& athlete) {
    std::int64_t spent = 0;
    for (const char* skill : skills) spent += whole(athlete, skill);
    return spent;
}

// The boost is over at its final second, while hasFreeAttempt already says yes at the second it
// names.
bool isBoosted(const World& world, const Record& athlete) {
    return whole(athlete, "training_bonus_ends_at") > world.now();
}

bool hasFreeAttempt(const World& world, const Record& athlete) {
    return whole(athlete, "next_free_participation_at") <= world.now();
}

// Catapults are ground units too, so they have to be excluded by name.
bool canTrain(const UnitRule& unit) { return unit.kind == UnitKind::Ground && std::string_view(unit.id) != "catapult"; }

Seconds trainingTime(const World& world, const UnitRule& unit) {
    return world.lasting(timePerPerson * unit.population);
}

// The records for the client

Record contestRecord(World& world) {
    Record all, training;
    for (std::int64_t number = 1; number <= disciplines; ++number) {
        // Taken from Discipline::id, so that these keys are the same as the "discipline" in the
        // athlete's record.
        const std::string id = Discipline{number}.id();
        all[id] = {{"id", id}, {"week", number}};
    }
    // For each unit the client gets a pair: the points without a boost, then the seconds for one
    // unit. startTraining and endTraining calculate from the same constants.
    for (const UnitRule& unit : unitRules())
        if (canTrain(unit))
            training[unit.id] = json::array{pointsPerPerson * unit.population, trainingTime(world, unit)};
    return {{"id", 1},
            {"extra_slot_costs", json::value_from(slotCosts)},
            {"reset_skills_costs", resetCosts},
            {"training_bonus_costs", boostCosts},
            {"training_bonus_percent", boostPercent},
            {"training_bonus_duration_seconds", world.lasting(boostTime)},
            {"number_of_top_alliances", 3},
            {"data_disciplines", all},
            {"training_data", training}};
}

Record athleteRecord(World& world, Record& player) {
    const Record& athlete = part(player, "athlete");
    // Without a contest the record is still complete, with an empty discipline and zeros for its
    // times.
    const Discipline discipline = disciplineOf(world);
    Record record{{"id", whole(player, "id")},
                  {"training_points_per_skillpoint", pointsPerSkillPoint},
                  {"reward_effect_duration", 0},
                  {"participation_interval_duration", world.lasting(attemptRest)},
                  {"has_free_attempt", hasFreeAttempt(world, athlete)},
                  {"calculated_participation_costs", std::to_string(attemptCosts)},
                  {"discipline", discipline.id()},
                  {"skill_data", json::array{Record{{"id", "skill_strength"}, {"name", "Strength"}},
                                             Record{{"id", "skill_speed"}, {"name", "Speed"}},
                                             Record{{"id", "skill_endurance"}, {"name", "Endurance"}}}},
                  {"discipline_duration", discipline.duration},
                  {"discipline_start", discipline.start},
                  {"current_level", spentPoints(athlete)}};
    for (const char* key : {"training_points", "training_bonus_starts_at", "training_bonus_ends_at",
                            "next_free_participation_at", "extra_slot_count"})
        record[key] = whole(athlete, key);
    for (const char* skill : skills) record[skill] = whole(athlete, skill);
    return record;
}

void tellAthlete(World& world, Record& player) {
    world.changed(whole(player, "id"), "KorvathlonAthlete", whole(player, "id"), athleteRecord(world, player));
}

// "units_left" is the full count for as long as the training lasts, because a training ends as a
// whole and not unit by unit.
Record trainingRecord(const Record& training) {
    Record record{{"unit_type", text(training, "unit_type")}, {"units_left", whole(training, "count")}};
    for (const char* key : {"id", "count", "created_at", "to_be_completed_at"}) record[key] = whole(training, key);
    return record;
}

json::array trainingsOf(World& world, Id player) {
    json::array trainings;
    for (const auto& [id, training] : world.table("trainings"))
        if (whole(training, "player_id") == player) trainings.push_back(trainingRecord(training));
    return trainings;
}

// A player's best score. Settlers don't compete, so they get a tenth of their points.
double scoreOf(World& world, const Standing& one) {
    // Having logged in is what tells a person from a settler here. A person who hasn't made an
    // attempt is ranked by the best score too, not by points.
    Record& player = world.get("players", one.id);
    return player.contains("logged_in_at") ? number(part(player, "athlete"), "best_score") : double(one.points) / 10;
}

// Counts those who are ahead and adds one. On equal scores the lower id is ahead, so two players
// don't share a rank. With a score of 200 against 250, a 200 with a lower id and a 200 with a
// higher id, the rank is 3. The player's own standing is skipped, since the given score stands for
// it.
std::int64_t rankWith(double score, World& world, Id player) {
    return 1 + std::ranges::count_if(playersByMerit(world), [&](const Standing& one) {
               const double theirs = scoreOf(world, one);
               return one.id != player && (theirs > score || (theirs == score && one.id < player));
           });
}

Record rankingRecord(World& world, Record& player) {
    const double score = number(part(player, "athlete"), "best_score");
    // Position 0 tells that there is no score yet; such a player isn't compared with the others.
    return {{"id", whole(player, "id")},
            {"score", score},
            {"position", score > 0 ? rankWith(score, world, whole(player, "id")) : 0}};
}

// Sent whether or not a contest is running, unlike the read calls, which go through athleteOf.
void contestData(const Visit& visit, Record& data) {
    data["Korvathlon"] = contestRecord(visit.world);
    data["KorvathlonAthlete"] = athleteRecord(visit.world, visit.player);
    data["KorvathlonRanking"] = rankingRecord(visit.world, visit.player);
    data["training_orders"] = trainingsOf(visit.world, visit.playerId());
}

// Calls that need a running contest begin here, some of them just for the refusal and without
// using the record.
Record& athleteOf(const Visit& visit) {
    if (!disciplineOf(visit.world).number) throw Refusal("There is no contest at the moment.");
    return part(visit.player, "athlete");
}

json::value readContest(const Visit& visit) {
    athleteOf(visit);
    return contestRecord(visit.world);
}

json::value readAthlete(const Visit& visit) {
    athleteOf(visit);
    return athleteRecord(visit.world, visit.player);
}

json::value readRanking(const Visit& visit) {
    athleteOf(visit);
    Record ranking = rankingRecord(visit.world, visit.player);
    // The answer of this call has no "id", but the record for contestData and attempt needs it.
    ranking.erase("id");
    return json::array{std::move(ranking)};
}

json::value readDiscipline(const Visit& visit) {
    athleteOf(visit);
    const Discipline discipline = disciplineOf(visit.world);
    return {{"discipline", discipline.id()},
            {"discipline_duration", discipline.duration},
            {"discipline_start", discipline.start}};
}

// Works without a running contest, as it doesn't go through athleteOf.
json::value readTrainings(const Visit& visit) { return trainingsOf(visit.world, visit.playerId()); }

json::value startTraining(const Visit& visit) {
    World& world = visit.world;
    const Record& athlete = athleteOf(visit);
    const std::int64_t count = whole(visit.params, "amount");
    const UnitRule* const unit = unitRule(text(visit.params, "unit_type"));
    if (!unit || !canTrain(*unit)) throw Refusal("These units cannot train an athlete.");
    Record& atHome = garrison(world, visit.town());
    // The count is checked against 1 and against the garrison before it is multiplied, so the time
    // below is worked out from a number of real units.
    if (count < 1) throw Refusal("You have not chosen any units.");
    if (count > whole(atHome, unit->id)) throw Refusal("There are not that many units.");
    // The cast makes the size signed, so that both sides are compared as the same type.
    if (std::int64_t(trainingsOf(world, visit.playerId()).size()) >= freeSlots + whole(athlete, "extra_slot_count"))
        throw Refusal("All training slots are taken.");
    // The units train one after another, but the points come together at the end: ten units of one
    // person take 10 * 30 = 300 seconds at normal pace.
    const Seconds end = world.now() + count * trainingTime(world, *unit);
    // A training that would end exactly with the contest is refused as well.
    if (end >= disciplineOf(world).contestEnd) throw Refusal("The contest ends before this training.");

    // From here on nothing is refused. The units leave the garrison for good: endTraining gives
    // points for them and doesn't bring them back.
    withdraw(world, atHome, {{unit->id, count}});
    tellTown(world, visit.town());
    const Record& training = world.add("trainings", {{"player_id", visit.playerId()},
                                                     {"unit_type", unit->id},
                                                     {"count", count},
                                                     {"created_at", world.now()},
                                                     {"to_be_completed_at", end}});
    world.changed(visit.playerId(), "TrainingOrder", whole(training, "id"), trainingRecord(training));
    tellAthlete(world, visit.player);
    return nullptr;
}

void endTraining(World& world, Id id) {
    // Takes the row out of the table and keeps its contents for the steps below. The id must be in
    // the table, or there would be nothing to take from.
    const Record training = std::move(world.table("trainings").extract(id).mapped());
    const Id player = whole(training, "player_id");
    Record& owner = world.get("players", player);
    Record& athlete = part(owner, "athlete");
    const UnitRule* const unit = unitRule(text(training, "unit_type"));
    // A unit type that no longer has a rule brings no points, but the training still ends.
    const std::int64_t points = unit ? whole(training, "count") * unit->population * pointsPerPerson : 0;
    // Compared with the end of the boost alone, so a training that was already running when the
    // boost was bought gains from it too, even if it finishes after the boost.
    const bool wasBoosted = whole(training, "created_at") < whole(athlete, "training_bonus_ends_at");
    const std::int64_t percent = 100 + (wasBoosted ? boostPercent : 0);
    // Multiplied before dividing, and rounded down: ten people give 20 points, with a boost 20 *
    // 120 / 100 = 24, but a single person's 2 points stay 2.
    athlete["training_points"] = whole(athlete, "training_points") + points * percent / 100;
    world.gone(player, "TrainingOrder", id);
    tellAthlete(world, owner);
}

json::value spendSkillPoint(const Visit& visit) {
    Record& athlete = athleteOf(visit);
    // The name is used directly as a key of the athlete, so the names listed in contestCalls must
    // be those in skills.
    const std::string skill = text(visit.params, "skill");
    // With 250 training points, 150 are left and the skill rises by one; with 99 the result is
    // negative and nothing changes.
    const std::int64_t left = whole(athlete, "training_points") - pointsPerSkillPoint;
    if (left < 0) throw Refusal("You have no skill points left.");
    athlete["training_points"] = left;
    athlete[skill] = whole(athlete, skill) + 1;
    tellAthlete(visit.world, visit.player);
    return nullptr;
}

json::value resetSkills(const Visit& visit) {
    Record& athlete = athleteOf(visit);
    // Summed up before the fields are erased, and refused at 0 so that nobody pays for nothing.
    // Three spent points give back 300 training points, the full price.
    const std::int64_t spent = spentPoints(athlete);
    if (!spent) throw Refusal("You have not spent any skill points.");
    spendGold(visit.world, visit.player, resetCosts);
    athlete["training_points"] = whole(athlete, "training_points") + spent * pointsPerSkillPoint;
    for (const char* skill : skills) athlete.erase(skill);
    tellAthlete(visit.world, visit.player);
    return nullptr;
}

json::value buySlot(const Visit& visit) {
    Record& athlete = athleteOf(visit);
    // The number of slots bought is also the index of the next price: 100 for the first, 200 for
    // the second. At 2 the list is used up, so the test must come before the price is read.
    const std::int64_t bought = whole(athlete, "extra_slot_count");
    if (bought >= std::ssize(slotCosts)) throw Refusal("All training slots are open.");
    spendGold(visit.world, visit.player, slotCosts[bought]);
    athlete["extra_slot_count"] = bought + 1;
    tellAthlete(visit.world, visit.player);
    return nullptr;
}

json::value buyBoost(const Visit& visit) {
    World& world = visit.world;
    Record& athlete = athleteOf(visit);
    if (isBoosted(world, athlete)) throw Refusal("Your athlete trains with a boost already.");
    const Seconds end = world.now() + world.lasting(boostTime);
    // Checked before the gold is spent. A boost has to end before the contest does, so none can be
    // bought during the contest's last stretch.
    if (end >= disciplineOf(world).contestEnd) throw Refusal("The contest ends before this boost.");
    spendGold(world, visit.player, boostCosts);
    athlete["training_bonus_starts_at"] = world.now();
    athlete["training_bonus_ends_at"] = end;
    tellAthlete(world, visit.player);
    return nullptr;
}

// The skill that suits the discipline counts twice, and good luck adds up to a fifth.
std::int64_t scoreIn(const Discipline& discipline, Record& athlete) {
    constexpr std::int64_t least = 100, perPoint = 10;
    // With three points spent, two of them in the suitable skill, this is 3 + 2 = 5, and the base
    // score 100 + 10 * 5 = 150. A lot of 500 adds 500 / 5 = 100 thousandths: 150 * 1100 / 1000 =
    // 165.
    const std::int64_t skilled = spentPoints(athlete) + whole(athlete, skills[discipline.skill]);
    return (least + perPoint * skilled) * (1000 + drawLot(athlete) / 5) / 1000;
}

json::value attempt(const Visit& visit) {
    Record& athlete = athleteOf(visit);
    const std::int64_t score = scoreIn(disciplineOf(visit.world), athlete);
    // A worse attempt doesn't lower the best score. It is stored before rankingRecord reads it, so
    // the rank already takes this attempt into account.
    athlete["best_score"] = std::max(number(athlete, "best_score"), double(score));
    const Record ranking = rankingRecord(visit.world, visit.player);
    visit.world.changed(visit.playerId(), "KorvathlonRanking", visit.playerId(), ranking);
    tellAthlete(visit.world, visit.player);
    // The score and the laurels are those of this attempt, 16 laurels for 165, but the rank
    // belongs to the best score so far.
    return {{"score", score}, {"rank", ranking.at("position")}, {"laurels", score / 10}};
}

json::value doAttempt(const Visit& visit) {
    Record& athlete = athleteOf(visit);
    if (!hasFreeAttempt(visit.world, athlete)) throw Refusal("Your next free attempt has to wait.");
    // Set before attempt runs, because attempt sends the athlete to the client and the new waiting
    // time has to be in that record.
    athlete["next_free_participation_at"] = visit.world.now() + visit.world.lasting(attemptRest);
    return attempt(visit);
}

json::value buyAttempt(const Visit& visit) {
    // Refuses without a contest before any gold is spent. The time of the next free attempt isn't
    // touched, so a bought attempt doesn't delay it.
    athleteOf(visit);
    spendGold(visit.world, visit.player, attemptCosts);
    return attempt(visit);
}

// The answer descriptions repeat the keys of the record functions above, so a new key there has to
// be added here too.
const Call<Visit> contestCalls[] = {
    {"ApiKorvathlon.read", "",
     "id:int, extra_slot_costs[]:int, reset_skills_costs:int, training_bonus_costs:int, training_bonus_percent:int, "
     "training_bonus_duration_seconds:int, number_of_top_alliances:int, data_disciplines{}(id:text, week:int), "
     "training_data{}[]:int",
     readContest},
    {"ApiKorvathlonRankings.read", "", "[](score:number, position:int)", readRanking},
    {"ApiKorvathlonDiscipline.read", "", "discipline:text, discipline_duration:int, discipline_start:number",
     readDiscipline},
    {"ApiKorvathlonAthlete.read", "",
     "id:int, training_points:int, training_points_per_skillpoint:int, training_bonus_starts_at:number, "
     "training_bonus_ends_at:number, first_skill_points:int, second_skill_points:int, third_skill_points:int, "
     "reward_effect_duration:number, participation_interval_duration:number, next_free_participation_at:number, "
     "has_free_attempt:bool, extra_slot_count:int, calculated_participation_costs:text, discipline:text, "
     "skill_data[](id:text, name:prose), discipline_duration:number, discipline_start:number, current_level:number",
     readAthlete},
    {"ApiKorvathlonAthlete.getTrainingOrders", "",
     "[](id:int, count:int, created_at:number, to_be_completed_at:number, unit_type:text, units_left:int)",
     readTrainings},
    {"ApiKorvathlonAthlete.startTraining", "unit_type:text, amount:int", "", startTraining},
    {"ApiKorvathlonAthlete.updateSkills", "skill:text=first_skill_points|second_skill_points|third_skill_points", "",
     spendSkillPoint},
    {"ApiKorvathlonAthlete.resetSkills", "", "", resetSkills},
    {"ApiKorvathlonAthlete.buySlot", "", "", buySlot},
    {"ApiKorvathlonAthlete.buyBonus", "", "", buyBoost},
    {"ApiKorvathlonAthlete.doAttempt", "", "score:number, rank:int, laurels:int", doAttempt},
    {"ApiKorvathlonAthlete.buyAttempt", "", "score:number, rank:int, laurels:int", buyAttempt},
};

// Names the table, how to read when a row is due, and what to do then; endTraining removes the row
// itself.
const Due contestDues[] = {
    {"trainings", [](const Record& training) { return whole(training, "to_be_completed_at"); }, endTraining}};

}  // namespace

extern const Feature contestFeature{.calls = contestCalls, .dues = contestDues, .initialData = contestData};

}  // namespace korvadia::practice
