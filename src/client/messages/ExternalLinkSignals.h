#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// Opens an address in the browser, once the player has agreed. Links in texts of other players lead anywhere: they go
// by the first one, which warns him.
class OpenExternalLinkSignal : public Signal<const std::string&> {};
class OpenExternalLinkFromDravenholtSignal : public Signal<const std::string&> {};

}  // namespace korvadia
