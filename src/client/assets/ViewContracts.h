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

// Offers another try in place of what could not be read.
class IRetryOffering {
public:
    virtual ~IRetryOffering() = default;
    virtual void offerRetry(bool hasFailed) = 0;
    static void offerAround(EventSource& view, bool hasFailed);  // on the page that the view is, or is on
};

// Hears when its content has been revealed after pictures had been loading.
class IScreenLoadedEventDispatchable {
public:
    virtual ~IScreenLoadedEventDispatchable() = default;
    virtual void dispatchScreenLoadedEvent() = 0;
};

// One of the screens of a holder. The holder hears the signals of the one on show.
class IBaseScreenHolderItem {
public:
    using Properties = std::map<std::string, Value>;

    virtual ~IBaseScreenHolderItem() = default;
    virtual void update(const Value& data) = 0;

    Signal<const std::string&, const Properties&> onChangeScreenSignal;  // asks for another screen, with its properties
    Signal<const std::string&> onChangeHeaderTitleSignal;
};

}  // namespace korvadia
