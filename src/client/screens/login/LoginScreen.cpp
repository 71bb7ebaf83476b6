#include "screens/login/LoginScreen.h"

#include <cmath>

#include "assets/LayoutHelper.h"
#include "controls/Value.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/frames/OrnamentedPaperFrame.h"
#include "ui/loading/LoadingScreen.h"

namespace korvadia {

namespace {

constexpr double LOGO_HEIGHT = 200, EMBLEM_HEIGHT = 200;

}  // namespace

void LoginScreen::navigate(const Ref<NavigationChain>& chain) {
    raise(NAVIGATE, *chain->targetAs<LoginNavigationTarget>());
}

void LoginScreen::initialize() {
    _backdrop = add<LoadingScreen>();
    _backdrop->showLoadingBar(false);
    _frame = add<OrnamentedPaperFrame>();
    _frame->set_visible(false);
}

void LoginScreen::showForm(Ref<Control> form, bool hasBackButton) {
    _frame->set_visible(form != nullptr);
    _frame->set_innerContent(std::move(form));
    _frame->set_backButtonVisible(hasBackButton);
    invalidate(LAYOUT);
}

void LoginScreen::draw() {
    const double width = get_width(), height = get_height();
    _backdrop->resize(width, height);
    _frame->set_width(std::min<double>(width, scaled(640)));
    _frame->validate();
    LayoutHelper::centerElementInContainerHorizontally(*_frame, *this);
    _frame->set_y(std::trunc(height - _frame->get_height() - scaled(40)));
    // what covers the game's name hides it, and the emblem never does
    _backdrop->showLogo(!_frame->get_visible() || _frame->get_y() > scaled(LOGO_HEIGHT - 30));
    const bool hasEmblem = _frame->get_y() > scaled(EMBLEM_HEIGHT + LOGO_HEIGHT);
    _frame->set_flamedAndLogoEnabled(hasEmblem);
    _backdrop->makeRoomFor(_frame->get_y(), hasEmblem);
}

}  // namespace korvadia
