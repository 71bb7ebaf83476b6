#pragma once

#include <memory>
#include <vector>

#include "core/Inject.h"
#include "core/Signal.h"
#include "messages/NavigationObject.h"
#include "ui/scroll/ScrollPlace.h"

namespace korvadia {

class APIService;
class AppActivityLogSignal;
class ApplicationRoot;
class BaseScreenHolder;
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
// one dialog. It makes the HUD, and answers the back key.
class ViewstateManager : public Listener {
public:
    ViewstateManager();
    ~ViewstateManager() override;

    void initialize(ApplicationRoot& app);  // shows the loading screen
    void onLoadingComplete();               // and then the login

    void changeViewState(const Ref<INavigationObject>& request);
    // Without it the last request for a main screen is kept, and the last one after it, until it is enabled again.
    // Only the loading screen comes at once.
    void set_isNavigationEnabled(bool isEnabled);
    void navigateBack(bool closeAllOverlays = false);
    bool removeNavVOWithViewstateId(std::string_view viewstateId);  // the lowest such holder below the open one

    const Ref<NavigationChain>& get_currentView() const { return _currentMainUIView; }
    std::string_view get_currentViewstateAffiliation() const;
    bool isPlayerFree() const;  // nothing lies over the page, and he is in the middle of nothing
    bool isGoingBack() const;   // by the key: what opened now, his next press would close unread

    // A request while a dialog is open is dropped, with its callbacks.
    void showDialog(const Ref<DialogData>& data);
    void hideDialog();
    bool get_canHideDialog() const;  // the one that tells of a conquest outlasts a navigation

    void initializeMultiStateUis();  // the HUD of one world, once its data are there
    void onWorldLogin();             // pop-up screens may open
    void reset();

private:
    bool handleSpecialCase(const Ref<INavigationObject>& request);
    bool isForOpenView(const NavigationVO& back) const;
    bool isActiveTownBeingConquered() const;
    void changeViewstatesInternal(const Ref<INavigationObject>& target);
    void showChain(const Ref<NavigationChain>& chain);
    void showHolder(const Ref<NavigationVO>& navigation);
    ScrollPlace takePlace(const Ref<NavigationVO>& navigation);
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
    std::vector<Ref<NavigationVO>> _viewStack;                       // of the holders; the last one is on show
    std::vector<std::pair<Ref<NavigationVO>, ScrollPlace>> _places;  // in those that another one covers
    Ref<NavigationChain> _openFrame;                                 // also below a pop-up or a holder
    Ref<NavigationChain> _linkedFrom;  // that of the text, if a link has opened the lowest holder
    std::vector<Ref<DisplayObject>> _multiStateViews;
    Ref<DisplayObject> _dialog;
    Ref<INavigationObject> _queuedMainScreen, _backgroundQueuedNavigation;
    bool _isNavigationEnabled = false;
    double _backKeyAt = -1e9;
    bool _closesAfterPopUps = false;  // what lies below them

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
    Inject<TutorialGuidanceService> _guidance;  // there from the first view on
    Inject<ValidateQuestGuidesSignal> _validateQuestGuides;
    Inject<ViewstateChangedSignal> _viewstateChanged;
    Inject<LoadingUISignal> _waits;
    Inject<WorldLogoutSignal> _worldLogout;
};

}  // namespace korvadia
