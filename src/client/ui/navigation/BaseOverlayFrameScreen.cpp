/*
 * Holds what overlay screens share: the navigation chain, the title, drawing in a data step and a
 * layout step, and a retry note. The layout step runs after the data step in the same draw, so it
 * can measure new content.
 */
#include "ui/navigation/BaseOverlayFrameScreen.h"

#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/notices/RetryNote.h"
#include "ui/text/Label.h"

namespace korvadia {

void BaseOverlayFrameScreen::navigate(const Ref<NavigationChain>& chain) {
    // Stored before the event, as listeners read the chain from the screen.
    _navigationChain = chain;
    raise(NAVIGATE, chain);
}

Ref<INavigationObject> BaseOverlayFrameScreen::get_backNavigationObject() const {
    return _navigationChain ? _navigationChain->backNavigationObject : nullptr;
}

void BaseOverlayFrameScreen::set_title(std::string text) {
    _title = make<Label>(std::move(text), Label::TITLE_TEXT_STYLE);
}

void BaseOverlayFrameScreen::endPaperBelow(double content) {
    bubble(OverlayFrameSignalMap::SET_PAPER_HEIGHT, static_cast<int>(content) + scaled(340));
}

void BaseOverlayFrameScreen::draw() {
    Screen::draw();
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(DATA | SIZE)) refreshLayout();
    if (_retry && _retry->get_visible()) {
        _retry->set_width(get_width());
        _retry->validate();
        set_minHeight(_retry->get_height());  // so that the note fits: a pop-up is only as high as its screen
    }
}

void BaseOverlayFrameScreen::offerRetry(bool hasFailed) {
    // A success before any failure makes no note; a note once made is reused.
    if (!hasFailed && !_retry) return;
    if (!_retry) {
        _retry = add<RetryNote>("BLACK_TEXT");
        _retry->set_includeInLayout(false);
    }
    hasFailed ? _retry->standIn() : _retry->stepAside();
    // Drops the height that an earlier note needed; `draw` sets it again while the note is
    // visible.
    set_minHeight(0);
    invalidate(SIZE);
}

}  // namespace korvadia
