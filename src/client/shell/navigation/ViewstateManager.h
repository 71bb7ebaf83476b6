#pragma once

#include <memory>
#include <vector>

#include "core/Inject.h"
#include "core/Signal.h"
#include "messages/NavigationObject.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

class APIService;
class AppActivityLogSignal;
class ApplicationRoot;
class CloseRingMenuSignal;
class ClosedAfterBackNavigationSignal;
class ControlLayer;
class DisplayObject;
class LoadingUISignal;
class LogErrorSignals;
class MainUI;
class PopUpScreenManager;
class SoundSignal;
class TextLinkFollowedSignal;
class TownModel;
class TutorialGuidanceService;
class ValidateQuestGuidesSignal;
class ViewstateChangedSignal;
class WorldLogoutSignal;
struct DialogData;
struct KeyEvent;

// Decides what the player sees: the main UI with its frames, the stack of holders over it, the pop-up screens and the
// dialog. Also makes the HUD and answers the back key.
class ViewstateManager : public Listener {
public:
    ViewstateManager();
    ~ViewstateManager() override;

    void initialize(ApplicationRoot& app);  // shows the loading screen
    void onLoadingComplete();               // shows the login

    void changeViewState(const Ref<INavigationObject>& request);
    // While it is off, only the loading screen opens. The last request for a main screen, and the last request after
    // that, wait until it is on again.
    void set_isNavigationEnabled(bool isEnabled);
    void navigateBack(bool closeAllOverlays = false);
    // removes the lowest holder of this id below the open one; with a target, the lowest about that town
    bool removeNavVOWithViewstateId(std::string_view viewstateId, int targetId = 0);

    const Ref<NavigationChain>& get_currentView() const { return _currentMainUIView; }
    std::string_view get_currentViewstateAffiliation() const;
    bool isPlayerFree() const;  // nothing lies over the page, and the player is not in the middle of something
    // whether the back key was pressed a moment ago: the next press would close a pop-up that opened now, unread
    bool isGoingBack() const;

    // Dropped, with its callbacks, if a dialog is open.
    void showDialog(const Ref<DialogData>& data);
    void hideDialog();
    bool get_canHideDialog() const;  // a dialog about a conquest stays open when another screen opens

    void initializeMultiStateUis();  // makes the HUD for a world, when the world's data have arrived
    void onWorldLogin();             // pop-up screens may open
    void reset();

private:
    bool handleSpecialCase(const Ref<INavigationObject>& request);
    bool isForOpenView(const NavigationVO& back) const;
    bool isActiveTownBeingConquered() const;
    void changeViewstatesInternal(const Ref<INavigationObject>& target);
    void showChain(const Ref<NavigationChain>& chain);
    void showHolder(const Ref<NavigationVO>& navigation);
    BaseScreenHolder::Place takePlace(const Ref<NavigationVO>& navigation);
    BaseScreenHolder* get_openHolder() const;
    void fadeOutHolder();
    void navigateBackOnMainUI();
    void resetMultistateUis();
    void onPopUpScreensRest(bool isOpen);
    void showGuideLayer(bool isShown);
    void onKeyDown(KeyEvent& event);
    void onKeyUp(KeyEvent& event);
    bool isRingMenuShown() const;
    bool stepBackInHolder();

    ApplicationRoot* _app = nullptr;
    MainUI* _mainUI = nullptr;
    std::unique_ptr<PopUpScreenManager> _popUpScreenManager;
    Ref<NavigationChain> _currentMainUIView;
    std::vector<Ref<NavigationVO>> _viewStack;                                   // the holders; the last one is on show
    std::vector<std::pair<Ref<NavigationVO>, BaseScreenHolder::Place>> _places;  // in the covered holders
    Ref<NavigationChain> _openFrame;   // the way to the open frame, also while a pop-up or a holder lies over it
    Ref<NavigationChain> _linkedFrom;  // if a link in a text has opened the lowest holder: the way back to the text
    std::vector<Ref<DisplayObject>> _multiStateViews;
    Ref<DisplayObject> _dialog;
    Ref<INavigationObject> _queuedMainScreen, _backgroundQueuedNavigation;
    bool _isNavigationEnabled = false;
    double _backKeyAt = -1e9;
    bool _closesAfterPopUps = false;  // closes the holders, too, when the pop-ups have closed

    Inject<APIService> _api;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<CloseRingMenuSignal> _closeRingMenu;
    Inject<ClosedAfterBackNavigationSignal> _closedAfterBackNavigation;
    Inject<ControlLayer> _controlLayer;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PopUpScreensRestSignal> _popUpScreensRest;
    Inject<ScreenInitializedSignal> _screenInitialized;
    Inject<SoundSignal> _sound;
    Inject<TextLinkFollowedSignal> _linkFollowed;
    Inject<TownModel> _towns;
    Inject<TutorialGuidanceService> _guidance;  // injected here so that the guide exists from the first view on
    Inject<ValidateQuestGuidesSignal> _validateQuestGuides;
    Inject<ViewstateChangedSignal> _viewstateChanged;
    Inject<LoadingUISignal> _waits;
    Inject<WorldLogoutSignal> _worldLogout;
};

}  // namespace korvadia
