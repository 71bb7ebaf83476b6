#pragma once

#include <limits>
#include <vector>

#include "models/contest/BaseKorvathlonModel.h"

namespace korvadia {

class HeartbeatModel;
class KorvathlonTrainingOrders;
class PlayerLedgerModel;

// A skill of the athlete, with the points that have been spent on it.
struct SkillPointVo {
    std::string name;
    std::string imageTextureId;
    int amount = 0;
};

// The result of one attempt.
struct KorvathlonResultData {
    double score = 0;
    int rank = 0;
    int currency = 0;  // laurels
};
class KorvathlonParticipationSuccessSignal : public Signal<const KorvathlonResultData&> {};

// The player's athlete, and the player's orders to him. Moments are the server's, in seconds, or not a number if there
// is no athlete.
class KorvathlonAthleteModel : public BaseKorvathlonModel {
public:
    static constexpr std::string_view SKILLS[] = {"first_skill_points", "second_skill_points", "third_skill_points"};

    KorvathlonAthleteModel() : BaseKorvathlonModel("KorvathlonAthlete", "ApiKorvathlonAthlete") {}

    void startTraining(const std::string& unitType, int amount);
    void updateSkills(int skillIndex);  // spends a point on the skill
    void resetSkills();
    void buySlot();
    void buyBoost();
    void participate();  // for free if a free attempt is possible now

    bool hasFreeAttempt() const;
    double nextFreeParticipationAt() const { return _nextFreeParticipationAt; }
    int getNextParticipationPrice() const { return _participationPrice; }  // 0 while the price isn't known
    double get_participationIntervalDuration() const { return _participationInterval; }

    const std::string& getCurrentDisciplineId() const { return _discipline; }
    double get_disciplineDuration() const { return _disciplineDuration; }
    double get_disciplineEndTime() const { return _disciplineStart + _disciplineDuration; }
    int getCurrentLevel() const { return _level; }

    bool isBonusActive() const { return getBonusSecondsLeft() > 0; }
    double getBonusSecondsLeft() const;                          // in whole seconds
    double getBonusProgress(double bonusDurationSeconds) const;  // from 100 at the bonus' beginning to 0 at its end

    const std::vector<SkillPointVo>& getSkills() const { return _skills; }
    int getAvailableSkillPoints() const { return _pointsPerSkill > 0 ? _trainingPoints / _pointsPerSkill : 0; }
    int getCurrentPoints() const { return _pointsPerSkill > 0 ? _trainingPoints % _pointsPerSkill : 0; }
    int getPointsPerSkill() const { return _pointsPerSkill; }
    int getExtraSlotCount() const { return _extraSlotCount; }

private:
    static constexpr double NONE = std::numeric_limits<double>::quiet_NaN();

    void parseData(Json record) override;
    double countSpentPoints() const;
    void onParticipationSuccess(Json result);

    std::string _discipline;
    double _disciplineStart = NONE, _disciplineDuration = NONE;
    double _nextFreeParticipationAt = NONE, _participationInterval = NONE, _bonusEndsAt = NONE;
    bool _hasFreeAttempt = false;
    int _participationPrice = 0, _level = 0, _extraSlotCount = 0;
    int _trainingPoints = 0, _pointsPerSkill = 0;
    std::vector<SkillPointVo> _skills;

    Inject<HeartbeatModel> _heartbeat;
    Inject<KorvathlonParticipationSuccessSignal> _participationSuccess;
    Inject<KorvathlonTrainingOrders> _trainings;
    Inject<PlayerLedgerModel> _ledger;
};

}  // namespace korvadia
