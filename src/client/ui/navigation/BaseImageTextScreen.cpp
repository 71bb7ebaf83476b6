#include "ui/navigation/BaseImageTextScreen.h"

#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

BaseImageTextScreen::BaseImageTextScreen() {
    _scrollContainer->set_layout(
        column({.gap = scaled(30), .padding = {scaled(20), scaled(50)}, .across = Align::center}));
    _image = _scrollContainer->add<AssetLoadedImage>("");
    setShown(*_image, false);
    _textRenderer = _scrollContainer->add<Label>("", Label::INTERSTITIAL_TEXT_STYLE);
    _textRenderer->anchor().percentWidth(80);
    _scrollContainer->on(Scroller::MEASURED, this, &BaseImageTextScreen::fitPaper);
}

// As high as it needs, and with room for who passes by at its foot.
void BaseImageTextScreen::fitPaper() {
    int bottom = 0;
    for (int i = 0; i < _scrollContainer->numChildren(); ++i) {
        const DisplayObject& part = *_scrollContainer->childAt(i);
        if (part.get_includeInLayout()) bottom = std::max(bottom, part.get_bottomEdgePosition());
    }
    bubble(OverlayFrameSignalMap::SET_PAPER_HEIGHT, bottom + scaled(340));
}

void BaseImageTextScreen::initialize() {
    ScrollableOverlayFrameScreen::initialize();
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
