/*
 * Builds the options for claims from the server's lists and hands them out by ascending time.
 * Worlds with battle point villages keep none.
 */
#include "models/villages/DataFarmtowns.h"

#include <limits>

#include "core/Number.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

static constexpr std::size_t ORDINARY_OPTIONS = 4;  // the options after these are for booty

// NaN keeps an unknown amount apart from a real 0.
double ClaimData::getClaimAmountForLevel(int level) const {
    const auto found = _amounts.find(level);
    return found == _amounts.end() ? std::numeric_limits<double>::quiet_NaN() : found->second;
}

void DataFarmtowns::initialize(Json initialData) {
    reset();
    if (!_features->isBattlepointVillagesEnabled)
        setInitialData(initialData["data_farmtowns"], toInt(_gameWorld->gameSpeed));
}

void DataFarmtowns::setInitialData(Json data, int gameSpeed) {
    reset();
    const Json times = data["time_values"], moods = data["mood_modification"];
    // The lists run in parallel: index i means the same option in the times, the moods and each
    // level's amounts.
    for (std::size_t i = 0; i < times.size(); ++i) {
        const auto option = make<ClaimData>();
        option->timeInSeconds = times.at(i).integer();
        option->moodReductionAmount = moods.at(i).integer();
        option->isBootyClaim = i >= ORDINARY_OPTIONS;
        // The keys start one below the level: with key "0", amount 20 and speed 3, level 1 gets
        // 60.
        for (const auto& [level, amounts] : data["claim_values"].members())
            option->setClaimAmountForLevel(boundedInt(toInt(level) + 1.0), amounts.at(i).number(0) * gameSpeed);
        // The map sorts by time, and a second option with the same time replaces the first.
        _options[option->timeInSeconds] = option;
    }
}

DataFarmtowns::Options DataFarmtowns::options(bool withBooty) const {
    Options all;
    for (const auto& [time, option] : _options)
        if (withBooty || !option->isBootyClaim) all.push_back(option);
    return all;
}

}  // namespace korvadia
