#pragma once

#include "core/Callable.h"

namespace korvadia {

// Reads anew what the contest's screen shows. Whoever asks is told whether all of it has come.
class KorvathlonOpenSignal : public Signal<Callable<bool>> {};

}  // namespace korvadia
