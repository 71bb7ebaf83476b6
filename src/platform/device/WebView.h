#pragma once

#include <string>

#include "core/Event.h"
#include "core/Rect.h"
#include "device/Latest.h"

namespace korvadia {

// The system's web view, above everything that the game draws.
class WebView : public EventSource, public Latest<WebView> {
public:
    // An error's text. The shared handler stops the event.
    static constexpr EventId<const std::string&> ERROR{"webViewError"};

    virtual bool isInsideGame() const = 0;  // false: a page opens in the player's browser

    virtual void attach() = 0;
    virtual void detach() = 0;
    virtual bool isAttached() const = 0;
    virtual void set_viewPort(const Rect& viewPort) = 0;  // in pixels of the window; both sides above 0
    virtual void loadUrl(const std::string& url) = 0;     // also "about:blank"; an empty address loads nothing
};

}  // namespace korvadia
