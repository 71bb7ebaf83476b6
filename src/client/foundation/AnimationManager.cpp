/*
 * Remembers whether the application is active and whether the engine has been initialized, and
 * starts or stops the current stage. begin comes first, as it resets the record and stores the
 * callback that set_engineInitialized runs.
 */
#include "foundation/AnimationManager.h"

#include "foundation/CtraceHelper.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

struct AppMotion {
    bool isAppActive = true;
    bool isEngineInitialized = false;
    Callable<> onEngineInitialized;
};

AppMotion& appMotion() {
    static AppMotion motion;
    return motion;
}

}  // namespace

void AnimationManager::begin(bool isActive, Callable<> onEngineInitialized) {
    appMotion().isAppActive = isActive;
    appMotion().isEngineInitialized = false;
    appMotion().onEngineInitialized = std::move(onEngineInitialized);
}

void AnimationManager::set_engineInitialized() {
    // Set before the callback, so that a preloader state reported from within it is already
    // ignored.
    appMotion().isEngineInitialized = true;
    appMotion().onEngineInitialized();
}

void AnimationManager::setPreloaderState(bool isActive) {
    // From then on the flag belongs to setApplicationState, which changes it together with the
    // stage.
    if (!appMotion().isEngineInitialized) appMotion().isAppActive = isActive;
}

void AnimationManager::setApplicationState(bool isActive) {
    if (isActive)
        Stage::current().start();
    else
        Stage::current().stop();
    CtraceHelper::addTrace(isActive ? "The engine runs" : "The engine rests");
    appMotion().isAppActive = isActive;
}

bool AnimationManager::get_isAppActive() { return appMotion().isAppActive; }

}  // namespace korvadia
