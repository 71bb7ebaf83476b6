#pragma once

#include "core/Signal.h"

namespace korvadia {

// Letters, reports or posts have arrived: the pages that show them read again.
class MoreIsUnreadSignal : public Signal<> {};

}  // namespace korvadia
