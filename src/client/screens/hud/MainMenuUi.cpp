/*
 * Keeps two round buttons at the foot of the window, one leading to the other of town and map, one
 * to the menu. A view change reaches onSwitchViewState, which refits the left button and lets
 * slideTo raise or sink both. The tween drives set_sunk, and _sunk holds the depth reached, so a
 * new slide starts where the last one stopped. Presses bubble from MainMenuButton up to
 * MainMenuUi, where the mediator turns them into signals.
 */
#include "screens/hud/MainMenuUi.h"

#include "messages/ActivateMainMenuSignal.h"
#include "messages/ViewStates.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

// In design pixels.
constexpr int BUTTON_PADDING_HORIZONTAL = 16, BUTTON_PADDING_VERTICAL = 18, ADDITIONAL_BUTTON_HEIGHT = 70;

Ref<Button> roundButton(const std::string& skin) {
    auto button = make<Button>();
    button->set_skin(make<AssetLoadedImage>(skin));
    button->set_skin(ButtonState::down, make<AssetLoadedImage>(skin + "_down"));
    return button;
}

// Needs two textures per icon: mainmenu_icon_city also requires mainmenu_icon_city_down.
void giveIcon(Button& button, const std::string& icon) {
    button.set_icon(make<AssetLoadedImage>(icon));
    button.set_icon(ButtonState::down, make<AssetLoadedImage>(icon + "_down"));
}

}  // namespace

MainMenuButton::MainMenuButton(Side side) : LayoutGroup(make<AnchorLayout>()) {
    addJumpButton();
    _corner =
        add<AssetLoadedImage>(side == LEFT ? "mainmenu_button_background_left" : "mainmenu_button_background_right");
    _corner->set_touchable(false);
    _corner->anchor().bottom(0);
    // The background sits at the bottom, so the added 70 design pixels lie above it and leave room
    // for the jump button.
    resize(_corner->get_width(), _corner->get_height() + scaled(ADDITIONAL_BUTTON_HEIGHT));

    _button = add(roundButton("mainmenu_button"));
    // The target is read at the moment of the press, so set_content can change it without a new
    // listener. It has to be set before the first press, as _target starts out null.
    _button->on(TRIGGERED, this, [this] { bubble(NAVIGATE_TO_VIEWSTATE, *_target); });
    _button->set_minTouchSize(scaled(150), scaled(156));
    const int padding = scaledDown(BUTTON_PADDING_HORIZONTAL);
    (side == LEFT ? _button->anchor().left(padding) : _button->anchor().right(padding))
        .bottom(scaledDown(BUTTON_PADDING_VERTICAL));

    auto* const plate = add<AssetLoadedImage>("main_header_button_number_background");
    plate->anchor().centerX(0, _button).bottom(0);
    plate->set_touchable(false);
    _caption = add<Label>("", "BOLD YELLOW_TEXT NO_GLOW");
    _caption->anchor().centerX(0, plate).centerY(0, plate);
    _caption->set_touchable(false);
}

void MainMenuButton::addJumpButton() {
    _additional = add<LayoutGroup>(make<AnchorLayout>());
    _additional->set_visible(false);
    _additional->add<AssetLoadedImage>("mainmenu_button_background_additional")->set_touchable(false);
    auto* const jump = _additional->add(roundButton("mainmenu_button_small"));
    giveIcon(*jump, "mainmenu_icon_jumpto");
    jump->set_name("JumpToActiveCity");
    jump->anchor().center();
    jump->on(TRIGGERED, this, [this] { bubble(JUMP_TO_ACTIVE_CITY); });
}

// Compares the addresses of the targets, not the paths behind them. Content with an unchanged
// target is dropped whole, so a new label or icon alone has no effect, and a repeated view change
// builds no new images.
void MainMenuButton::set_content(const MainMenuButtonContentVo& content) {
    if (std::exchange(_target, content.targetViewState) == content.targetViewState) return;
    giveIcon(*_button, content.iconTextureName);
    _caption->set_text(content.label);
}

MainMenuUi::MainMenuUi()
    : _toggle(add<MainMenuButton>(MainMenuButton::LEFT)), _menu(add<MainMenuButton>(MainMenuButton::RIGHT)) {
    _toggle->set_content({&ViewStates::CITY, _gettext("City"), "mainmenu_icon_city"});
    _menu->set_content({&ViewStates::MAIN_MENU, _gettext("Menu"), "mainmenu_icon_mainmenuscreen"});
    _menu->anchor().right(0);
    // slideTo(0) returns early while _sunk is 0, so the bottom anchors have to be set here. After
    // that the buttons stay hidden until the first switch to town or map.
    set_sunk(0);
    hide();
}

void MainMenuUi::initialize() {
    registerForGuidance(*this, GuideViewNames::MAIN_MENU);
    registerForGuidance(*_toggle, GuideViewNames::TOWN_MAP_TOGGLE_BUTTON);
}

void MainMenuUi::onSwitchViewState(const NavigationChain& currentView) {
    const bool isOnMap = currentView.leadsTo(ViewStates::MAP);
    if (!isOnMap && !currentView.leadsTo(ViewStates::CITY)) return slideTo(_toggle->get_height());

    if (isOnMap)
        _toggle->set_content({&ViewStates::CITY, _gettext("City"), "mainmenu_icon_city"});
    else
        _toggle->set_content({&ViewStates::MAP, _gettext("Map"), "mainmenu_icon_map"});
    _toggle->set_additionalButtonVisibility(isOnMap);
    // Has to come before the slide: hide may have run at the end of the last one, and the rise
    // would go unseen.
    set_visible(true);
    slideTo(0);
}

void MainMenuUi::slideTo(double sunk) {
    AnimationClock& clock = Stage::current().clock();
    // Drops a slide still under way, so that it can't work against the new one or hide the buttons
    // after they have been called back.
    clock.removeAll(this);
    // With nothing to move, only the visibility is settled: shown at depth 0, hidden at any other.
    if (sunk == _sunk) return set_visible(sunk == 0);
    const auto slide = make<Tween>(this, 0.3, ease::cubicOut);
    slide->to(&MainMenuUi::get_sunk, &MainMenuUi::set_sunk, sunk);
    if (sunk > 0) slide->onComplete = {this, &MainMenuUi::hide};
    clock.add(slide);
}

void MainMenuUi::set_sunk(double pixels) {
    _sunk = pixels;
    // A negative bottom anchor pushes the buttons below the edge: 12.6 gives -13. _sunk keeps the
    // fraction for the tween to read.
    for (auto* button : {_toggle, _menu}) button->anchor().bottom(-std::round(pixels));
}

// The place of the corner when it has come to rest, even if it is still moving.
std::optional<Rect> MainMenuUi::get_highlightRectangle() const {
    // Only the size is taken from the corner, as its position shifts during a slide. The place
    // comes from the group, since set_sunk moves the buttons' anchors and not the group.
    const Rect corner = _toggle->get_corner();
    return Rect{get_x(), get_y() + get_height() - corner.height, corner.width, corner.height + scaled(40) + scaled(15)};
}

class MainMenuUiMediator : public Mediator {
    void onRegister() override {
        // Switches touch alone; whether the buttons are seen is left to slideTo.
        _activate->add(this, [this](bool isTouchable) { _view->set_touchable(isTouchable); });
        _view->on(MainMenuButton::NAVIGATE_TO_VIEWSTATE, this,
                  [this](const NavigationPath& path) { _navigate->to(path); });
        _view->on(MainMenuButton::JUMP_TO_ACTIVE_CITY, this, [this] { _jump->dispatch(); });
    }

    Inject<ActivateMainMenuSignal> _activate;
    Inject<JumpToActiveCitySignal> _jump;
    Inject<MainMenuUi> _view;
    Inject<NavigationSignal> _navigate;
};

void wireMainMenuUi(Wiring& wiring) { wiring.hud<MainMenuUi, MainMenuUiMediator>(HudPlace::MAIN_MENU); }

}  // namespace korvadia
