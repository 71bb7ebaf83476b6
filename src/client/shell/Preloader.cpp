/*
 * Shows the splash while the device is looked at and the secure store opens, then creates the
 * application, which gets dispose() as the callback that takes the splash away. Until the engine
 * is initialized, it also passes the window's active state on to the animation manager.
 */
#include "shell/Preloader.h"

#include "device/SecureStore.h"
#include "device/Window.h"
#include "foundation/AnimationManager.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "shell/Application.h"
#include "shell/SplashScreen.h"

namespace korvadia {

Preloader::Preloader(Window& window) : _window(window), _stage(window) {
    AnimationManager::begin(window.isActive(), {this, &Preloader::onEngineInitialized});
    // One handler is attached at a time, the one for the next change; onActivate() and
    // onDeactivate() swap them.
    if (window.isActive())
        window.deactivated.add(this, &Preloader::onDeactivate);
    else
        window.activated.add(this, &Preloader::onActivate);
    KorvaDeviceCapabilities::initialize({this, &Preloader::showSplash});
    _splashScreen = make<SplashScreen>();
    _stage.set_cover(_splashScreen);
}

Preloader::~Preloader() = default;

void Preloader::showSplash() {
    resizeSplash();
    _window.resized.add(this, &Preloader::resizeSplash);
    _stage.step(0);
    // The timer starts only when the store has called back, so startApp() never runs before the
    // store has answered.
    SecureStore::current().open({this, [this] { _start.start(0); }});
}

void Preloader::startApp() {
    _application = std::make_unique<Application>(_stage, Callable<>(this, &Preloader::dispose));
}

void Preloader::resizeSplash() {
    Application::fit(_stage);
    // There is no splash before the constructor has made it, nor after dispose().
    if (_splashScreen) _splashScreen->resize();
}

void Preloader::dispose() {
    _window.resized.remove(this, &Preloader::resizeSplash);
    _stage.set_cover(nullptr);
    _splashScreen = nullptr;
}

void Preloader::onDeactivate() {
    _window.deactivated.remove(this, &Preloader::onDeactivate);
    _window.activated.add(this, &Preloader::onActivate);
    AnimationManager::setPreloaderState(false);
}

void Preloader::onActivate() {
    _window.activated.remove(this, &Preloader::onActivate);
    _window.deactivated.add(this, &Preloader::onDeactivate);
    AnimationManager::setPreloaderState(true);
}

void Preloader::onEngineInitialized() {
    // Both are removed, as the window may be in either state by now.
    _window.activated.remove(this, &Preloader::onActivate);
    _window.deactivated.remove(this, &Preloader::onDeactivate);
}

}  // namespace korvadia
