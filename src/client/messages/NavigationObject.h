#pragma once

#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

struct NavigationError : std::runtime_error {
    explicit NavigationError(const std::string& message = {}) : runtime_error(message) {}
};

// A wish to see another screen.
struct INavigationObject : Counted {
    virtual std::string get_viewstateId() const = 0;
};

// A screen by its name alone: `make<NavigationVO>(NavigationVO::BACK)`.
struct NavigationVO : INavigationObject {
    static constexpr std::string_view BACK = "de.dravenholt.korvadia.view.back";

    explicit NavigationVO(std::string_view viewstateId) : viewstateId(viewstateId) {}
    std::string get_viewstateId() const override { return viewstateId; }
    std::string viewstateId;
};

// One step on the way to a screen: a navigator, a frame, a screen or a tab. A screen that needs data of its own for a
// visit has a subclass that carries them.
struct NavigationTarget : Counted {
    explicit NavigationTarget(std::string targetId) : targetId(std::move(targetId)) {}
    const std::string targetId;
};

// Makes the step anew for each chain.
using NavigationStep = Ref<NavigationTarget> (*)();

// A way from the main UI to a screen, taken step by step: each level takes the next target.
class NavigationChain : public INavigationObject {
public:
    NavigationChain() = default;
    explicit NavigationChain(std::span<const NavigationStep> path);
    NavigationChain& push(Ref<NavigationTarget> target);

    Ref<NavigationTarget> start();  // from the beginning; next() gives the first target once more
    bool hasNext() const { return _at + 1 < static_cast<int>(_targets.size()); }
    Ref<NavigationTarget> next();

    std::string get_viewstateId() const override;  // "main.UIMapView"
    const Ref<NavigationTarget>& get_currentTarget() const { return _current; }
    Ref<NavigationTarget> get_finalTarget() const { return _targets.empty() ? nullptr : _targets.back(); }

    Ref<INavigationObject> backNavigationObject;  // where the frame's back button leads; none: it has no such button

private:
    std::vector<Ref<NavigationTarget>> _targets;
    Ref<NavigationTarget> _current;
    int _at = -1;
};

// The one way to ask for a screen.
class NavigationSignal : public Signal<Ref<INavigationObject>> {};

}  // namespace korvadia
