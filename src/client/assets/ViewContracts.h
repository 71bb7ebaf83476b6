#pragma once

#include <map>
#include <string>

#include "controls/Value.h"
#include "core/Signal.h"

namespace korvadia {

class EventSource;

// A view whose content stays hidden while its pictures load.
class IContentHideable {
public:
    virtual ~IContentHideable() = default;
    virtual void set_contentVisible(bool isVisible) = 0;
};

// Offers "Retry" in place of content that could not be read.
class IRetryOffering {
public:
    virtual ~IRetryOffering() = default;
    virtual void offerRetry(bool hasFailed) = 0;
    static void offerAround(EventSource& view, bool hasFailed);  // on the page that is, or contains, the view
};

// Hears when its content is shown after its pictures were loaded.
class IScreenLoadedEventDispatchable {
public:
    virtual ~IScreenLoadedEventDispatchable() = default;
    virtual void dispatchScreenLoadedEvent() = 0;
};

// One of the screens of a holder. The holder listens to the signals of the screen on show.
class IBaseScreenHolderItem {
public:
    using Properties = std::map<std::string, Value>;

    virtual ~IBaseScreenHolderItem() = default;
    virtual void update(const Value& data) = 0;

    // asks the holder for another screen, and gives it these properties
    Signal<const std::string&, const Properties&> onChangeScreenSignal;
    Signal<const std::string&> onChangeHeaderTitleSignal;
};

}  // namespace korvadia
