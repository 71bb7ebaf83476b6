#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

class NavigationChain;

// Shows the conquest that is under way in a town. Carries the town's id.
class ShowConquestDetailsSignal : public Signal<int> {};
// Shows a published conquest. Carries its public id, and the chain to which "Back" leads.
class ShowConquestDetailByPublicIdSignal : public Signal<const std::string&, const Ref<NavigationChain>&> {};

}  // namespace korvadia
