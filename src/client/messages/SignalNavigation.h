#pragma once

#include <tuple>

#include "core/Injector.h"
#include "messages/NavigationObject.h"

namespace korvadia {

// A signal where a navigation is expected: `make<SignalNavigation<WorldLogoutSignal>>()`, or with its values
// `make<SignalNavigation<ChangeActiveTownSignal, Ref<TownVo>>>(town)`.
template <class SignalClass, class... Values>
struct SignalNavigation : SignalNavigationVO {
    explicit SignalNavigation(Values... values) : signalParams(std::move(values)...) {}
    void dispatch(Injector& injector) const override {
        std::apply([&](auto&... values) { injector.get<SignalClass>().dispatch(values...); }, signalParams);
    }
    std::tuple<Values...> signalParams;
};

}  // namespace korvadia
