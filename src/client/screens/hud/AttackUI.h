#pragma once

#include "controls/Control.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

// A warning that pulses while it is active, and fades when the danger is over.
class AAttackUI : public Control, public IMultiViewstateable {
public:
    void activate() { follow(_isActive, true); }
    void deactivate() { follow(_isActive, false); }
    bool get_isActive() const { return _isActive; }
    bool get_isPulsing() const;

    void onSwitchViewState(const NavigationChain& currentView) override;
    void dispose() override;

protected:
    AAttackUI();
    virtual bool belongsOver(const NavigationChain& view) const = 0;
    virtual bool takesTouches() const { return false; }

    Container* const _pulsing;

private:
    void follow(bool& condition, bool value);
    void startAnimation();
    void disable();

    bool _isActive = false;
    bool _belongsOverView = false;
};

// The warning over town and map, below the header.
class AlarmIcon : public AAttackUI {
public:
    static constexpr int TOP = 160, BOTTOM = 260;  // design pixels

    void setShift(bool isBesideTheOther);

protected:
    AlarmIcon(const std::string& picture, int positionShift);
    bool belongsOver(const NavigationChain& view) const override;
    bool takesTouches() const override { return true; }

private:
    const int _positionShift;
};

class AttackIconUI : public AlarmIcon {
public:
    AttackIconUI() : AlarmIcon("attack_icon", -150) {}
};

class ConquestIconUI : public AlarmIcon {
public:
    ConquestIconUI() : AlarmIcon("conquest_icon", 150) {}
};

// The warning round the whole window, over all screens but town, map and login.
class AttackFrameUI : public AAttackUI {
public:
    AttackFrameUI();

protected:
    bool belongsOver(const NavigationChain& view) const override;
};

}  // namespace korvadia
