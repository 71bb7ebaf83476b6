/*
 * Turns the signals about attacks and conquests into warnings. The base class listens to both
 * kinds and hands each on as a yes or no, and every subclass decides what that means for its view.
 * An icon warns of its own danger and only moves aside for the other one, while the frame warns of
 * both. The alarm sounds when a view goes from inactive to active.
 */
#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/activities/AttackNotificationSignals.h"
#include "models/conquest/ConquestSignals.h"
#include "models/map/TakeoversModel.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "screens/hud/AttackUI.h"
#include "ui/Kit.h"

namespace korvadia {

// Base of the mediators of all warnings. It hears of attacks and conquests. These signals repeat, but the alarm sounds
// only once.
template <class View>
class AAttackUIMediator : public Mediator {
protected:
    void preRegister() override {
        _attacks->add(AttackNotificationSignals::SHOW, this, [this] { onAttacks(true); });
        _attacks->add(AttackNotificationSignals::HIDE, this, [this] { onAttacks(false); });
        _conquests->add(ConquestNotificationSignals::SHOW, this, [this] { onConquest(true); });
        _conquests->add(ConquestNotificationSignals::HIDE, this, [this] { onConquest(false); });
    }
    // A conquest may have begun before this mediator was there to hear of it, so the state is
    // asked from the model once.
    void onRegister() override { onConquest(_takeovers->hasOngoingConquest()); }
    virtual void onAttacks(bool areComing) = 0;
    virtual void onConquest(bool isOngoing) = 0;

    void warn(bool isInDanger) {
        if (!isInDanger) return _view->deactivate();
        // A repeated SHOW ends here, so it neither sounds the alarm again nor starts another fade.
        if (_view->get_isActive()) return;
        _view->activate();
        _sound->dispatch({SoundNames::ATTACK_WARNING});
    }

    Inject<TakeoversModel> _takeovers;
    Inject<View> _view;

private:
    Inject<AttackNotificationSignals> _attacks;
    Inject<ConquestNotificationSignals> _conquests;
    Inject<SoundSignal> _sound;
};

class AttackIconMediator : public AAttackUIMediator<AttackIconUI> {
    void onRegister() override {
        _view->on(TRIGGERED, this, [this] { _navigate->to(ViewStates::PREMIUM_OVERVIEWS); });
        AAttackUIMediator::onRegister();
    }
    void onAttacks(bool areComing) override { warn(areComing); }
    // A conquest doesn't light this icon. It only makes room for the conquest icon beside it.
    void onConquest(bool isOngoing) override { _view->setShift(isOngoing); }

    Inject<NavigationSignal> _navigate;
};

class ConquestIconMediator : public AAttackUIMediator<ConquestIconUI> {
    void onRegister() override {
        _view->on(TRIGGERED, this, [this] { _showDetails->dispatch(_takeovers->getEarliestConquestTownId()); });
        AAttackUIMediator::onRegister();
    }
    void onAttacks(bool areComing) override { _view->setShift(areComing); }
    void onConquest(bool isOngoing) override { warn(isOngoing); }

    Inject<ShowConquestDetailsSignal> _showDetails;
};

class AttackFrameMediator : public AAttackUIMediator<AttackFrameUI> {
    void onAttacks(bool areComing) override {
        _hasIncomingAttacks = areComing;
        // When the attacks end during a conquest, nothing is done and the frame stays lit for the
        // conquest.
        if (areComing || !_takeovers->hasOngoingConquest()) warn(areComing);
    }
    // When a conquest ends while attacks are still coming, warn(true) meets an active view, so the
    // frame stays without a new alarm.
    void onConquest(bool isOngoing) override { warn(isOngoing || _hasIncomingAttacks); }

    // Remembers the last attack signal, because onConquest needs it and has no model here to ask.
    bool _hasIncomingAttacks = false;
};

void wireAttackUIs(Wiring& wiring) {
    wiring.hud<AttackFrameUI, AttackFrameMediator>(HudPlace::ATTACK_FRAME);
    wiring.hud<AttackIconUI, AttackIconMediator>(HudPlace::ATTACK_ICON);
    wiring.hud<ConquestIconUI, ConquestIconMediator>(HudPlace::CONQUEST_ICON);
}

}  // namespace korvadia
