#pragma once

#include "core/Callable.h"
#include "core/Signal.h"

namespace korvadia {

// Reads what the domination window shows: its status only when that is due. The callable hears once whether all has
// come.
class DominationOpenSignal : public Signal<Callable<bool>> {};

}  // namespace korvadia
