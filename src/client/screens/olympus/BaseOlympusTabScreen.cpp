/*
 * Lays out what the Olympus tabs have in common: a head with headline, days box and description,
 * and a scrolling page to hold it. The constructor fills _head but does not place it, so a derived
 * tab either calls addScroller or adds the head to a container of its own.
 */
#include "screens/olympus/BaseOlympusTabScreen.h"

#include "ui/WidgetTools.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/endgames/DaysLeftBox.h"

namespace korvadia {

void fitPicture(AssetLoadedImage& picture, double room) {
    // The width is a divisor, so the picture must have its size by now. With scaled(486) as 486
    // and a room of 1000, a picture of 972 by 600 gets scale 0.5 and becomes 486 by 300. One
    // narrower than the target is enlarged.
    const double scale = std::min<double>(room, scaled(486)) / picture.get_width();
    picture.resize(std::trunc(picture.get_width() * scale), std::trunc(picture.get_height() * scale));
}

BaseOlympusTabScreen::BaseOlympusTabScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
    set_title(_gettext("Olympus"));
    _headline = _head->add<TitleWithOrnamentalLine>("HEADER_TEXT");
    _daysLeftBox = _head->add<DaysLeftBox>("bg_resources", "NewUiProgressBarRed");
    _topDescription = _head->add<Label>("", Label::MULTILINE_CENTERED_STYLE);
    // Hidden until a mediator knows that the stage has a box to show.
    showDaysLeftBox(false);
}

Ref<LinearLayout> BaseOlympusTabScreen::tabColumn() {
    return column(
        {.gap = scaled(10), .padding = {scaled(30), scaled(20), scaled(20), scaled(20)}, .across = Align::stretch});
}

KorvaScrollContainer* BaseOlympusTabScreen::addScroller() {
    auto* const scroller = add<KorvaScrollContainer>(tabColumn());
    scroller->anchor().fill();
    scroller->set_horizontalScrollPolicy(Scroller::Policy::off);
    scroller->set_gradients(make<SimpleScrollerGradients>());
    scroller->addChild(_head);
    return scroller;
}

void BaseOlympusTabScreen::setHeadline(const std::string& text) {
    _headline->set_text(text);
    setShown(*_headline, !text.empty());
}

void BaseOlympusTabScreen::setTopDescription(const std::string& text) {
    _topDescription->set_text(text);
    setShown(*_topDescription, !text.empty());
}

void BaseOlympusTabScreen::showDaysLeftBox(bool isShown) { setShown(*_daysLeftBox, isShown); }

}  // namespace korvadia
