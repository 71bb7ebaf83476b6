#pragma once

#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class ControlLayer;
class OverlayFrame;

// Shows the target of every chain: the main screen, over it the HUD, over that the overlay frame, and on top the pop-up
// frame.
class MainUI : public Screen, public IBackStepper, public INavigationScreen {
public:
    static constexpr EventId<> ACTIVATE_MAIN_NAVIGATOR{"ActivateMainNavigator"};
    static constexpr EventId<> DEACTIVATE_MAIN_NAVIGATOR{"DeactivateMainNavigator"};
    static constexpr EventId<> OVERLAY_FRAME_CLEARED{"OverlayFrameCleared"};  // bubbles
    static constexpr EventId<> NAVIGATED_TO_MAP{"NavigatedToMap"};
    static constexpr EventId<> NAVIGATED_TO_TOWN{"NavigatedToTown"};

    explicit MainUI(ControlLayer& controlLayer);

    void navigate(const Ref<NavigationChain>& chain) override;  // follows the chain from its first target
    bool stepBack() override;                                   // in the main screen
    void closePopups() { _popup->clearScreen(); }

    bool get_hasPopupOpen() const { return _popup->get_activeScreen(); }
    bool get_hasOverlayOpen() const { return _overlay->get_activeScreen(); }
    OverlayFrame* get_overlayFrame() const;  // null while the frame is closed
    const Ref<NavigationChain>& get_currentMainNavVo() const { return _currentMainNavVo; }
    // The next chain leads back to the frame that a window covers.
    void returnToFrame();
    // the last chain that led to an overlay
    const Ref<NavigationChain>& get_previousNavVo() const { return _previousNavVo; }

    static bool isNavigatingToLoginOrLoading(const NavigationChain& chain);

private:
    ScreenNavigator& getTargetedScreenNavigator(const std::string& id) const;
    void coverFrame(OverlayFrame& frame);
    void leaveOverlay();

    ScreenNavigator* const _main;
    ControlLayer* const _controlLayer;
    ScreenNavigator* const _overlay;
    ScreenNavigator* const _popup;
    Ref<OverlayFrame> _coveredFrame;  // kept while a window lies over it, and then until it closes
    Ref<NavigationChain> _currentMainNavVo, _previousNavVo;
};

}  // namespace korvadia
