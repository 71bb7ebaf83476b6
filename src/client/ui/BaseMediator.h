#pragma once

#include <optional>

#include "assets/ScreenWatcher.h"
#include "assets/ViewContracts.h"
#include "core/Mediator.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

// The mediator of a screen that hides its content until its pictures and its first answer have arrived. A subclass that
// overrides one of the two hooks calls the base's, too.
template <class View>
class BaseMediator : public Mediator {
    static_assert(std::is_base_of_v<IContentHideable, View>,
                  "A view that hides no content, such as a screen of the overlay frame, takes a plain Mediator.");

public:
    void preRegister() override { _watcher.emplace(*_view, &*_waits); }
    void onRemove() override { _watcher.reset(); }

protected:
    Inject<View> _view;

private:
    std::optional<ScreenWatcher> _watcher;
    Inject<LoadingUISignal> _waits;
};

}  // namespace korvadia
