#include "messages/NavigationObject.h"

namespace korvadia {

NavigationChain::NavigationChain(std::span<const NavigationStep> path) {
    for (const auto step : path) push(step());
    start();
}

NavigationChain& NavigationChain::push(Ref<NavigationTarget> target) {
    _targets.push_back(std::move(target));
    return *this;
}

Ref<NavigationTarget> NavigationChain::start() {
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

}  // namespace korvadia
