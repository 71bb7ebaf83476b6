#pragma once

#include <optional>

#include "assets/ViewContracts.h"
#include "controls/Control.h"

namespace korvadia {

class GlowTextFieldTextRenderer;
class Image;
class LoadingFrame;

// The first screen, and what lies behind the login.
class LoadingScreen : public Control, public IContentHideable, public IScreenLoadedEventDispatchable {
public:
    // The loading screen can be seen: the splash may go.
    static constexpr EventId<> ON_LOADING_SCREEN_INITIALIZED{
        "com.dravenholt.korvadia.mvcs.view.general.loadingscreen.ON_LOADING_SCREEN_INITIALIZED"};

    void updateLoadingBar(double value);
    void showLoadingBar(bool visible);
    void showLogo(bool visible);
    // Makes room for another frame, such as the login's, which lies on the screen in place of its own.
    void makeRoomFor(double frameTop, bool hasEmblem);
    void set_contentVisible(bool visible) override { set_visible(visible); }
    void dispatchScreenLoadedEvent() override { bubble(ON_LOADING_SCREEN_INITIALIZED); }

protected:
    void initialize() override;
    void draw() override;

private:
    struct Cover {
        double top;
        bool hasEmblem;
    };

    void updateLayout();
    void spreadFrieze();
    void placeFigures();
    void placeZeus(const Cover& cover);
    void placeSmallFigures(double frameTop);

    Image* _background = nullptr;
    Container *_frieze = nullptr, *_smallFigures = nullptr;
    Image* _figure = nullptr;
    Image* _logo = nullptr;
    LoadingFrame* _loadingFrame = nullptr;
    GlowTextFieldTextRenderer* _versionLabel = nullptr;
    std::optional<Cover> _cover;
    bool _isLoadingBarVisible = true;
};

}  // namespace korvadia
