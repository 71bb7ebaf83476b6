/*
 * Routes each navigation chain to one of three stacked navigators and tells the rest of the client
 * what has changed. navigate() takes the navigator and the screen from the chain, tidies the other
 * layers, shows the screen and hands it the rest of the chain. An overlay frame that a window
 * covers is kept alive, so that a way back finds it as it was. The mediator turns the view's
 * events into signals.
 */
#include "shell/navigation/MainUI.h"

#include "foundation/Wiring.h"
#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "shell/navigation/OverlayFrame.h"
#include "ui/frames/WindowGroup.h"
#include "widgets/popups/OverlayPopup.h"

namespace korvadia {

namespace {

// Screens are registered under the last part of their path, the same id that navigate() takes as
// its second target.
std::string idOf(const NavigationPath& path) { return std::string(path.back()); }

}  // namespace

// Members are initialised in the order of their declaration, and each add() puts its layer over
// the earlier ones, so reordering the fields in the header would change what covers what.
MainUI::MainUI(ControlLayer& controlLayer)
    : _main(add<ScreenNavigator>()),
      _controlLayer(add(Ref<ControlLayer>(&controlLayer))),
      _overlay(add<ScreenNavigator>()),
      _popup(add<ScreenNavigator>()) {
    for (const auto& row : ScreenTable::current().get_rows())
        if (row.key.kind == ScreenRow::MAIN_SCREEN) _main->addScreen(row.key.id, Factory<DisplayObject>(row.make));
    _overlay->addScreen<Container>(idOf(ViewStates::OVERLAY_WITH_OLD_UI));
    _overlay->addScreen<OverlayFrame>(idOf(ViewStates::OVERLAY_FRAME));
    _popup->addScreen<OverlayPopup>(idOf(ViewStates::POPUP_SCREEN));

    _overlay->on(ScreenNavigator::TRANSITION_START, this, [this] { raise(DEACTIVATE_MAIN_NAVIGATOR); });
    _overlay->on(ScreenNavigator::CLEARED, this, [this] {
        if (!isNavigatingToLoginOrLoading(*_currentMainNavVo)) raise(ACTIVATE_MAIN_NAVIGATOR);
    });
}

bool MainUI::isNavigatingToLoginOrLoading(const NavigationChain& chain) {
    return chain.leadsTo(ViewStates::LOADING) || chain.leadsTo(ViewStates::LOGIN);
}

// Also null while another window is the active overlay, even if a covered frame is still held.
OverlayFrame* MainUI::get_overlayFrame() const { return dynamic_cast<OverlayFrame*>(_overlay->get_activeScreen()); }

ScreenNavigator& MainUI::getTargetedScreenNavigator(const std::string& id) const {
    if (id == NavigationPath::MAIN) return *_main;
    if (id == NavigationPath::OVERLAY) return *_overlay;
    if (id == NavigationPath::POPUP) return *_popup;
    throw NavigationError("An invalid navigator was targeted: " + id);
}

void MainUI::navigate(const Ref<NavigationChain>& chain) {
    // Each next() moves on by one target: the first names the navigator, the second the screen in
    // it.
    ScreenNavigator& navigator = getTargetedScreenNavigator(chain->next()->targetId);
    const std::string id = chain->next()->targetId;
    if (!navigator.hasScreen(id)) throw NavigationError("An invalid navigator item was targeted: " + id);

    // A pop-up takes neither branch, so the overlay and the main screen stay as they are beneath
    // it.
    if (&navigator == _overlay) {
        _previousNavVo = chain;
        closePopups();
        if (auto* const frame = get_overlayFrame(); frame && id != navigator.get_activeScreenID()) coverFrame(*frame);
    } else if (&navigator == _main) {
        // Stored before the overlay is cleared, because the CLEARED listener reads it to decide
        // whether the main navigator becomes active.
        _currentMainNavVo = chain;
        leaveOverlay();
    }
    if (id == ViewStates::MAP.back()) raise(NAVIGATED_TO_MAP);
    if (id == ViewStates::CITY.back()) raise(NAVIGATED_TO_TOWN);
    // Judged by the main chain, not by this one, so an overlay or a pop-up doesn't change whether
    // the HUD shows. A main chain must therefore have come first.
    _controlLayer->set_visible(!isNavigatingToLoginOrLoading(*_currentMainNavVo));

    const Ref<DisplayObject> screen = navigator.showScreen(id);
    if (navigator.get_activeScreenID() != id) return;  // the screen has led on to another at once
    if (auto* walked = dynamic_cast<INavigationScreen*>(screen.get())) walked->navigate(chain);
}

bool MainUI::stepBack() {
    auto* const main = dynamic_cast<IBackStepper*>(_main->get_activeScreen());
    return main && main->stepBack();
}

void MainUI::coverFrame(OverlayFrame& frame) {
    frame.closeScreen();
    _coveredFrame = &frame;
    // Registers this very frame in place of the factory, so that the next chain to the frame shows
    // it again with its noted places.
    _overlay->addScreen(idOf(ViewStates::OVERLAY_FRAME), Ref<DisplayObject>(&frame));
}

void MainUI::returnToFrame() {
    if (_coveredFrame) _coveredFrame->isReturning = true;
}

void MainUI::leaveOverlay() {
    // Must come before clearScreen(), after which no frame would be found.
    if (get_overlayFrame()) bubble(OVERLAY_FRAME_CLEARED);
    _overlay->clearScreen();
    if (!_coveredFrame) return;
    // Puts the factory back, so that the next opening makes a new frame rather than showing the
    // disposed one.
    _overlay->addScreen<OverlayFrame>(idOf(ViewStates::OVERLAY_FRAME));
    std::exchange(_coveredFrame, nullptr)->dispose();
}

class MainUIMediator : public Mediator {
    void onRegister() override {
        _view->on(MainUI::ACTIVATE_MAIN_NAVIGATOR, this, [this] { _activateUis->dispatch(); });
        _view->on(MainUI::DEACTIVATE_MAIN_NAVIGATOR, this, [this] { _deactivateUis->dispatch(); });
        _view->on(MainUI::OVERLAY_FRAME_CLEARED, this,
                  [this] { _frame->dispatch(OverlayFrameSignalMap::ON_OVERLAY_FRAME_CLOSED); });
        _view->on(MainUI::NAVIGATED_TO_MAP, this, [this] { _toMap->dispatch(); });
        _view->on(MainUI::NAVIGATED_TO_TOWN, this, [this] { _toTown->dispatch(); });
    }

    Inject<ActivateUisSignal> _activateUis;
    Inject<DeactivateUisSignal> _deactivateUis;
    Inject<MainUI> _view;
    Inject<NavigatingToMapSignal> _toMap;
    Inject<NavigatingToTownSignal> _toTown;
    Inject<OverlayFrameSignalMap> _frame;
};

void wireMainUI(Wiring& wiring) { wiring.mediator<MainUI, MainUIMediator>(); }

}  // namespace korvadia
