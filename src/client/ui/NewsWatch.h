#pragma once

#include <functional>

#include "messages/MoreIsUnreadSignal.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// Has a page read again when letters, reports or posts have arrived. If the page isn't ready for that, as it is being
// read, the watch tries again each minute.
class NewsWatch : public Listener {
public:
    void start(std::function<bool()> isReady, std::function<void()> ask) {
        _isReady = std::move(isReady);
        _ask = std::move(ask);
        _moreIsUnread->add(this, &NewsWatch::look);
        _minute->add(this, [this] {
            if (_isDue) look();
        });
    }

private:
    void look() {
        _isDue = !_isReady();
        if (!_isDue) _ask();
    }

    std::function<bool()> _isReady;
    std::function<void()> _ask;
    bool _isDue = false;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<MoreIsUnreadSignal> _moreIsUnread;
};

}  // namespace korvadia
