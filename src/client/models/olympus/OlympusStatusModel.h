#pragma once

#include <string>

#include "core/Number.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class OlympusMassNotificationHandledSignal;

// The state of the contest for Olympus. Only the server begins a new stage.
class OlympusStatusModel : public BaseModel, public UpdatableModel, public IForceReadable {
public:
    static constexpr std::string_view PRE_TEMPLE_STAGE = "pre_temple_stage", SMALL_TEMPLE_STAGE = "small_temple_stage",
                                      LARGE_TEMPLE_STAGE = "large_temple_stage", OLYMPUS_STAGE = "olympus_stage",
                                      POST_TEMPLE_STAGE = "post_temple_stage";

    void initialize(Json data) override;  // takes the record, or data that have it under "olympus_status"
    void update(Json record) override;    // raises the same signal as read()
    void deleteModel(Json) override { reset(); }
    void reset() override { initialize({}); }
    void injected(OlympusMassNotificationHandledSignal& noticeCame);

    void read() override;
    Signal<IForceReadable&>& get_readSuccessSignal() override { return _readSuccessSignal; }
    Signal<IForceReadable&>& get_readFailSignal() override { return _readFailSignal; }

    bool isRunning() const { return stage == PRE_TEMPLE_STAGE || areTemplesAttackable(); }
    bool areTemplesAttackable() const {
        return stage == SMALL_TEMPLE_STAGE || stage == LARGE_TEMPLE_STAGE || arePortalsActive();
    }
    bool arePortalsActive() const { return stage == OLYMPUS_STAGE; }
    int getNextStageTimestamp() const { return _nextStageTimestamp; }  // -1 if no next stage has a fixed time
    // When the next stage begins or Olympus moves next. 0 if that isn't known, -1 if the world is won.
    int getNextTurn() const { return arePortalsActive() ? toInt(nextOlympusJumpTimestamp) : _nextStageTimestamp; }

    std::string stage;  // empty if the world has no Olympus
    double olympusHoldDays = 0;
    double olympusJumpDays = 0;
    double nextOlympusJumpTimestamp = 0;
    double portalTempleAmount = 0;
    double portalTravelTimeInSeconds = 0;
    int winningAllianceId = 0;
    std::string winningAllianceName;

private:
    void onReadFail(AError& error);

    int _nextStageTimestamp = -1;
    Signal<IForceReadable&> _readSuccessSignal, _readFailSignal;
};

}  // namespace korvadia
