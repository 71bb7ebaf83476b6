#pragma once

#include "core/Callable.h"
#include "core/Signal.h"

namespace korvadia {

// Reads what the domination window shows: its status only when that is due. A failure is told to the player unless it
// happens in the background. The callable hears once whether all has come.
class DominationOpenSignal : public Signal<bool, Callable<bool>> {
public:
    static constexpr bool IN_BACKGROUND = true;
};

}  // namespace korvadia
