/*
 * Turns navigation requests into changes of the main UI, the holder stack, the pop-up screens and
 * the dialog. changeViewState queues a request or passes it on; handleSpecialCase deals with towns
 * under conquest, back steps and pop-ups, and the rest reaches changeViewstatesInternal. There a
 * chain replaces the main view and clears the holders, while a single view is stacked as a holder.
 * Going back takes the same route with an earlier target. initialize() must run first, as it sets
 * the application root, the main UI and the pop-up manager that navigation uses.
 */
#include "shell/navigation/ViewstateManager.h"

#include "assets/AssetLoadedTileImage.h"
#include "controls/TextInput.h"
#include "core/Loop.h"
#include "device/Window.h"
#include "foundation/ScreenTable.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/DialogData.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/SoundSignal.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ViewStates.h"
#include "models/account/LoginNavigationTarget.h"
#include "models/map/MapSignals.h"
#include "models/map/TargetElementVO.h"
#include "models/quests/QuestSignals.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "shell/ApplicationRoot.h"
#include "shell/navigation/MainUI.h"
#include "shell/navigation/OverlayFrame.h"
#include "shell/navigation/PopUpScreenManager.h"
#include "shell/navigation/ViewFactory.h"
#include "shell/navigation/ViewstateTransitionHelper.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/frames/StageShade.h"
#include "ui/frames/WindowGroup.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/notices/LoadingUI.h"
#include "ui/notices/UIToastNotification.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/popups/PopUpScreen.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

namespace {

void emptyOverlayContainer(Container& container) {
    // Cancelling comes first: the callback of a pending fade-out would otherwise empty the
    // container later, when it may hold a new view. The alpha is restored because a fade, finished
    // or cut short, leaves it below 1.
    ViewstateTransitionHelper::cancel(container);
    container.removeChildren(true);
    container.set_alpha(1);
}

bool isFor(const Ref<INavigationObject>& request, const NavigationPath& path) {
    const auto chain = as<NavigationChain>(request);
    return chain && chain->leadsTo(path);
}

bool isIn(const Ref<INavigationObject>& request, std::string_view navigator) {
    const auto chain = as<NavigationChain>(request);
    return chain && chain->get_viewstateId().starts_with(navigator);
}

}  // namespace

ViewstateManager::ViewstateManager() = default;
ViewstateManager::~ViewstateManager() = default;

void ViewstateManager::initialize(ApplicationRoot& app) {
    _app = &app;
    Window::current().keyUp.add(this, &ViewstateManager::onKeyUp);
    Window::current().keyDown.add(this, &ViewstateManager::onKeyDown);
    _linkFollowed->add(this, [this](const Ref<NavigationChain>& from) {
        // Counts only while a single holder is open, since higher ones go back through the stack.
        // A text in a pop-up is no place to return to, so the way to the frame beneath it is kept
        // instead.
        if (_viewStack.size() == 1) _linkedFrom = from && !isIn(from, NavigationPath::POPUP) ? from : _openFrame;
    });
    // "Back" doesn't lead to a lost town, where the player's next support would help the enemy.
    _towns->removeTownSignal.add(this, [this](const Ref<TownVo>& lost) {
        while (lost && removeNavVOWithViewstateId(ViewStates::CITY_DETAIL, lost->id)) continue;
    });
    _popUpScreenManager = std::make_unique<PopUpScreenManager>(
        *_sound, *app.popUpScreenContainer, Callable<bool>(this, &ViewstateManager::onPopUpScreensRest));

    using enum HudPlace;
    for (const auto place : {COMMUNICATION_FRAME, HEADER, QUEST_ICON, DAILY_LOGIN_ICON, HAPPENING_ICON, CASH_OFFER_ICON,
                             UPDATE_NOTIFICATION})
        if (const auto element = ViewFactory::createHudElement(place)) _controlLayer->addChild(element);
    _mainUI = app.mainUIContainer->add<MainUI>(*_controlLayer);
    app.animationContainer->add<AnimationLayer>();
    // Goes straight to the main UI, so no signals are sent and _currentMainUIView stays null until
    // the first chain is shown.
    _mainUI->navigate(make<NavigationChain>(ViewStates::LOADING));
}

void ViewstateManager::onLoadingComplete() {
    _app->backgroundContainer->set_touchable(false);
    _app->backgroundContainer->add<WindowGroup>()->set_background(make<AssetLoadedTileImage>("main_background_tile_1"));
    _app->loadingCircleContainer->add<LoadingUI>();
    _app->loadingCircleContainer->add<UIToastNotification>();
    // Navigation is off at first; if it still is, this request waits in the queue.
    changeViewState(LoginNavigationTarget::chain(true));
}

// Requests

void ViewstateManager::set_isNavigationEnabled(bool isEnabled) {
    _isNavigationEnabled = isEnabled;
    if (!isEnabled) return;
    // Both requests leave the queue before the first one runs, main screen first, so that the
    // later one can open over it. If the first turns navigation off again, the second is simply
    // queued anew.
    for (const auto& request :
         {std::exchange(_queuedMainScreen, nullptr), std::exchange(_backgroundQueuedNavigation, nullptr)})
        if (request) changeViewState(request);
}

void ViewstateManager::changeViewState(const Ref<INavigationObject>& request) {
    // a logout has begun: no screen may outlast the data of its world
    if (_app && isFor(request, ViewStates::LOADING)) {
        _queuedMainScreen = _backgroundQueuedNavigation = nullptr;
    } else if (!_isNavigationEnabled) {
        // A main screen makes whatever was waiting pointless, so it empties the other slot. For
        // example, main screen M1, then holders A and B, leave M1 and B waiting; a further main
        // screen M2 leaves M2 alone.
        _backgroundQueuedNavigation = request;
        if (isIn(request, NavigationPath::MAIN))
            _queuedMainScreen = std::exchange(_backgroundQueuedNavigation, nullptr);
        return;
    }
    _activityLog->dispatch("changeViewState: " + request->get_viewstateId());
    if (!handleSpecialCase(request)) changeViewstatesInternal(request);
}

// Returns true when the request is dealt with, even if that means it was dropped, and false when
// changeViewstatesInternal should carry it out.
bool ViewstateManager::handleSpecialCase(const Ref<INavigationObject>& request) {
    const std::string id = request->get_viewstateId();
    const bool isIntoTown = isFor(request, ViewStates::CITY) || ViewstateInformationHelper::isBuildingViewstate(id);
    if (isIntoTown && isActiveTownBeingConquered()) {
        // Right after a login neither town nor map is open yet, so the dialog opens over the map.
        if (MainUI::isNavigatingToLoginOrLoading(*_mainUI->get_currentMainNavVo()))
            changeViewstatesInternal(make<NavigationChain>(ViewStates::MAP));
        _towns->showConquestDialog();
        return true;
    }
    if (_dialog && get_canHideDialog()) hideDialog();
    // Chains leave here, after the conquest check and the hiding of the dialog, which concern them
    // too. The casts below rely on the request being a NavigationVO.
    if (as<NavigationChain>(request)) return false;

    if (id == ViewStates::BACK || id == ViewStates::CLOSE_ALL_OVERLAYS) {
        if (isForOpenView(*as<NavigationVO>(request))) navigateBack(id == ViewStates::CLOSE_ALL_OVERLAYS);
    } else if (id == ViewStates::CLOSE_POP_UP_SCREEN) {
        _popUpScreenManager->removeTopmostPopUpScreen();
    } else if (const auto popUp = ViewFactory::createPopUpScreenView(*as<NavigationVO>(request))) {
        // A refused pop-up still counts as handled, or its id would be opened as a holder. The
        // guide is hidden as soon as the movement starts; onPopUpScreensRest shows it again after
        // the last pop-up has closed.
        if (_popUpScreenManager->pushPopUpScreen(popUp)) showGuideLayer(false);
    } else {
        return false;
    }
    return true;
}

// A screen that goes back by itself names itself, as the player may have left it meanwhile.
bool ViewstateManager::isForOpenView(const NavigationVO& back) const {
    if (!back.deeplinkData.isText()) return true;
    // The topmost holder is the open view; without holders it is the main UI's view.
    const auto open = _viewStack.empty() ? Ref<INavigationObject>(_currentMainUIView) : _viewStack.back();
    return open && open->get_viewstateId() == back.deeplinkData.as<std::string>();
}

bool ViewstateManager::isActiveTownBeingConquered() const {
    return _towns->get_hasTowns() && _towns->get_activeTown()->isBeingConquered;
}

bool ViewstateManager::removeNavVOWithViewstateId(std::string_view viewstateId, int targetId) {
    if (_viewStack.empty()) return false;
    // The search stops before the last entry, so the holder on show is not removed from under the
    // player, even if it matches.
    const auto open = _viewStack.end() - 1;
    const auto found = std::find_if(_viewStack.begin(), open, [&](const Ref<NavigationVO>& entry) {
        const auto target = entry->deeplinkData.object<TargetElementVO>();
        return entry->viewstateId == viewstateId && (!targetId || (target && target->id == targetId));
    });
    if (found == open) return false;
    // The erased entry may have parted two with the same id; "back" could not tell them apart.
    const auto next = _viewStack.erase(found);
    // Example: removing B from A, B, A, C gives A, A, C, and the lower A goes as well. Otherwise
    // going back from C would leave A on the stack and ask for A again, which
    // changeViewstatesInternal takes as already open, so C would stay on show.
    if (next != _viewStack.begin() && next != _viewStack.end() && next[-1]->viewstateId == next[0]->viewstateId)
        _viewStack.erase(next - 1);
    return true;
}

// Changes

void ViewstateManager::changeViewstatesInternal(const Ref<INavigationObject>& target) {
    // Going to another screen cancels a close that was waiting for the pop-ups.
    _closesAfterPopUps = false;
    _screenInitialized->dispatch(target);
    if (const auto chain = as<NavigationChain>(target)) {
        fadeOutHolder();
        _viewStack.clear();
        _places.clear();
        _linkedFrom = nullptr;
        showChain(chain);
    } else if (const std::string id = target->get_viewstateId(); !id.empty()) {
        // A request for the id already on top opens no second holder, whatever its data. The
        // followers and signals below are still served.
        if (_viewStack.empty() || _viewStack.back()->viewstateId != id) showHolder(as<NavigationVO>(target));
    }
    // Runs over a copy, as a follower may cause the list to be rebuilt while it is told of the
    // change.
    for (const auto& view : std::vector(_multiStateViews))
        if (auto* follower = dynamic_cast<IMultiViewstateable*>(view.get()); follower && _currentMainUIView)
            follower->onSwitchViewState(*_currentMainUIView);
    _validateQuestGuides->dispatch();
    // Sent last, because the affiliation is read from the main UI and must describe the new state.
    _viewstateChanged->dispatch(get_currentViewstateAffiliation());
}

void ViewstateManager::showChain(const Ref<NavigationChain>& chain) {
    _currentMainUIView = chain;
    // Pop-ups and the layer for holders lie over the open frame, so they leave its way untouched.
    // A chain to a frame sets it, and any other chain clears it.
    if (!isIn(chain, NavigationPath::POPUP) && !isFor(chain, ViewStates::OVERLAY_WITH_OLD_UI))
        _openFrame = isIn(chain, NavigationPath::OVERLAY) ? chain : nullptr;
    chain->start();
    _mainUI->navigate(chain);
    // The background is hidden under town and map: they fill the window, and drawing it would only cost time.
    _app->backgroundContainer->set_visible(MainUI::isNavigatingToLoginOrLoading(*_mainUI->get_currentMainNavVo()));
}

void ViewstateManager::showHolder(const Ref<NavigationVO>& navigation) {
    // Must come before the fade-out and the push below: it reads the holder still on show and the
    // stack entry that belongs to it.
    const auto place = takePlace(navigation);
    // The player may have changed tabs since the frame opened, so the way is brought up to date
    // before the main UI moves on.
    if (auto* const frame = _mainUI->get_overlayFrame())
        if (const auto way = frame->get_wayToTab()) _openFrame = way;
    showChain(make<NavigationChain>(ViewStates::OVERLAY_WITH_OLD_UI));
    fadeOutHolder();
    // Pushed before the view is made and added, so that a holder opened by the view itself lands
    // above it in the stack.
    _viewStack.push_back(navigation);

    const auto view = ViewFactory::createHolder(navigation->viewstateId);
    if (auto* holder = dynamic_cast<BaseScreenHolder*>(view.get()))
        holder->set_viewStateChangedSignal(&*_viewstateChanged);
    if (auto* expecter = dynamic_cast<IInitialDataExpecter*>(view.get())) expecter->set_navVo(navigation);
    Container& container = *_app->get_activeOverlayContainer();
    ViewstateTransitionHelper::animateIn(container);
    container.addChild(view);  // last, as the view's mediator may open another one at once
    // Skipped if the view has already opened another holder, since the place belongs to this one,
    // or if it is no BaseScreenHolder.
    if (auto* const holder = get_openHolder(); view == holder) {
        holder->validate();
        holder->returnTo(place);
    }
}

BaseScreenHolder* ViewstateManager::get_openHolder() const {
    const Container& layer = *_app->get_activeOverlayContainer();
    return layer.numChildren() > 0 ? dynamic_cast<BaseScreenHolder*>(layer.childAt(0)) : nullptr;
}

// Takes the remembered place in the holder to which the way back leads. On the way forward, remembers that in the open
// holder.
BaseScreenHolder::Place ViewstateManager::takePlace(const Ref<NavigationVO>& navigation) {
    // Compares the request object, not the id: going back hands in the very object from the stack,
    // while a new request for the same screen starts without a place.
    const auto isItsOwn = [&](auto& entry) { return entry.first == navigation; };
    if (const auto kept = std::ranges::find_if(_places, isItsOwn); kept != _places.end()) {
        const auto place = kept->second;
        // Later entries belong to holders above this one, which are gone. With A, B, C open, the
        // places of A and B are kept; going back to B takes B's and leaves A's.
        _places.erase(kept, _places.end());
        return place;
    }
    // The stack's last entry is still the holder being left, as showHolder pushes the new one
    // later.
    if (auto* const left = get_openHolder(); left && !_viewStack.empty())
        _places.emplace_back(_viewStack.back(), left->get_place());
    return {};
}

// Fades the holder out and brings an empty container to the front. A holder that is still fading out there is removed
// at once.
void ViewstateManager::fadeOutHolder() {
    Container* const leaving = _app->get_activeOverlayContainer();
    if (leaving->numChildren() == 0) return;
    // Example: A is in the first container and B opens in the second. If C opens before A has
    // faded, the first container is active again, so A is removed at once, its callback is
    // cancelled, and B fades out in the second.
    _app->switchDynamicOverlayContainer();
    emptyOverlayContainer(*_app->get_activeOverlayContainer());
    ViewstateTransitionHelper::animateOut(*leaving, {this, [leaving] { emptyOverlayContainer(*leaving); }});
}

std::string_view ViewstateManager::get_currentViewstateAffiliation() const {
    const auto& main = _mainUI->get_currentMainNavVo();
    // Asked first, because an overlay lies over a map or town that is still the main view. Where
    // none of these applies, as at the login, the result is empty.
    if (_mainUI->get_hasOverlayOpen()) return VIEW_AFFILIATION_SCREEN;
    if (main->leadsTo(ViewStates::MAP)) return VIEW_AFFILIATION_MAP;
    return main->leadsTo(ViewStates::CITY) ? VIEW_AFFILIATION_TOWN : "";
}

bool ViewstateManager::isPlayerFree() const {
    if (!_isNavigationEnabled) return false;
    const bool isCovered = _dialog || _popUpScreenManager->get_isPopupOpen() || _mainUI->get_hasPopupOpen() ||
                           isRingMenuShown() || AmountFooter::isAnyOpen() || _app->errorUisContainer->numChildren() > 0;
    // An order on its way, a focused text field or a finger on the screen each count as being
    // busy.
    const bool isBusy = _api->get_isOrderUnderWay() || TextInput::get_focused() || !Stage::current().touches().empty();
    return !isCovered && !isBusy;
}

// Back

bool ViewstateManager::isGoingBack() const {
    constexpr double BETWEEN_PRESSES_MS = 800;
    // With a press at 5000, this holds up to 5799 and no longer at 5800. The start value of
    // _backKeyAt lies so far in the past that it doesn't count as a press.
    return Loop::current().processTime() - _backKeyAt < BETWEEN_PRESSES_MS;
}

void ViewstateManager::navigateBack(bool closeAllOverlays) {
    if (_popUpScreenManager->get_isPopupOpen()) {
        // Pop-ups are not closed from here. An earlier wish to close everything is kept, and
        // onPopUpScreensRest calls again with true once they are gone.
        _closesAfterPopUps |= closeAllOverlays;
        return;
    }
    _sound->dispatch({SoundNames::CLOSE});
    hideDialog();
    _closedAfterBackNavigation->dispatch();
    if (closeAllOverlays) _mainUI->closePopups();
    if (closeAllOverlays || _viewStack.size() == 1) {
        const bool isToText = _linkedFrom && !closeAllOverlays;
        if (isToText) _mainUI->returnToFrame();
        // The target is copied, as changeViewstatesInternal clears _linkedFrom before it shows the
        // chain. Being a chain, it also removes the holders.
        return changeViewstatesInternal(Ref(isToText ? _linkedFrom : _mainUI->get_currentMainNavVo()));
    }
    if (_viewStack.empty()) return navigateBackOnMainUI();

    const auto previous = _viewStack[_viewStack.size() - 2];
    // Two entries go, because showHolder pushes the previous one again: A, B, C becomes A, then A,
    // B. At least two exist here, as none and one were handled above.
    _viewStack.resize(_viewStack.size() - 2);
    changeViewstatesInternal(previous);
}

void ViewstateManager::navigateBackOnMainUI() {
    if (!_currentMainUIView) return;
    const auto main = _mainUI->get_currentMainNavVo();
    // Each call undoes one layer: a pop-up, then a frame over the main view, then a step within
    // the main UI, then town to map, and from the map out of the world.
    if (_mainUI->get_hasPopupOpen()) {
        _mainUI->closePopups();
        if (!_mainUI->get_overlayFrame()) return changeViewstatesInternal(main);
        // The frame under the pop-up is still in place, so only the record of the current view is
        // corrected and nothing is opened anew.
        _currentMainUIView = _mainUI->get_previousNavVo();
    } else if (_currentMainUIView != main) {
        changeViewstatesInternal(main);
    } else if (_mainUI->stepBack()) {
        return;
    } else if (main->leadsTo(ViewStates::CITY)) {
        changeViewstatesInternal(make<NavigationChain>(ViewStates::MAP));
    } else if (main->leadsTo(ViewStates::MAP)) {
        if (KorvaDeviceCapabilities::get_isDeviceEnvironment())
            _worldLogout->dispatch();
        else
            changeViewstatesInternal(make<NavigationChain>(ViewStates::MAIN_MENU));
    }
}

void ViewstateManager::onKeyDown(KeyEvent& event) {
    if (event.code != Key::Back) return;
    // The key acts on its release, but the press has to be swallowed too, or the platform could
    // handle it in its own way.
    event.preventDefault();
    event.stopAtOnce();
}

// The key belongs to whatever lies on top.
void ViewstateManager::onKeyUp(KeyEvent& event) {
    const bool isDialogOnTop = _dialog && _app->get_isDialogInFront();
    // While loading is shown, the key is ignored, except for a dialog that opened in front of it.
    if (event.code != Key::Back || (_waits->get_isShown() && !isDialogOnTop)) return;
    event.preventDefault();
    event.stopAtOnce();
    _backKeyAt = Loop::current().processTime();
    OverlayFrame* const frame = _mainUI->get_overlayFrame();
    const bool isFrameCovered = _mainUI->get_hasPopupOpen();
    if (_dialog) {
        _sound->dispatch({SoundNames::CLOSE});
        hideDialog();
    } else if (_popUpScreenManager->get_isPopupOpen()) {
        if (!KorvaDeviceCapabilities::get_isDeviceEnvironment()) _popUpScreenManager->askTopmostToClose();
    } else if (isRingMenuShown()) {
        _sound->dispatch({SoundNames::CLOSE});
        _closeRingMenu->dispatch();
    } else if (frame && frame->get_hasBackButton() && !isFrameCovered) {
        frame->goBack();
    } else if (isFrameCovered || !stepBackInHolder()) {
        navigateBack();
    }
}

bool ViewstateManager::stepBackInHolder() {
    const Container& layer = *_app->get_activeOverlayContainer();
    auto* const holder = layer.numChildren() > 0 ? dynamic_cast<IBackStepper*>(layer.childAt(0)) : nullptr;
    return holder && holder->stepBack();
}

bool ViewstateManager::isRingMenuShown() const {
    const Container& layer = *_app->ringMenuContainer;
    // The ring menu is made with the HUD and stays in its container, so being there is not enough:
    // it must be visible.
    return layer.numChildren() > 0 && layer.childAt(0)->get_visible();
}

// Dialogs

void ViewstateManager::showDialog(const Ref<DialogData>& data) {
    if (!_app) return;
    if (_dialog) return data->dispose();
    // Decided once, when the dialog opens: it goes in front only if loading is shown at that
    // moment. onKeyUp relies on this.
    _app->set_isDialogInFront(_waits->get_isShown());
    auto& layer = *_app->dialogContainer;
    layer.add<StageShade>(0.5);
    const Ref<LayoutableDialog> dialog = data->createDialog();
    dialog->set_dialogData(data);
    // Set before the dialog is added, so that another one requested while it is being added is
    // dropped.
    _dialog = dialog;
    layer.addChild(dialog);
}

void ViewstateManager::hideDialog() {
    // Cleared before the children go, so a nested call returns here. The shade is removed along
    // with the dialog.
    if (!std::exchange(_dialog, nullptr)) return;
    _app->dialogContainer->removeChildren(true);
}

bool ViewstateManager::get_canHideDialog() const {
    if (!_currentMainUIView || MainUI::isNavigatingToLoginOrLoading(*_currentMainUIView)) return true;
    // Inside a world, the dialog also stays while the player has no town at all.
    return _towns->get_hasTowns() && !isActiveTownBeingConquered();
}

// A world's coming and going

void ViewstateManager::initializeMultiStateUis() {
    if (!_app) return;
    if (!_multiStateViews.empty())
        _logErrorSignals->logMessage("Legacy MultistateUI instances found when there shouldn't be any! ");
    // Leftover views are removed even though they were logged, so the HUD is not doubled.
    resetMultistateUis();
    const std::pair<HudPlace, Container*> places[]{
        {HudPlace::MAIN_MENU, _app->foregroundContainer},         {HudPlace::ATTACK_FRAME, _app->attackInfoContainer},
        {HudPlace::ATTACK_ICON, _app->foregroundContainer},       {HudPlace::CONQUEST_ICON, _app->foregroundContainer},
        {HudPlace::TUTORIAL_GUIDE, _app->tutorialGuideContainer}, {HudPlace::RING_MENU, _app->ringMenuContainer}};
    for (const auto& [place, layer] : places)
        if (const auto element = ViewFactory::createHudElement(place)) _multiStateViews.push_back(layer->add(element));
}

void ViewstateManager::resetMultistateUis() {
    // The list is emptied before the first view is removed, so code that runs on removal finds no
    // half-removed HUD.
    for (const auto& view : std::exchange(_multiStateViews, {})) view->removeFromParent(true);
}

void ViewstateManager::onWorldLogin() {
    if (_app) _popUpScreenManager->isLoggedIntoWorld = true;
}

void ViewstateManager::onPopUpScreensRest(bool isOpen) {
    showGuideLayer(!isOpen);
    _popUpScreensRest->dispatch(isOpen);
    // Asks the manager again instead of trusting isOpen, since a listener of the signal above may
    // have opened the next pop-up. The close then waits for that one.
    if (!_popUpScreenManager->get_isPopupOpen() && _closesAfterPopUps) navigateBack(true);
}

void ViewstateManager::showGuideLayer(bool isShown) { _app->tutorialGuideContainer->set_visible(isShown); }

void ViewstateManager::reset() {
    if (!_app) return;
    _mainUI->closePopups();
    _viewStack.clear();
    _places.clear();
    // Both containers are emptied, as a holder may still be fading out in the inactive one.
    emptyOverlayContainer(*_app->get_inactiveOverlayContainer());
    emptyOverlayContainer(*_app->get_activeOverlayContainer());
    // Switched off before the pop-ups are cleared, so that none can be pushed during the clearing.
    _popUpScreenManager->isLoggedIntoWorld = false;
    _popUpScreenManager->reset();
    _closesAfterPopUps = false;
    resetMultistateUis();
    _app->tutorialGuideContainer->removeChildren(true);
    // The pop-up manager's reset sends no callback, so the guide layer has to be shown again here.
    showGuideLayer(true);
}

}  // namespace korvadia
