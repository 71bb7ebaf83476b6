#pragma once

#include "core/Callable.h"
#include "core/Ref.h"

namespace korvadia {

class Motion;

// Holds the high frame rate while something moves, and the engine's life while the player has the game before him.
struct AnimationManager {
    // Plays a movement on the stage's clock. One that never ends would keep the engine busy: it throws.
    static void addTween(const Ref<Motion>& tween);
    static void cancelTween(const Ref<Motion>& tween);  // it leaves everything as it is and tells nobody

    // The application starts; `onEngineInitialized` is called when its root has taken over.
    static void begin(bool isActive, Callable<> onEngineInitialized);
    static void set_engineInitialized();
    static void setPreloaderState(bool isActive);    // has a meaning only before that
    static void setApplicationState(bool isActive);  // starts and stops the engine
    static bool get_isAppActive();
};

}  // namespace korvadia
