#include "shell/ApplicationRoot.h"

#include "controls/Control.h"
#include "foundation/GettextHelper.h"
#include "foundation/LocaleHelper.h"
#include "shell/ApplicationContext.h"
#include "stage/Image.h"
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

void ApplicationRoot::onEnterStage() { get_stage()->resized.add(this, &ApplicationRoot::onResized); }

// A desktop's window changes its size at any time. What lies directly in a layer goes by the stage; shades cover it.
void ApplicationRoot::onResized() {
    for (int i = 0; i < numChildren(); ++i) {
        auto& layer = static_cast<Container&>(*childAt(i));
        for (int j = 0; j < layer.numChildren(); ++j) {
            DisplayObject* const view = layer.childAt(j);
            if (auto* const control = dynamic_cast<Control*>(view)) control->invalidate();
            if (dynamic_cast<Quad*>(view)) view->resize(get_stage()->get_stageWidth(), get_stage()->get_stageHeight());
        }
    }
}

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
