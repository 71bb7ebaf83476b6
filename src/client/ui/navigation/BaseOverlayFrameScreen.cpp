#include "ui/navigation/BaseOverlayFrameScreen.h"

#include "ui/text/Label.h"

namespace korvadia {

void BaseOverlayFrameScreen::navigate(const Ref<NavigationChain>& chain) {
    _navigationChain = chain;
    raise(NAVIGATE, chain);
}

Ref<INavigationObject> BaseOverlayFrameScreen::get_backNavigationObject() const {
    return _navigationChain ? _navigationChain->backNavigationObject : nullptr;
}

void BaseOverlayFrameScreen::set_title(std::string text) {
    _title = make<Label>(std::move(text), Label::TITLE_TEXT_STYLE);
}

void BaseOverlayFrameScreen::draw() {
    Screen::draw();
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(DATA | SIZE)) refreshLayout();
    if (isInvalid(LAYOUT)) bubble(SCREEN_LAYOUT_UPDATED);
}

}  // namespace korvadia
