/*
 * Builds the page that the derived screens add their own views to: a landscape, the footer with
 * the shards and an info button. The footer and the button both dispatch infoSignal, with the page
 * of the shards or with page 0, and the mediator template opens the help there. On each layout the
 * page takes the place and size of the content container, and the landscape is fitted into it
 * above the strip kept for the footer.
 */
#include "screens/wheel/WheelHappeningBaseScreen.h"

#include "foundation/ImageUtils.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

WheelHappeningBaseScreen::WheelHappeningBaseScreen() {
    _contentContainer->set_showVerticalGradients(false);
    _page = add<LayoutGroup>(make<AnchorLayout>());
    _background = _page->add<AssetLoadedImage>(Assets::getAssetName(Assets::CALENDAR_BACKGROUND));
    _background->set_touchable(false);

    _footer = _page->add<CalendarFooter>();
    _footer->anchor().centerX().bottom(scaled(-15));
    _footer->on(CalendarFooter::PRESSED, this, [this] { infoSignal.dispatch(PAGE_OF_SHARDS); });
    auto* const info = _page->add<Button>("invisibleButton");
    info->set_name("info");
    info->set_skin(make<AssetLoadedImage>(Assets::getAssetName(Assets::HELP_BUTTON)));
    info->set_skin(ButtonState::down, make<AssetLoadedImage>(Assets::getAssetName(Assets::HELP_BUTTON_PRESSED)));
    info->anchor().right(scaled(5)).bottom(scaled(-54), _footer);
    info->on(TRIGGERED, this, [this] { infoSignal.dispatch(0); });
}

void WheelHappeningBaseScreen::initializeComponents() {
    onChangeHeaderTitleSignal.dispatch(_gettext(WheelTexts::current().eventTitle));
}

void WheelHappeningBaseScreen::refreshLayout() {
    BaseSingleScreen::refreshLayout();
    _page->set_y(_contentContainer->get_y());
    _page->resize(_contentContainer->get_width(), _contentContainer->get_height());
    // The picture goes back to its texture's own measures before it is fitted, so that a new
    // layout doesn't start from the result of the last one.
    _background->readjustSize();
    _background->resetTextureCorners();
    ImageUtils::fitImageToSizeKeepRatio(*_background, static_cast<int>(_page->get_width()),
                                        static_cast<int>(_page->get_height()) - scaled(FREE_BELOW));
}

}  // namespace korvadia
