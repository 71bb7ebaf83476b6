/*
 * Hands a page's address to the window and, if that fails, raises the error in a later turn of the
 * loop.
 */
#include "device/BrowserWebView.h"

#include "core/Loop.h"
#include "device/Window.h"

namespace korvadia {

void BrowserWebView::loadUrl(const std::string& url) {
    if (url.empty() || url == "about:blank" || _window.openAddress(url)) return;
    Loop::current().post(Callable<>(this, &BrowserWebView::reportError));
}

void BrowserWebView::reportError() { raise(ERROR, "The page cannot be opened in a browser"); }

}  // namespace korvadia
