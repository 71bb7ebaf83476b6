#include "shell/ApplicationContext.h"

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

ApplicationContext::~ApplicationContext() { Stage::current().removeLife(&mediators); }

void ApplicationContext::startup() {
    mediators.entering(_contextView);  // it has been there before: its mediator comes with its row
    wireFeatures(*this);
    onWired(*this);
    commands.map<Bootstrap>(startupComplete);
    completeStartup();
}

}  // namespace korvadia
