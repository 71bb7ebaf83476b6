#pragma once

#include "core/Callable.h"

namespace korvadia {

class ApplicationRoot;
class Stage;

// Starts the engine, makes the root view, and keeps both as large as the screen.
class Application : public Listener {
public:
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
