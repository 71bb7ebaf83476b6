#pragma once

#include "core/Signal.h"

namespace korvadia {

// Letters, reports or posts have come: what shows them looks for more.
class MoreIsUnreadSignal : public Signal<> {};

}  // namespace korvadia
