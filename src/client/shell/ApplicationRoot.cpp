/*
 * Builds the game's layers and decides which of them a touch may reach. It also owns the
 * application's context, which is made and ended from outside the constructor and destructor. Two
 * barriers limit touches: one while an order is under way, the other for a second after something
 * unasked has appeared. Hit tests that are not for touches pass by both.
 */
#include "shell/ApplicationRoot.h"

#include "core/Loop.h"
#include "foundation/texts/GettextHelper.h"
#include "foundation/texts/LocaleHelper.h"
#include "shell/ApplicationContext.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "widgets/header/CitySelector.h"

namespace korvadia {

namespace {

// While a holder fades in or out, its layer takes all touches, also those for what lies below, and drops them.
struct HolderLayer : Container {
    DisplayObject* hitTest(Point local, bool forTouch) override {
        // Moving means that the layer has a child and that the stage's clock holds an animation of
        // the layer itself. The stage is then the target, so nothing below is found.
        const bool isMoving = numChildren() > 0 && get_stage()->clock().containsTarget(this);
        return forTouch && isMoving ? get_stage() : Container::hitTest(local, forTouch);
    }
};

}  // namespace

// Members are initialized in the order of their declaration in the header, not of this list. That
// order decides which layer lies in front, so moving a declaration moves a layer.
ApplicationRoot::ApplicationRoot()
    : backgroundContainer(add<Container>()),
      mainUIContainer(add<Container>()),
      foregroundContainer(add<Container>()),
      _inactiveOverlayContainer(add<HolderLayer>()),
      _activeOverlayContainer(add<HolderLayer>()),
      ringMenuContainer(add<Container>()),
      tutorialGuideContainer(add<Container>()),
      popUpScreenContainer(add<Container>()),
      dialogContainer(add<Container>()),
      animationContainer(add<Container>()),
      loadingCircleContainer(add<Container>()),
      errorUisContainer(add<Container>()),
      attackInfoContainer(add<Container>()) {}

ApplicationRoot::~ApplicationRoot() = default;

void ApplicationRoot::setContext() {
    GettextHelper::initializeGettext(LocaleHelper::get_lastLocale());
    // The context is stored before it starts, as code that runs during startup() may already ask
    // for get_context().
    _context = std::make_unique<ApplicationContext>(*this);
    _context->startup();
}

void ApplicationRoot::endContext() { _context = nullptr; }

void ApplicationRoot::set_isWaiting(bool isWaiting) {
    if (isWaiting == _wait.isUp()) return;
    Stage& stage = Stage::current();
    if (!isWaiting) {
        _wait.lower();
        return stage.pageTurned();  // the answer may change what is under the player's finger
    }
    // The barrier goes up before the cancelling, so whatever that sets off already finds the root
    // waiting.
    _wait.raise();
    const auto begun = stage.touches();
    // Goes through a copy, since cancelling a touch may change the stage's own list.
    for (const Touch& touch : std::vector(begun.begin(), begun.end()))
        stage.touch(touch.id, TouchPhase::cancelled, touch.position, Loop::current().processTime());
}

void ApplicationRoot::ignoreFirstSecond() {
    // A further call within the second doesn't raise the barrier twice, but only starts the timer
    // again.
    if (!_firstSecond.isUp()) _firstSecond.raise();
    _firstSecondOver.start(1000);
}

DisplayObject* ApplicationRoot::hitTest(Point local, bool forTouch) {
    if (forTouch && _firstSecond.isUp()) return nullptr;
    if (!forTouch || !_wait.isUp()) {
        DisplayObject* const hit = Container::hitTest(local, forTouch);
        const auto* const towns = CitySelector::get_moving();
        // While the towns are being moved, a touch counts only if it hits something inside them.
        return forTouch && towns && !towns->contains(hit) ? nullptr : hit;
    }
    // The error's notice is asked first, so it wins where both layers would be hit.
    auto* const error = errorUisContainer->hitTest(local, true);
    return error ? error : loadingCircleContainer->hitTest(local, true);
}

void ApplicationRoot::set_isDialogInFront(bool isInFront) {
    if (get_isDialogInFront() != isInFront) swapChildren(dialogContainer, loadingCircleContainer);
}

bool ApplicationRoot::get_isDialogInFront() const {
    return childIndex(dialogContainer) > childIndex(loadingCircleContainer);
}

void ApplicationRoot::switchDynamicOverlayContainer() {
    // Both swaps belong together: the first changes which layer is in front, the second keeps the
    // pointers true to that.
    swapChildren(_activeOverlayContainer, _inactiveOverlayContainer);
    std::swap(_activeOverlayContainer, _inactiveOverlayContainer);
}

}  // namespace korvadia
