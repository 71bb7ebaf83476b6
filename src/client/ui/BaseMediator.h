#pragma once

#include <optional>

#include "assets/ScreenWatcher.h"
#include "assets/ViewContracts.h"
#include "core/Mediator.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

// The mediator of a screen that hides its content until its pictures and its first answer are there. Whoever overrides
// one of the two hooks calls it.
template <class View>
class BaseMediator : public Mediator {
    static_assert(std::is_base_of_v<IContentHideable, View>, "The view of a BaseMediator must be an IContentHideable.");

public:
    void preRegister() override { _watcher.emplace(*_view, &*displayLoadingUiSignal); }
    void onRemove() override { _watcher.reset(); }

protected:
    Inject<View> _view;
    Inject<LoadingUISignal> displayLoadingUiSignal;

private:
    std::optional<ScreenWatcher> _watcher;
};

}  // namespace korvadia
