/*
 * Takes the contest's prices, training table and final discipline out of a record and answers
 * lookups in them. Each list is emptied before it is filled, so a new record replaces the old one
 * instead of adding to it. Lookups of an unknown slot or unit give zeros, not an error.
 */
#include "models/contest/KorvathlonModel.h"

namespace korvadia {

void KorvathlonModel::parseData(Json record) {
    // A record with content but no id leaves the old values standing, while an empty one goes on
    // and replaces them.
    if (record && !record.has("id")) return;
    _extraSlotCosts.clear();
    for (const Json price : record["extra_slot_costs"].items()) _extraSlotCosts.push_back(price.integer());
    _resetSkillsCost = record["reset_skills_costs"].integer();
    _trainingBonusCosts = record["training_bonus_costs"].integer();
    _trainingBonusDurationSeconds = record["training_bonus_duration_seconds"].integer();
    _trainingData.clear();
    for (const auto& [unitId, training] : record["training_data"].members())
        _trainingData[unitId] = {training.at(0).integer(), training.at(1).integer()};
    _lastDisciplineId.clear();
    for (const Json discipline : record["data_disciplines"].items())
        if (discipline["week"].integer() == LAST_DISCIPLINE_WEEK) _lastDisciplineId = discipline["id"].text();
}

int KorvathlonModel::getCurrentSlotPrice(int extraSlotsCount) const {
    const bool isKnown = 0 <= extraSlotsCount && extraSlotsCount < static_cast<int>(_extraSlotCosts.size());
    // With costs 50 and 100, a count of 1 gives 100, and -1 or 2 gives 0.
    return isKnown ? _extraSlotCosts[extraSlotsCount] : 0;
}

KorvathlonModel::TrainingData KorvathlonModel::getTrainingData(std::string_view unitId) const {
    const auto found = _trainingData.find(unitId);
    return found == _trainingData.end() ? TrainingData() : found->second;
}

}  // namespace korvadia
