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

// Models that still wait are deleted after the views, and then hide the loading indicator. Nobody may hear that any
// more.
ApplicationContext::~ApplicationContext() {
    injector.get<LoadingUISignal>().removeAll();
    Stage::current().removeLife(&mediators);
}

void ApplicationContext::startup() {
    mediators.entering(_contextView);  // the root entered the display tree before the context was made
    wireFeatures(*this);
    onWired(*this);
    commands.map<Bootstrap>(startupComplete);
    completeStartup();
}

}  // namespace korvadia
