#pragma once

#include "core/Callable.h"

namespace korvadia {

// Has the data of the contest's screen read again. The callable is told whether all of them have come.
class KorvathlonOpenSignal : public Signal<Callable<bool>> {};

}  // namespace korvadia
