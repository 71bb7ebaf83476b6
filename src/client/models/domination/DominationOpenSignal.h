#pragma once

#include "core/Callable.h"
#include "core/Signal.h"

namespace korvadia {

// Has the data of the domination window read again, but the status only if it is due. The callable is told once whether
// all of them have come.
class DominationOpenSignal : public Signal<Callable<bool>> {};

}  // namespace korvadia
