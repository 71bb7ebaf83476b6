#include "shell/ApplicationContext.h"

#include "messages/LoadingUISignal.h"
#include "shell/ApplicationRoot.h"
#include "shell/Bootstrap.h"
#include "shell/Features.h"
#include "stage/Stage.h"

namespace korvadia {

ApplicationContext::ApplicationContext(ApplicationRoot& contextView) : _contextView(contextView) {
    injector.mapValue(*this);
    injector.mapValue(contextView);
    Stage::current().addLife(&mediators);
}

// Ends the pictures before the models: those that still wait for an atlas are no longer told.
ApplicationContext::~ApplicationContext() {
    injector.get<LoadingUISignal>().removeAll();
    Stage::current().removeLife(&mediators);
}

void ApplicationContext::startup() {
    mediators.entering(_contextView);  // the root was in the display tree before its mediator's row was applied
    wireFeatures(*this);
    onWired(*this);
    commands.map<Bootstrap>(startupComplete);
    completeStartup();
}

}  // namespace korvadia
