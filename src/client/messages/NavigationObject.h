#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "controls/Value.h"
#include "core/Signal.h"
#include "foundation/NavigationPath.h"

namespace korvadia {

class Injector;
struct ScreenRow;

struct NavigationError : std::runtime_error {
    explicit NavigationError(const std::string& message = {}) : runtime_error(message) {}
};

// A request to open another screen.
struct INavigationObject : Counted {
    virtual std::string get_viewstateId() const = 0;
};

// A holder, a pop-up screen or a way back, by its id: `make<NavigationVO>(ViewStates::RANKING)`.
struct NavigationVO : INavigationObject {
    explicit NavigationVO(std::string_view viewstateId = {}, Value deeplinkData = {})
        : viewstateId(viewstateId), deeplinkData(std::move(deeplinkData)) {}
    // The holder opens on the screen `deeplinkScreenId`; empty: on its first screen.
    static Ref<NavigationVO> getNavVo(std::string_view viewstateId, std::string_view deeplinkScreenId = {});

    std::string get_viewstateId() const override { return viewstateId; }
    Ref<NavigationVO> clone() const;

    // The screens that the holder has shown, the latest on top.
    void resetViewStack() { _screenIdStack.clear(); }
    void resetViewStackWithInitialScreenId(std::string_view screenId) { _screenIdStack = {std::string(screenId)}; }
    void pushScreenIdToViewStack(std::string_view screenId);  // does nothing if the screen is on top already
    std::string popViewStackItem();  // gives the new top; empty: only one screen was left, and it stays
    std::string get_topmostViewstackItem() const { return _screenIdStack.empty() ? "" : _screenIdStack.back(); }
    bool get_canHandleBackbutton() const { return _screenIdStack.size() > 1; }

    std::string viewstateId;
    Value deeplinkData;
    Value deeplinkAdditionalProperties;  // the id of the holder's first screen, or properties for it

private:
    std::vector<std::string> _screenIdStack;
};

// Opens no screen: whoever navigates to it has its `dispatch` run instead. That of `SignalNavigation` sends a signal.
struct SignalNavigationVO : NavigationVO {
    virtual void dispatch(Injector& injector) const = 0;
};

// One step of a chain. If the screen needs data for a visit, a subclass carries them.
struct NavigationTarget : Counted {
    NavigationTarget() = default;
    explicit NavigationTarget(std::string_view targetId) : targetId(targetId) {}
    virtual std::string get_soundKey() const { return targetId; }  // names the sound of the opening screen

    std::string targetId;
};

// A way to a screen, taken step by step: each level takes the next target.
class NavigationChain : public INavigationObject {
public:
    NavigationChain() = default;
    // `finalTarget` replaces the path's last step, and takes that step's id.
    explicit NavigationChain(const NavigationPath& path, Ref<NavigationTarget> finalTarget = {});
    NavigationChain& push(Ref<NavigationTarget> target);

    Ref<NavigationTarget> start();  // from the beginning; next() gives the first target once more
    bool hasNext() const { return _at + 1 < static_cast<int>(_targets.size()); }
    Ref<NavigationTarget> next();

    std::string get_viewstateId() const override;  // "main.UIMapView"
    const Ref<NavigationTarget>& get_currentTarget() const { return _current; }
    Ref<NavigationTarget> get_finalTarget() const { return _targets.empty() ? nullptr : _targets.back(); }
    bool leadsTo(const NavigationPath& path) const;  // whether the chain has exactly these steps

    // The data of the visit: the last target of this class, or a new one with its defaults.
    template <class Kind>
    Ref<Kind> targetAs() const {
        for (auto target = _targets.rbegin(); target != _targets.rend(); ++target)
            if (auto found = as<Kind>(*target)) return found;
        return make<Kind>();
    }

    // where the frame's back button leads; null: the frame has no back button
    Ref<INavigationObject> backNavigationObject;

private:
    std::vector<Ref<NavigationTarget>> _targets;
    Ref<NavigationTarget> _current;
    int _at = -1;
};

// The way to a screen, without data for the visit; null for an element of the HUD.
Ref<INavigationObject> navigationTo(const ScreenRow& row);

// Every screen is opened by this signal: `_navigate->to(ViewStates::INVENTORY)`.
class NavigationSignal : public Signal<Ref<INavigationObject>> {
public:
    void to(std::string_view viewstateId, Value deeplinkData = {});
    void to(const NavigationPath& path, Ref<INavigationObject> back = {});
};

// A change of view begins, forward or back.
class ScreenInitializedSignal : public Signal<Ref<INavigationObject>> {};

// No pop-up screen is opening or closing any more, so another may open. Carries whether one is open.
class PopUpScreensRestSignal : public Signal<bool> {};

}  // namespace korvadia
