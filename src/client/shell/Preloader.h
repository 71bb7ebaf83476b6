#pragma once

#include <memory>

#include "core/Signal.h"
#include "core/Timer.h"
#include "stage/Stage.h"

namespace korvadia {

class Application;
class SplashScreen;
class Window;

// What comes first: the splash, a look at the device, and then the application.
class Preloader : public Listener {
public:
    explicit Preloader(Window& window);
    ~Preloader() override;

    Stage& get_stage() { return _stage; }

private:
    void showSplash();
    void startApp();
    void resizeSplash();
    void dispose();  // removes the splash
    void onActivate();
    void onDeactivate();
    void onEngineInitialized();

    Window& _window;
    Stage _stage;
    Ref<SplashScreen> _splashScreen;
    Timer _start{this, &Preloader::startApp};
    std::unique_ptr<Application> _application;
};

}  // namespace korvadia
