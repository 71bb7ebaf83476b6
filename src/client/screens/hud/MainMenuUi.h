#pragma once

#include "foundation/NavigationPath.h"
#include "ui/frames/WindowGroup.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class Button;
class TextRenderer;

struct MainMenuButtonContentVo {
    const NavigationPath* targetViewState = nullptr;
    std::string label;
    std::string iconTextureName;
};

// A large round button in a lower corner, with a small one above it that may be shown.
class MainMenuButton : public LayoutGroup {
public:
    // Both events bubble.
    static constexpr EventId<const NavigationPath&> NAVIGATE_TO_VIEWSTATE{"NavigateToViewstate"};
    static constexpr EventId<> JUMP_TO_ACTIVE_CITY{"JumpToActiveCity"};
    enum Side { LEFT, RIGHT };

    explicit MainMenuButton(Side side);

    void set_content(const MainMenuButtonContentVo& content);
    void set_additionalButtonVisibility(bool isVisible) { _additional->set_visible(isVisible); }
    const NavigationPath* get_targetViewstate() const { return _target; }
    Rect get_corner() const { return _corner->boundsIn(nullptr); }  // on the stage

private:
    void addJumpButton();

    const NavigationPath* _target = nullptr;
    LayoutGroup* _additional;
    DisplayObject* _corner;
    Button* _button;
    TextRenderer* _caption;
};

// The buttons at the foot of town and map: to the other of the two, and to the menu. They sink below the window's edge
// while any other screen is open.
class MainMenuUi : public WindowGroup, public IGuidable, public IMultiViewstateable {
public:
    MainMenuUi();

    void onSwitchViewState(const NavigationChain& currentView) override;
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::RIGHT; }

protected:
    void initialize() override;

private:
    double get_sunk() const { return _sunk; }
    void set_sunk(double pixels);
    void slideTo(double sunk);
    void hide() { set_visible(false); }

    MainMenuButton* _toggle;
    MainMenuButton* _menu;
    double _sunk = 0;  // how far the buttons are below their place, in pixels
};

}  // namespace korvadia
