#pragma once

#include <map>
#include <vector>

#include "models/contest/BaseKorvathlonModel.h"

namespace korvadia {

// The contest's prices and rules. A price of 0 is not known yet.
class KorvathlonModel : public BaseKorvathlonModel {
public:
    static constexpr int LAST_DISCIPLINE_WEEK = 4;

    // What training brings for each unit of a kind.
    struct TrainingData {
        int points = 0;
        int seconds = 0;
    };

    KorvathlonModel() : BaseKorvathlonModel("Korvathlon", "ApiKorvathlon") {}

    int getCurrentSlotPrice(int extraSlotsCount) const;  // of the next one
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
    int get_position() const { return _position; }  // 0: he has none

private:
    void parseData(Json record) override {
        _score = record["score"].number(0);
        _position = record["position"].integer();
    }
    Json recordIn(Json answer) const override { return answer.at(0); }  // a list comes

    double _score = 0;
    int _position = 0;
};

// The discipline that runs, apart from any athlete.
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
