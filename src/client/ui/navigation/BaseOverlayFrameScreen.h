#pragma once

#include "assets/ViewContracts.h"
#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class RetryNote;

// A screen on the paper of the overlay frame, or in a tab there. Its mediator hears NAVIGATE and reads the chain.
class BaseOverlayFrameScreen : public Screen, public INavigationScreen, public IRetryOffering {
public:
    static constexpr EventId<const Ref<NavigationChain>&> NAVIGATE{"navigate"};
    // A class that says true is made at its first showing, and shown again until the frame closes.
    static constexpr bool IS_KEPT_WITH_FRAME = false;

    using Screen::Screen;

    void navigate(const Ref<NavigationChain>& chain) override;
    const Ref<NavigationChain>& get_navigationChain() const { return _navigationChain; }
    Ref<INavigationObject> get_backNavigationObject() const;

    void offerRetry(bool hasFailed) override;

    // The frame shows it in its title bar.
    const Ref<Control>& get_title() const { return _title; }
    virtual std::string getTitleBarTextureName() const { return "overlay_title_bar"; }

protected:
    void set_title(std::string text);    // in the frame's usual letters
    void endPaperBelow(double content);  // its lower edge; who passes by at the foot has room there

    void draw() override;
    virtual void refreshData() {}
    virtual void refreshLayout() {}  // after new data too

    Ref<Control> _title;
    Ref<NavigationChain> _navigationChain;

private:
    RetryNote* _retry = nullptr;
};

}  // namespace korvadia
