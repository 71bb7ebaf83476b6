/*
 * Brings up the stage and the root view, and fits the stage to the device at the start and after
 * each resize. The splash screen stays until the root raises the event that the loading screen is
 * initialized.
 */
#include "shell/Application.h"

#include "foundation/device/AdNetwork.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "shell/ApplicationRoot.h"
#include "stage/Stage.h"
#include "ui/loading/LoadingScreen.h"

namespace korvadia {

using Device = KorvaDeviceCapabilities;

Application::Application(Stage& stage, Callable<> removeSplashScreenCallback)
    : _stage(stage), _removeSplashScreenCallback(std::move(removeSplashScreenCallback)) {
    DeviceStorageHelper::loadRateAppStatusFromFileSystem();
    AdNetwork::registerAppForAdNetworkAttribution();
    Device::onResize = {this, &Application::onResize};
    fit(stage);
    stage.start();
    _root = stage.add<ApplicationRoot>();
    // Must come before setContext(), which starts Bootstrap. If the textures can't be indexed,
    // Bootstrap raises this event itself.
    _root->once(LoadingScreen::ON_LOADING_SCREEN_INITIALIZED, this, &Application::onLoadingScreenInitialized);
    _root->setContext();
}

// Ends the context while the device still exists, as some views outlive the application.
Application::~Application() {
    _root->removeFromParent(true);
    _root->endContext();
}

void Application::fit(Stage& stage) {
    const Rect area = Device::stageArea();
    const double width = Device::isAndroid ? Device::stageWidth : Device::fullscreenWidth;
    const double height = Device::isAndroid ? Device::stageHeight : Device::fullscreenHeight;
    // Device pixels for each unit of the stage. An area 1000 wide and a stageWidth of 500 give 2,
    // so a fullscreenWidth of 520 makes a viewport 1040 wide, beyond the area.
    const double scale = area.width / Device::stageWidth;
    stage.setSize(std::trunc(width), std::trunc(height), {area.x, area.y, width * scale, height * scale});
}

void Application::onResize() { fit(_stage); }

void Application::onLoadingScreenInitialized() { _removeSplashScreenCallback(); }

}  // namespace korvadia
