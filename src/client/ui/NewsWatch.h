#pragma once

#include <functional>

#include "messages/MoreIsUnreadSignal.h"
#include "server/sync/ReadingModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// Has a page look again when more is unread. What was lost on the way it looks for within a minute.
class NewsWatch : public Listener {
public:
    // While the page isn't ready, as it is being read, news wait.
    void start(const ReadingModel& model, std::function<bool()> isReady, std::function<void()> ask) {
        _isReady = std::move(isReady);
        _ask = std::move(ask);
        _moreIsUnread->add(this, &NewsWatch::look);
        _minute->add(this, [this, &model] {
            if (_isDue || model.get_hasFailed()) look();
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
