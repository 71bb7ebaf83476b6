#pragma once

#include <string>

#include "core/Callable.h"

namespace korvadia {

class ApplicationRoot;
class Stage;

// Starts the engine, makes the root of all that it shows, and keeps both as large as the screen.
class Application : public Listener {
public:
    // Frames a second: at rest, while something moves, and in the background before the engine runs.
    static constexpr int FRAMERATE_DEFAULT = 12;
    static constexpr int FRAMERATE_ANIMATION = 60;
    static constexpr int FRAMERATE_DISABLED = 2;

    static inline bool enableFrameRateReduction = true;  // off while a view moves things on its own
    static void setFrameRateHigh();
    static void setFrameRateDefault();

    Application(Stage& stage, Callable<> removeSplashScreenCallback);
    ~Application() override;

    static void fit(Stage& stage);

private:
    void onResize();
    void onLoadingScreenInitialized();

    Stage& _stage;
    Ref<ApplicationRoot> _root;
    Callable<> _removeSplashScreenCallback;
};

}  // namespace korvadia
