#pragma once

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

struct DialogData;

// Asks for a dialog. One is shown at a time; a request while another is open is dropped, with its callbacks.
class ShowDialogSignal : public Signal<Ref<DialogData>> {};

}  // namespace korvadia
