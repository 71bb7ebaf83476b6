#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// Both open an address in the browser once the player has agreed. Links in texts of other players may lead anywhere, so
// they go by the first signal, which also warns him.
class OpenExternalLinkSignal : public Signal<const std::string&> {};
class OpenExternalLinkFromDravenholtSignal : public Signal<const std::string&> {};

}  // namespace korvadia
