#pragma once

#include "assets/ViewContracts.h"
#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class RetryNote;

// A screen on the paper of the overlay frame, or in a tab there. Its mediator listens to NAVIGATE and reads the chain.
class BaseOverlayFrameScreen : public Screen, public INavigationScreen, public IRetryOffering {
public:
    static constexpr EventId<const Ref<NavigationChain>&> NAVIGATE{"navigate"};
    // True in a subclass: the screen is made once, and shown again until the frame closes.
    static constexpr bool IS_KEPT_WITH_FRAME = false;

    using Screen::Screen;

    void navigate(const Ref<NavigationChain>& chain) override;
    const Ref<NavigationChain>& get_navigationChain() const { return _navigationChain; }
    Ref<INavigationObject> get_backNavigationObject() const;

    void offerRetry(bool hasFailed) override;

    // A control that the frame shows in its title bar.
    const Ref<Control>& get_title() const { return _title; }
    virtual std::string getTitleBarTextureName() const { return "overlay_title_bar"; }

protected:
    void set_title(std::string text);    // in the frame's usual letters
    void endPaperBelow(double content);  // ends the paper so far down; the figures at its foot get room there

    void draw() override;
    virtual void refreshData() {}
    virtual void refreshLayout() {}  // after new data too

    Ref<Control> _title;
    Ref<NavigationChain> _navigationChain;

private:
    RetryNote* _retry = nullptr;
};

}  // namespace korvadia
