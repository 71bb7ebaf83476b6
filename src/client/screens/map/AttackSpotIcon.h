#pragma once

#include "controls/Control.h"
#include "models/villages/AttackSpotData.h"
#include "stage/Tween.h"

namespace korvadia {

class AssetLoadedImage;
class KorvaButton;
class ProgressBarWithText;

// The bandits' camp on the map. It glows while the player can act there, and counts down while the camp recovers.
class AttackSpotIcon : public Control {
public:
    static constexpr EventId<> ATTACK_SPOT_TRIGGERED{"attackSpotTriggered"};  // bubbles

    AttackSpotIcon();

    void set_attackSpotData(Ref<AttackSpotData> camp);  // null: the player has no camp
    void set_currentServerTimeInSec(int seconds);
    void set_hasRunningAttackOnAttackSpot(bool hasAttack) { change(_hasOngoingAttackOnAttackSpot, hasAttack); }
    void set_isDetailZoom(bool isDetail);
    // the part of the map that is visible; outside it the icon's animations stand still
    void animateWithin(const Rect& area);

    bool get_isGlowing() const;
    void clean();

private:
    void draw() override;
    void updateCooldownProgressbar();
    void setIconAccordingToState();
    void handleGlow();
    std::string_view get_state() const { return _attackSpotData->getState(_currentServerTimeInSec); }

    AssetLoadedImage *const _icon, *const _iconGlow;
    ProgressBarWithText* const _cooldownProgressbar;
    KorvaButton* const _button;
    const Ref<Tween> _glowTween;

    Ref<AttackSpotData> _attackSpotData;
    int _currentServerTimeInSec = 0;
    Rect _animatedArea;
    bool _hasOngoingAttackOnAttackSpot = false, _isDetailZoom = true, _isInSight = false;
};

}  // namespace korvadia
