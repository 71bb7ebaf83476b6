#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

class NavigationChain;

// Opens the conquest that is under way in this town.
class ShowConquestDetailsSignal : public Signal<int> {};
// Opens a published one; back leads along the chain.
class ShowConquestDetailByPublicIdSignal : public Signal<const std::string&, const Ref<NavigationChain>&> {};

}  // namespace korvadia
