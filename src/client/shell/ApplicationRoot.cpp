#include "shell/ApplicationRoot.h"

#include "core/Loop.h"
#include "foundation/texts/GettextHelper.h"
#include "foundation/texts/LocaleHelper.h"
#include "shell/ApplicationContext.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

ApplicationRoot::ApplicationRoot()
    : backgroundContainer(add<Container>()),
      mainUIContainer(add<Container>()),
      foregroundContainer(add<Container>()),
      _inactiveOverlayContainer(add<Container>()),
      _activeOverlayContainer(add<Container>()),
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
    _context = std::make_unique<ApplicationContext>(*this);
    _context->startup();
}

void ApplicationRoot::endContext() { _context = nullptr; }

void ApplicationRoot::set_isWaiting(bool isWaiting) {
    if (isWaiting == _wait.has_value()) return;
    if (!isWaiting) return _wait.reset();
    _wait.emplace();
    Stage& stage = Stage::current();
    const auto begun = stage.touches();
    for (const Touch& touch : std::vector(begun.begin(), begun.end()))
        stage.touch(touch.id, TouchPhase::cancelled, touch.position, Loop::current().processTime());
}

DisplayObject* ApplicationRoot::hitTest(Point local, bool forTouch) {
    if (!forTouch || !_wait) return Container::hitTest(local, forTouch);
    auto* const error = errorUisContainer->hitTest(local, true);
    return error ? error : loadingCircleContainer->hitTest(local, true);
}

void ApplicationRoot::switchDynamicOverlayContainer() {
    swapChildren(_activeOverlayContainer, _inactiveOverlayContainer);
    std::swap(_activeOverlayContainer, _inactiveOverlayContainer);
}

}  // namespace korvadia
