/*
 * Builds the requests that open screens and keeps their state. A NavigationVO names one view and
 * holds a stack of shown screens; a NavigationChain holds targets that are handed out one by one.
 * navigationTo() picks the form from the kind of a screen's row, and NavigationSignal builds
 * either form and dispatches it.
 */
#include "messages/NavigationObject.h"

#include "foundation/ScreenTable.h"
#include "messages/ViewStates.h"

namespace korvadia {

Ref<NavigationVO> NavigationVO::getNavVo(std::string_view viewstateId, std::string_view deeplinkScreenId) {
    auto navigation = make<NavigationVO>(viewstateId);
    navigation->resetViewStackWithInitialScreenId(deeplinkScreenId);
    return navigation;
}

// The copy has its own screen stack, so later pushes and pops on one leave the other alone. It is
// a plain NavigationVO even if a subclass is cloned.
Ref<NavigationVO> NavigationVO::clone() const {
    auto copy = make<NavigationVO>(viewstateId, deeplinkData);
    copy->deeplinkAdditionalProperties = deeplinkAdditionalProperties;
    copy->_screenIdStack = _screenIdStack;
    return copy;
}

void NavigationVO::pushScreenIdToViewStack(std::string_view screenId) {
    if (_screenIdStack.empty() || _screenIdStack.back() != screenId) _screenIdStack.emplace_back(screenId);
}

std::string NavigationVO::popViewStackItem() {
    // With A and B on the stack, B goes and A is returned. With A alone, the result is empty and A
    // stays, so back() below always finds an entry.
    if (!get_canHandleBackbutton()) return {};
    _screenIdStack.pop_back();
    return _screenIdStack.back();
}

// The path needs at least one step, as back() is read. A finalTarget that is passed in is changed,
// not copied: its targetId is overwritten.
NavigationChain::NavigationChain(const NavigationPath& path, Ref<NavigationTarget> finalTarget) {
    for (int step = 0; step < path.size() - 1; ++step) push(make<NavigationTarget>(path[step]));
    if (!finalTarget) finalTarget = make<NavigationTarget>();
    finalTarget->targetId = path.back();
    push(std::move(finalTarget)).start();
}

NavigationChain& NavigationChain::push(Ref<NavigationTarget> target) {
    if (!target) throw NavigationError("NavigationTarget reference null is unknown");
    _targets.push_back(std::move(target));
    return *this;
}

Ref<NavigationTarget> NavigationChain::start() {
    // With targets A and B, start() gives A, then next() gives A and B, and a third next() throws.
    // An empty chain starts with null.
    _at = -1;
    return _current = _targets.empty() ? nullptr : _targets.front();
}

Ref<NavigationTarget> NavigationChain::next() {
    if (!hasNext()) throw NavigationError("Not enough navigationTargets in NavigationChain: " + get_viewstateId());
    return _current = _targets[++_at];
}

std::string NavigationChain::get_viewstateId() const {
    std::string id;
    for (const auto& target : _targets) id += (id.empty() ? "" : ".") + target->targetId;
    return id;
}

bool NavigationChain::leadsTo(const NavigationPath& path) const {
    // Comparing the lengths first keeps the index below within _targets, and turns down a chain
    // that goes on past the path.
    if (static_cast<int>(_targets.size()) != path.size()) return false;
    for (int step = 0; step < path.size(); ++step)
        if (_targets[step]->targetId != path[step]) return false;
    return true;
}

Ref<INavigationObject> navigationTo(const ScreenRow& row) {
    const auto& [kind, id, owner] = row.key;
    switch (kind) {
        case ScreenRow::MAIN_SCREEN:
            return make<NavigationChain>(ViewStates::MAIN_NAVIGATOR / id);
        case ScreenRow::HOLDER:
        case ScreenRow::POP_UP_SCREEN:
            return make<NavigationVO>(id);
        case ScreenRow::HOLDER_SCREEN:
            // Here the owner is the holder to open, and the id is the screen it starts on.
            return NavigationVO::getNavVo(owner, id);
        case ScreenRow::FRAME_CONTENT:
            return make<NavigationChain>(ViewStates::OVERLAY_FRAME / id);
        case ScreenRow::POPUP_CONTENT:
            return make<NavigationChain>(ViewStates::POPUP_SCREEN / id);
        case ScreenRow::TAB_CONTENT:
            return make<NavigationChain>(ViewStates::OVERLAY_FRAME / owner / id);
        case ScreenRow::HUD_ELEMENT:
            break;
    }
    return nullptr;
}

void NavigationSignal::to(std::string_view viewstateId, Value deeplinkData) {
    dispatch(make<NavigationVO>(viewstateId, std::move(deeplinkData)));
}

void NavigationSignal::to(const NavigationPath& path, Ref<INavigationObject> back) {
    const auto chain = make<NavigationChain>(path);
    // Set before the dispatch, so that listeners already find the way back.
    chain->backNavigationObject = std::move(back);
    dispatch(chain);
}

}  // namespace korvadia
