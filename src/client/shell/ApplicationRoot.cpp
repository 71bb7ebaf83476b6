#include "shell/ApplicationRoot.h"

#include "foundation/texts/GettextHelper.h"
#include "foundation/texts/LocaleHelper.h"
#include "shell/ApplicationContext.h"
#include "stage/Stage.h"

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

void ApplicationRoot::switchDynamicOverlayContainer() {
    swapChildren(_activeOverlayContainer, _inactiveOverlayContainer);
    std::swap(_activeOverlayContainer, _inactiveOverlayContainer);
}

}  // namespace korvadia
