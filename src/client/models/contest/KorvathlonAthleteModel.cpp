/*
 * Reads the athlete's record into fields, derives the bonus time and free attempts from them and
 * the server's clock, and sends the player's orders. Sending an order changes no field here: new
 * values arrive only with a record, through parseData. The orders hand provenBy a value to
 * compare, such as the number of extra slots.
 */
#include "models/contest/KorvathlonAthleteModel.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "core/Text.h"
#include "models/contest/KorvathlonTrainingOrders.h"
#include "models/premium/PlayerLedgerModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void KorvathlonAthleteModel::parseData(Json record) {
    _discipline = record["discipline"].text();
    _disciplineStart = record["discipline_start"].number();
    _disciplineDuration = record["discipline_duration"].number();
    _nextFreeParticipationAt = record["next_free_participation_at"].number();
    _participationInterval = record["participation_interval_duration"].number();
    _bonusEndsAt = record["training_bonus_ends_at"].number();
    _hasFreeAttempt = record["has_free_attempt"].flag();
    _participationPrice = record["calculated_participation_costs"].integer();
    // The fraction is cut off, so 3.8 becomes level 3. The default of 0 keeps a missing level from
    // reaching toInt as not a number.
    _level = toInt(std::trunc(record["current_level"].number(0)));
    _extraSlotCount = record["extra_slot_count"].integer();
    _trainingPoints = record["training_points"].integer();
    _pointsPerSkill = record["training_points_per_skillpoint"].integer();
    _skills.clear();
    const Json skills = record["skill_data"];
    // Entry i of the skill data belongs to key i of SKILLS, so the order matters. The smaller size
    // limits the loop: two entries give two skills, and a fourth entry is ignored.
    for (std::size_t i = 0; i < std::min(skills.size(), std::size(SKILLS)); ++i)
        _skills.push_back(
            {skills.at(i)["name"].text(), lowerCase(skills.at(i)["id"].text()), record[SKILLS[i]].integer()});
}

double KorvathlonAthleteModel::countSpentPoints() const {
    double sum = 0;
    for (const auto& skill : _skills) sum += skill.amount;
    return sum;
}

void KorvathlonAthleteModel::resetSkills() {
    // Negative so that the value rises when the reset works, for instance from -12 to 0.
    give(ApiRequest("ApiKorvathlonAthlete", "resetSkills").provenBy([this] { return -countSpentPoints(); }));
}

void KorvathlonAthleteModel::buySlot() {
    give(ApiRequest("ApiKorvathlonAthlete", "buySlot").provenBy([this] { return _extraSlotCount; }));
}

void KorvathlonAthleteModel::buyBoost() {
    give(ApiRequest("ApiKorvathlonAthlete", "buyBonus").provenBy([this] { return isBonusActive(); }));
}

void KorvathlonAthleteModel::updateSkills(int skillIndex) {
    // The index must be 0, 1 or 2, as it picks the key from SKILLS.
    give(ApiRequest("ApiKorvathlonAthlete", "updateSkills").with("skill", SKILLS[skillIndex]).provenBy([this] {
        return countSpentPoints();
    }));
}

void KorvathlonAthleteModel::startTraining(const std::string& unitType, int amount) {
    // An identical order may already exist, so matches are counted: a second one raises the count
    // from 1 to 2.
    const auto isSuch = [=](auto& order) { return order->unitType == unitType && order->count == amount; };
    give(ApiRequest("ApiKorvathlonAthlete", "startTraining")
             .with("unit_type", unitType)
             .with("amount", amount)
             .provenBy([=, this] { return std::ranges::count_if(_trainings->getTrainingOrdersVector(), isSuch); }));
}

void KorvathlonAthleteModel::participate() {
    // Decided once, so that the request and its proof agree even if a free attempt falls due in
    // between.
    const bool isFree = hasFreeAttempt();
    give(ApiRequest("ApiKorvathlonAthlete", isFree ? "doAttempt" : "buyAttempt")
             .provenBy(isFree ? [this] { return !hasFreeAttempt(); } : _ledger->howOftenPaid(_participationPrice))
             .onSuccess(this, &KorvathlonAthleteModel::onParticipationSuccess));
}

void KorvathlonAthleteModel::onParticipationSuccess(Json result) {
    if (result)
        _participationSuccess->dispatch(
            {result["score"].number(0), result["rank"].integer(), result["laurels"].integer()});
}

bool KorvathlonAthleteModel::hasFreeAttempt() const {
    // The record has seconds and the clock milliseconds. Without an athlete the moment is not a
    // number, the comparison is false, and only the flag counts.
    return _hasFreeAttempt || _nextFreeParticipationAt * 1000 <= _heartbeat->get_currentServertime();
}

double KorvathlonAthleteModel::getBonusSecondsLeft() const {
    // With an end at 100 and a clock of 97600 ms, the clock is cut to 97 and 3 seconds are left.
    // If the end is not a number, the result is 0.
    const double left = _bonusEndsAt - std::floor(_heartbeat->get_currentServertime() / 1000);
    return left > 0 ? std::floor(left) : 0;
}

double KorvathlonAthleteModel::getBonusProgress(double bonusDurationSeconds) const {
    if (bonusDurationSeconds <= 0) return 100;
    // 1800 seconds left of 3600 give 50. The cap holds the result at 100 if more time is left than
    // the given duration.
    return std::min(100.0, getBonusSecondsLeft() / bonusDurationSeconds * 100);
}

}  // namespace korvadia
