#pragma once

#include "core/Callable.h"

namespace korvadia {

// Lets the engine run while the game is in front of the player.
struct AnimationManager {
    // The application starts; `onEngineInitialized` is called when its root has taken over.
    static void begin(bool isActive, Callable<> onEngineInitialized);
    static void set_engineInitialized();
    static void setPreloaderState(bool isActive);    // until the root has taken over
    static void setApplicationState(bool isActive);  // starts and stops the engine
    static bool get_isAppActive();
};

}  // namespace korvadia
