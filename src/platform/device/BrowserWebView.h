#pragma once

#include "device/WebView.h"

namespace korvadia {

class Window;

// A desktop has no web view: the page opens in the player's browser.
class BrowserWebView : public WebView {
public:
    explicit BrowserWebView(Window& window) : _window(window) {}

    bool isInsideGame() const override { return false; }
    void attach() override { _isAttached = true; }
    void detach() override { _isAttached = false; }
    bool isAttached() const override { return _isAttached; }
    void set_viewPort(const Rect&) override {}
    void loadUrl(const std::string& url) override;

private:
    void reportError();

    Window& _window;
    bool _isAttached = false;
};

}  // namespace korvadia
