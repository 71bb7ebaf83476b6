/*
 * Stacks a picture and a centred text in the scroll container and fills them, with the title, from
 * the subclass's functions when the screen initializes and at each `refresh`.
 */
#include "ui/navigation/BaseImageTextScreen.h"

#include "ui/WidgetTools.h"

namespace korvadia {

BaseImageTextScreen::BaseImageTextScreen() {
    _scrollContainer->set_layout(
        column({.gap = scaled(30), .padding = {scaled(20), scaled(50)}, .across = Align::center}));
    _image = _scrollContainer->add<AssetLoadedImage>("");
    setShown(*_image, false);
    _textRenderer = _scrollContainer->add<Label>("", Label::INTERSTITIAL_TEXT_STYLE);
    _textRenderer->anchor().percentWidth(80);
    fitPaper();
}

void BaseImageTextScreen::initialize() {
    ScrollableOverlayFrameScreen::initialize();
    // Waits until now, since a virtual call in the constructor would reach the empty defaults of
    // this class.
    refresh();
}

void BaseImageTextScreen::refresh() {
    set_title(getTitle());
    const std::string picture = getImageTextureName();
    if (!picture.empty()) showPicture(*_image, picture);
    setShown(*_image, !picture.empty());
    _textRenderer->set_markup(getScreenText());
}

}  // namespace korvadia
