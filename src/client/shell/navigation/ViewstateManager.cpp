#include "shell/navigation/ViewstateManager.h"

#include <cmath>

#include "assets/AssetLoadedTileImage.h"
#include "controls/ScreenNavigator.h"
#include "controls/Value.h"
#include "device/Window.h"
#include "foundation/ResetManager.h"
#include "foundation/ScreenTable.h"
#include "messages/DialogData.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/account/LoginNavigationTarget.h"
#include "server/errors/Errors.h"
#include "shell/ApplicationRoot.h"
#include "stage/Stage.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/frames/StageShade.h"
#include "ui/navigation/NavigableViews.h"
#include "ui/notices/LoadingUI.h"
#include "ui/notices/UIToastNotification.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

void ViewstateManager::injected(ResetManager& resets) {
    resets.registerForWorldLogoutReset(this, &ViewstateManager::onWorldLogout);
}

void ViewstateManager::initialize(ApplicationRoot& app) {
    _app = &app;
    Window::current().keyUp.add(this, &ViewstateManager::onKeyUp);
    Window::current().keyDown.add(this, &ViewstateManager::onKeyDown);
    _loader->add(this, &ViewstateManager::onLoadingUi);

    _mainNavigator = app.mainUIContainer->add<ScreenNavigator>();
    for (const auto& row : _screens->get_rows())
        if (row.key.kind == ScreenRow::MAIN_SCREEN)
            _mainNavigator->addScreen(row.key.id, Factory<DisplayObject>(row.make));
    navigate(*make<NavigationChain>(ViewStates::LOADING));
    _loader->dispatch(false);
}

void ViewstateManager::onLoadingComplete() {
    _background = _app->backgroundContainer->add<AssetLoadedTileImage>("main_background_tile_1");
    _background->set_touchable(false);
    _tileWidth = _background->get_width();
    _tileHeight = _background->get_height();
    Stage::current().resized.add(this, &ViewstateManager::fitBackground);
    fitBackground();
    _app->animationContainer->add<AnimationLayer>();
    _app->loadingCircleContainer->add<LoadingUI>();
    _app->loadingCircleContainer->add<UIToastNotification>();
    changeViewState(LoginNavigationTarget::chain(true));
}

// On a desktop it also fills the window beside the stage.
void ViewstateManager::fitBackground() {
    const auto covering = [](double room, double tile) { return tile * (std::round(room / tile) + 1); };
    const Stage& stage = Stage::current();
    _background->resize(covering(stage.get_windowArea().width, _tileWidth),
                        covering(stage.get_windowArea().height, _tileHeight));
    _background->place(std::trunc((stage.get_stageWidth() - _background->get_width()) / 2),
                       std::trunc((stage.get_windowArea().height - _background->get_height()) / 2));
}

void ViewstateManager::set_isNavigationEnabled(bool isEnabled) {
    _isNavigationEnabled = isEnabled;
    if (!isEnabled || !_backgroundQueuedNavigation) return;
    changeViewState(std::exchange(_backgroundQueuedNavigation, nullptr));
}

void ViewstateManager::changeViewState(const Ref<INavigationObject>& request) {
    if (!_isNavigationEnabled) {
        _backgroundQueuedNavigation = request;
        return;
    }
    _activityLog->dispatch("changeViewState: " + request->get_viewstateId());
    if (_dialog) hideDialog();
    if (const auto chain = as<NavigationChain>(request)) return navigate(*chain);
    if (request->get_viewstateId() == ViewStates::BACK) {
        navigateBack();
        _loader->dispatch(false);
    }
}

void ViewstateManager::navigate(NavigationChain& chain) {
    const auto target = chain.get_finalTarget();
    if (!target || !_mainNavigator->hasScreen(target->targetId))
        throw NavigationError("There is no screen " + chain.get_viewstateId());
    if (auto* screen = dynamic_cast<INavigationScreen*>(_mainNavigator->showScreen(target->targetId)))
        screen->navigate(&chain);
}

void ViewstateManager::navigateBack() {
    _sound->dispatch({SoundNames::CLOSE});
    if (_dialog) return hideDialog();
    const auto& shown = _mainNavigator->get_activeScreenID();
    if (shown == ViewStates::CITY.back())
        navigate(*make<NavigationChain>(ViewStates::MAP));
    else if (shown == ViewStates::MAP.back())
        _worldLogout->dispatch();
}

void ViewstateManager::onKeyDown(KeyEvent& event) {
    if (event.code != Key::Back) return;
    event.preventDefault();
    event.stopAtOnce();
}

void ViewstateManager::onKeyUp(KeyEvent& event) {
    if (event.code != Key::Back || _blockAndroidBackButton) return;
    navigateBack();
    event.preventDefault();
    event.stopAtOnce();
}

void ViewstateManager::showDialog(const Ref<DialogData>& data) {
    if (!_app) return;
    if (_dialog) return data->dispose();
    auto& layer = *_app->dialogContainer;
    layer.add<StageShade>(0.5);
    const Ref<LayoutableDialog> dialog = data->createDialog();
    dialog->set_dialogData(data);
    _dialog = dialog;
    _loader->dispatch(false);
    layer.addChild(dialog);
}

void ViewstateManager::hideDialog() {
    if (!std::exchange(_dialog, nullptr)) return;
    _app->dialogContainer->removeChildren(true);
}

}  // namespace korvadia
