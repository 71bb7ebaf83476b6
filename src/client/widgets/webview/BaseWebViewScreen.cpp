/*
 * Fits a web view into the overlay frame and loads the screen's address into it during layout.
 * Nothing is placed or loaded until the web view is there and the frame has an area;
 * set_stageWebView invalidates the data, so an address set earlier is still loaded. If the page
 * isn't shown inside the game, a note with a button takes its place.
 */
#include "widgets/webview/BaseWebViewScreen.h"

#include "stage/Stage.h"

namespace korvadia {

BaseWebViewScreen::BaseWebViewScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
    _browserNote = add<LayoutGroup>(column({.gap = scaled(30), .across = Align::center}));
    _browserNote->anchor().sides(scaled(30)).top(scaled(50));
    _browserNote->set_visible(false);
    _browserNote->add<Label>(_gettext("This page has been opened in your browser."), "MULTILINE ALIGN_CENTER")
        ->anchor()
        .percentWidth(100);
    auto* const again =
        _browserNote->add<KorvaButton>(_gettext("Open again"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    again->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
    again->on(TRIGGERED, this, [this] { _webView->loadUrl(_url); });
}

void BaseWebViewScreen::set_stageWebView(WebView& webView) {
    _webView = &webView;
    webView.attach();
    invalidate(DATA | SIZE);
}

void BaseWebViewScreen::refreshLayout() {
    const Rect place = Stage::current().inWindow(boundsIn(nullptr));
    if (!_webView || place.width <= 0 || place.height <= 0) return;
    _webView->set_viewPort(place);
    if (isInvalid(DATA) && !_url.empty()) {
        _webView->loadUrl(_url);
        _browserNote->set_visible(!_webView->isInsideGame());
    }
    if (!_browserNote->get_visible()) return;
    // The note must be laid out before its bottom edge can tell where the paper ends.
    _browserNote->validate();
    endPaperBelow(_browserNote->get_bottomEdgePosition());
}

void BaseWebViewScreen::closePage() {
    // For a page in the browser the web view is kept, as the note's button still loads through it.
    if (!_webView || !_webView->isInsideGame()) return;
    _webView->loadUrl("about:blank");
    _webView->detach();
    _webView = nullptr;
}

void BaseWebViewScreen::set_isHidden(bool isHidden) {
    if (_webView) isHidden ? _webView->detach() : _webView->attach();
}

void BaseWebViewScreen::dispose() {
    closePage();
    BaseOverlayFrameScreen::dispose();
}

}  // namespace korvadia
