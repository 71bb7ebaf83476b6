#pragma once

#include "models/happenings/SpawnMission.h"
#include "models/units/Units.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

class KorvaButtonWithDisabledStateTouchHandler;
struct SpawnSkin;

// A mission behind the gate: what it asks for and brings, and whether it can begin, is under way or has its reward
// ready.
class SpawnMissionRenderer : public LayoutGroup {
public:
    // They bubble, with the mission's index or with the reason.
    static constexpr EventId<int> SEND_MISSION{"SpawnHappeningEventMap.SEND_MISSION"};
    static constexpr EventId<int> CLAIM_MISSION_REWARD{"SpawnHappeningEventMap.CLAIM_MISSION_REWARD"};
    static constexpr EventId<std::string_view> SEND_MISSION_IMPOSSIBLE_TOOLTIP{
        "SpawnHappeningEventMap.SEND_MISSION_IMPOSSIBLE_TOOLTIP"};

    SpawnMissionRenderer();

    void set_mission(Ref<SpawnMission> mission);  // also when it has changed
    void set_skin(const SpawnSkin& skin);
    void set_unitsInTown(UnitCounts units) { change(_unitsInTown, std::move(units)); }
    void set_isGateOpen(bool isOpen) { change(_isGateOpen, isOpen); }  // troops can still leave
    void set_currentServerTimeMillis(double time);

protected:
    void draw() override;

private:
    void showMission();
    bool showUnits();  // false: the town lacks some
    void showRewards();
    void showCountdown();
    std::string_view obstacle() const;  // why no troops can leave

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
