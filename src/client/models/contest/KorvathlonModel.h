#pragma once

#include <map>
#include <vector>

#include "models/contest/BaseKorvathlonModel.h"

namespace korvadia {

// The contest's prices and rules. A price is 0 until it is known.
class KorvathlonModel : public BaseKorvathlonModel {
public:
    static constexpr int LAST_DISCIPLINE_WEEK = 4;

    // What one unit brings if it trains the athlete, and how long that takes.
    struct TrainingData {
        int points = 0;
        int seconds = 0;
    };

    KorvathlonModel() : BaseKorvathlonModel("Korvathlon", "ApiKorvathlon") {}

    int getCurrentSlotPrice(int extraSlotsCount) const;  // the price of the next slot
    int getResetSkillsCost() const { return _resetSkillsCost; }
    int get_trainingBonusCosts() const { return _trainingBonusCosts; }
    int get_trainingBonusDurationSeconds() const { return _trainingBonusDurationSeconds; }
    TrainingData getTrainingData(std::string_view unitId) const;
    const std::string& getLastDisciplineId() const { return _lastDisciplineId; }

private:
    void parseData(Json record) override;

    std::vector<int> _extraSlotCosts;
    int _resetSkillsCost = 0, _trainingBonusCosts = 0, _trainingBonusDurationSeconds = 0;
    std::map<std::string, TrainingData, std::less<>> _trainingData;  // by the units' ids
    std::string _lastDisciplineId;
};

// The player's best result.
class KorvathlonRankingsModel : public BaseKorvathlonModel {
public:
    KorvathlonRankingsModel() : BaseKorvathlonModel("KorvathlonRanking", "ApiKorvathlonRankings") {}

    double get_score() const { return _score; }
    int get_position() const { return _position; }  // 0 if he has no result

private:
    void parseData(Json record) override {
        _score = record["score"].number(0);
        _position = record["position"].integer();
    }
    Json recordIn(Json answer) const override { return answer.at(0); }  // the answer is a list

    double _score = 0;
    int _position = 0;
};

// The current discipline, which is known even without an athlete.
class KorvathlonDisciplineModel : public BaseKorvathlonModel {
public:
    KorvathlonDisciplineModel() : BaseKorvathlonModel("KorvathlonDiscipline", "ApiKorvathlonDiscipline") {}

    const std::string& getCurrentDiscipline() const { return _discipline; }
    int get_disciplineDuration() const { return _duration; }
    double get_disciplineStart() const { return _start; }  // server time in seconds

private:
    void parseData(Json record) override {
        _discipline = record["discipline"].text();
        _duration = record["discipline_duration"].integer();
        _start = record["discipline_start"].number(0);
    }

    std::string _discipline;
    int _duration = 0;
    double _start = 0;
};

}  // namespace korvadia
