/*
 * Stands in for the system's web view: the attached state, the view port and the loaded addresses
 * are simply stored for a test to read, and only errors travel through the event queue.
 */
#pragma once

#include <vector>

#include "device/WebView.h"
#include "device/scripted/LaterEvents.h"

namespace korvadia {

// A web view that shows nothing and remembers what it was told.
class ScriptedWebView : public WebView {
public:
    std::vector<std::string> urls;
    Rect viewPort;

    // The error is raised in a later turn, not within this call.
    void fail(const std::string& error) { _events.raise(ERROR, error); }

    bool isInsideGame() const override { return true; }
    void attach() override { _isAttached = true; }
    void detach() override { _isAttached = false; }
    bool isAttached() const override { return _isAttached; }
    void set_viewPort(const Rect& place) override { viewPort = place; }
    void loadUrl(const std::string& url) override {
        if (!url.empty()) urls.push_back(url);
    }

private:
    bool _isAttached = false;
    LaterEvents _events{*this};
};

}  // namespace korvadia
