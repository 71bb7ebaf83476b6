#include "core/Wiring.h"

#include "main/ActivateMainMenuSignal.h"

namespace korvadia {

void wireMain(Wiring& wiring) { wiring.signal<ActivateMainMenuSignal>(); }

}  // namespace korvadia
