#pragma once

#include "models/happenings/SpawnMission.h"
#include "models/units/Units.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

class KorvaButtonWithDisabledStateTouchHandler;
struct SpawnSkin;

// A mission behind the gate: its units and rewards, and whether it can start, is running or has its reward ready.
class SpawnMissionRenderer : public LayoutGroup {
public:
    // These events bubble, with the mission's index or with the reason why it can't start.
    static constexpr EventId<int> SEND_MISSION{"SpawnHappeningEventMap.SEND_MISSION"};
    static constexpr EventId<int> CLAIM_MISSION_REWARD{"SpawnHappeningEventMap.CLAIM_MISSION_REWARD"};
    static constexpr EventId<std::string_view> SEND_MISSION_IMPOSSIBLE_TOOLTIP{
        "SpawnHappeningEventMap.SEND_MISSION_IMPOSSIBLE_TOOLTIP"};

    SpawnMissionRenderer();

    void set_mission(Ref<SpawnMission> mission);  // call it again when the mission has changed
    void set_skin(const SpawnSkin& skin);
    void set_unitsInTown(UnitCounts units) { change(_unitsInTown, std::move(units)); }
    void set_isGateOpen(bool isOpen) { change(_isGateOpen, isOpen); }  // whether troops can still leave
    void set_currentServerTimeMillis(double time);

protected:
    void draw() override;

private:
    void showMission();
    bool showUnits();  // false: the town lacks some of the units
    void showRewards();
    void showCountdown();
    std::string_view obstacle() const;  // the reason why no troops can leave; only valid if they can't

    const SpawnSkin* _skin;
    Ref<SpawnMission> _mission;
    UnitCounts _unitsInTown;
    bool _isGateOpen = true;
    double _currentServerTimeMillis = 0;

    AssetLoadedScale3Image* _banner;
    ImageWithText *_countdown, *_stoneChance, *_deathChance;
    Label *_rewardTitle, *_progressText, *_obstacle;
    LayoutGroup *_units, *_rewards, *_progress;
    KorvaButtonWithDisabledStateTouchHandler* _sendButton;
    KorvaButton* _claimButton;
};

}  // namespace korvadia
