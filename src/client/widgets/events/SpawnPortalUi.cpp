/*
 * Draws the gate with the clips of its skin, and takes it away either by a clip that plays once or
 * by a burst of light. The mediator passes on the skin and whether the gate is due; TownFigure
 * decides from this when appear() and leave() run.
 */
#include "widgets/events/SpawnPortalUi.h"

#include "assets/AssetLoadedMovieclip.h"
#include "core/Mediator.h"
#include "foundation/Wiring.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/events/GateBurst.h"
#include "widgets/events/SpawnSkin.h"

namespace korvadia {

static constexpr double PORTAL_SPEED = 10, PORTAL_SCALE = 1.2;

void SpawnPortalUi::appear() { showClip(_skin->picture("town_animation_"), PORTAL_SPEED, PORTAL_SCALE); }

void SpawnPortalUi::leave() {
    // This clip doesn't loop, so stepClip() calls end() after its last frame.
    if (_skin->hasTownEndAnimation)
        return showClip(_skin->picture("town_end_animation_"), PORTAL_SPEED, PORTAL_SCALE, false);
    const Point middle = _clip->boundsIn(this).center();
    // The clip is only hidden at the peak, since _clip must stay set until end(). If the gate is
    // due again before that, showClip() removes the burst with the other children, and its calls
    // don't come.
    add<GateBurst>(0.6, Callable<>(this, [this] { _clip->set_visible(false); }), Callable<>(this, &SpawnPortalUi::end))
        ->place(middle.x, middle.y);
}

class SpawnPortalUiMediator : public Mediator {
    void onRegister() override {
        _view->on(TownFigure::TAPPED, this, [this] { _navigate->to(ViewStates::SPAWN_HAPPENING); });
        for (Signal<>* const changed : {&_missions->get_updateSignal(), &_spawn->get_updateSignal()})
            changed->add(this, &SpawnPortalUiMediator::show);
        _minute->add(this, &SpawnPortalUiMediator::show);
        show();
    }

    // After the event's end the gate stays while troops are behind it, a reward waits, or the player can close it.
    void show() {
        const bool hasAllStones = _spawn->get_currentStoneAmount() >= std::ssize(SpawnSkin::ITEMS_POSITIONS);
        const bool isAwaited = !_spawn->get_isFinished() && (hasAllStones || _missions->get_pendingMission());
        // The skin goes first, as set_activationState() can call appear() at once, which reads it.
        _view->set_skin(SpawnSkin::of(_spawn->get_skin()));
        _view->set_activationState(_spawn->get_isHappeningActive() || isAwaited);
    }

    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<NavigationSignal> _navigate;
    Inject<SpawnHappeningGeneralModel> _spawn;
    Inject<SpawnHappeningMissionsModel> _missions;
    Inject<SpawnPortalUi> _view;
};

void wireSpawnPortal(Wiring& wiring) { wiring.mediator<SpawnPortalUi, SpawnPortalUiMediator>(); }

}  // namespace korvadia
