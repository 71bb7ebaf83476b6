/*
 * Asks the player for a rating and carries out the answer. Each button sends its code through one
 * signal, on which the mediator closes the pop-up, opens the app store for a yes and stores
 * whether to ask again. The height of the paper depends on the measured text, buttons and figure,
 * so refreshLayout() runs the base layout twice: first to measure, then with the height it has
 * worked out.
 */
#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ViewStates.h"
#include "server/GameWorldModel.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

// Asks for a rating in the app store. Only its three answers close it.
class RateAppScreen : public PopUpScreen {
public:
    static constexpr std::string_view BUTTON_YES = "yes", BUTTON_NO = "no", BUTTON_LATER = "later";

    RateAppScreen() { _shouldRemainOnStack = true; }
    Signal<std::string_view> buttonPressedSignal;

private:
    void initializeComponents() override {
        PopUpScreen::initializeComponents();
        _closeButton->set_visible(false);
        _contentContainer->set_showVerticalGradients(false);
        _contentContainer->set_layout(column({.padding = {0, scaled(30)}, .across = Align::stretch}));
        _description = _contentContainer->add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::center)));
        _description->set_wordWrap(true);
        _stars = add<AssetLoadedImage>("rate_app_stars");
        // The order matters: refreshData() sets the labels by index, and refreshLayout() stacks
        // the buttons from the bottom up in this order.
        for (const auto code : {BUTTON_LATER, BUTTON_NO, BUTTON_YES}) {
            const auto button =
                make<KorvaButton>("", code == BUTTON_YES ? KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON
                                                         : "BACKGROUND_BROWN BORDER_GOLD_THIN TEXT_COLOR_YELLOW");
            button->set_name(std::string(code));
            button->on(TRIGGERED, this, [this, code] { buttonPressedSignal.dispatch(code); });
            // The button takes the child index of the figure and moves that up by one, so the
            // figure is drawn over the buttons.
            addChildAt(button, childIndex(_avatar.get()));
            _buttons.push_back(button.get());
        }
    }

    void refreshData() override {
        set_titleText(_gettext("Do you like Korvadia?"));
        set_avatar("npc_helen");
        _description->set_text(
            _gettext("Would you take a moment to rate Korvadia? It won't take more than a minute. Thank you for your "
                     "help!"));
        _buttons[0]->set_label(_gettext("Remind me later"));
        _buttons[1]->set_label(_gettext("No thanks"));
        _buttons[2]->set_label(_gettext("Rate now"));
    }

    // Places the parts from the bottom up: the buttons beside the figure, the text above them, and the stars under the
    // title. The paper is only as high as that needs.
    void refreshLayout() override {
        // Drops the height worked out by an earlier pass, so that it doesn't affect the measuring.
        _contentHeight = -1;
        PopUpScreen::refreshLayout();
        const double left = _avatar->get_width(), room = _background->get_rightEdgePosition() - left;
        double buttons = scaled(10);
        for (int i = 0; auto* button : _buttons) {
            button->set_width(std::trunc(0.9 * room));
            button->validate();
            buttons += scaled(GAPS[i++]) + button->get_height();
        }
        // The space under the text is the larger of the stack of buttons and the part of the
        // figure above the bottom padding. With buttons of 300, a figure of 400 and a padding of
        // 50 it is 350, and the text stays clear of both.
        const double below = std::max(buttons, _avatar->get_height() - get_scaledBottomPadding());
        const double stars = _stars->get_height() + scaled(25);
        _contentContainer->validate();
        // Adds up the paper from top to bottom: the distance to the content, the stars, the text,
        // a gap of scaled(10) and the space below.
        _contentHeight = static_cast<int>(_contentContainer->get_y() - _background->get_y() + stars +
                                          _description->get_height() + scaled(10) + below);
        PopUpScreen::refreshLayout();

        double bottom = _background->get_bottomEdgePosition();
        for (int i = 0; auto* button : _buttons) {
            bottom -= scaled(GAPS[i++]) + button->get_height();
            button->place(left + centredIn(room, button->get_width()), bottom);
        }
        const double center = _background->get_visibleX() + _background->get_visibleWidth() / 2.0;
        // The stars take the place where the content began, so they are placed before the
        // container moves down by their share.
        _stars->place(std::trunc(center - _stars->get_width() / 2), _contentContainer->get_y());
        _contentContainer->set_y(_contentContainer->get_y() + stars);
        _contentContainer->set_height(
            std::max(0.0, _background->get_bottomEdgePosition() - below - _contentContainer->get_y()));
    }

    // The space under each button before scaling, from the lowest up. Both loops index it by
    // button without a check, so it needs an entry for each one.
    static constexpr int GAPS[] = {25, 20, 20};

    TextRenderer* _description = nullptr;
    DisplayObject* _stars = nullptr;
    std::vector<Button*> _buttons;  // from the bottom up
};

class RateAppScreenMediator : public BaseMediator<RateAppScreen> {
    void onRegister() override { _view->buttonPressedSignal.add(this, &RateAppScreenMediator::onButtonPressed); }

    void onButtonPressed(std::string_view code) {
        _navigate->to(ViewStates::CLOSE_POP_UP_SCREEN);
        if (code == RateAppScreen::BUTTON_YES) _gameWorld->openAppStore();
        // Only "later" leaves the question open; a yes ends the asking just as a no does.
        DeviceStorageHelper::setRateAppStatus(std::string(code == RateAppScreen::BUTTON_LATER
                                                              ? DeviceStorageHelper::RATE_APP_STATUS_SHOW_AGAIN_LATER
                                                              : DeviceStorageHelper::RATE_APP_STATUS_NEVER_SHOW_AGAIN));
    }

    Inject<GameWorldModel> _gameWorld;
    Inject<NavigationSignal> _navigate;
};

void wireRateAppScreen(Wiring& wiring) {
    wiring.popUp<RateAppScreen, RateAppScreenMediator>(ViewStates::RATE_APP_SCREEN);
}

}  // namespace korvadia
