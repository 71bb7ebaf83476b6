#pragma once

#include "core/Signal.h"

namespace korvadia {

// All texts are to be read anew.
class ChangeLanguageSignal : public Signal<> {};

}  // namespace korvadia
