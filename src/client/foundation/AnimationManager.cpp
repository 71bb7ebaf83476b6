#include "foundation/AnimationManager.h"

#include <stdexcept>

#include "foundation/CtraceHelper.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

namespace {

struct AppMotion : Listener {
    void onTweenComplete(const Callable<>& completeCallback) {
        completeCallback();
        endTween();
    }
    void endTween() {
        if (--tweenCount == 0) Stage::current().set_frameRate(12);
    }

    int tweenCount = 0;
    bool isAppActive = true;
    bool isEngineInitialized = false;
    Callable<> onEngineInitialized;
};

AppMotion& appMotion() {
    static AppMotion motion;
    return motion;
}

}  // namespace

void AnimationManager::addTween(const Ref<Motion>& tween) {
    if (tween->repeatCount == 0)
        throw std::invalid_argument("A tween that repeats for ever would keep the engine from resting");
    tween->onComplete = {&appMotion(), &AppMotion::onTweenComplete, tween->onComplete};
    ++appMotion().tweenCount;
    Stage::current().set_frameRate(60);
    Stage::current().clock().add(tween);
}

void AnimationManager::cancelTween(const Ref<Motion>& tween) {
    auto& clock = Stage::current().clock();
    if (!clock.contains(tween.get())) return;
    clock.remove(tween.get());
    appMotion().endTween();
}

void AnimationManager::begin(bool isActive, Callable<> onEngineInitialized) {
    appMotion().tweenCount = 0;
    appMotion().isAppActive = isActive;
    appMotion().isEngineInitialized = false;
    appMotion().onEngineInitialized = std::move(onEngineInitialized);
}

void AnimationManager::set_engineInitialized() {
    appMotion().isEngineInitialized = true;
    appMotion().onEngineInitialized();
}

void AnimationManager::setPreloaderState(bool isActive) {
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
