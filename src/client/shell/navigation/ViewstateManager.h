#pragma once

#include "core/Inject.h"
#include "core/Signal.h"
#include "messages/NavigationObject.h"

namespace korvadia {

class AppActivityLogSignal;
class ApplicationRoot;
class DisplayObject;
class LoadingUISignal;
class ResetManager;
class ScreenNavigator;
class ScreenTable;
class SoundSignal;
class WorldLogoutSignal;
struct DialogData;
struct KeyEvent;

// Decides what the player sees: the main screen, and the one dialog over it.
class ViewstateManager : public Listener {
public:
    void initialize(ApplicationRoot& app);  // shows the loading screen
    void onLoadingComplete();               // and then the login

    void changeViewState(const Ref<INavigationObject>& request);
    // Without it only the last request is kept, and carried out when it is enabled again.
    void set_isNavigationEnabled(bool isEnabled);
    void navigateBack();

    // A request while a dialog is open is dropped, with its callbacks.
    void showDialog(const Ref<DialogData>& data);
    void hideDialog();

    void injected(ResetManager& resets);

private:
    void fitBackground();
    void navigate(NavigationChain& chain);
    void onLoadingUi(bool isShown) { _blockAndroidBackButton = isShown; }
    void onKeyDown(KeyEvent& event);
    void onKeyUp(KeyEvent& event);
    void onWorldLogout() { _blockAndroidBackButton = false; }

    ApplicationRoot* _app = nullptr;
    DisplayObject* _background = nullptr;
    double _tileWidth = 0, _tileHeight = 0;
    ScreenNavigator* _mainNavigator = nullptr;
    Ref<DisplayObject> _dialog;
    Ref<INavigationObject> _backgroundQueuedNavigation;
    bool _isNavigationEnabled = false;
    bool _blockAndroidBackButton = false;

    Inject<AppActivityLogSignal> _activityLog;
    Inject<LoadingUISignal> _loader;
    Inject<ScreenTable> _screens;
    Inject<SoundSignal> _sound;
    Inject<WorldLogoutSignal> _worldLogout;
};

}  // namespace korvadia
