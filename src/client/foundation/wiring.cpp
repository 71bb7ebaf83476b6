/*
 * Has DailyLoginGiftCompleteSignal run RateAppCommand through the wiring.
 */
#include "core/Wiring.h"
#include "foundation/RateAppCommand.h"

namespace korvadia {

void wireFoundation(Wiring& wiring) { wiring.command<DailyLoginGiftCompleteSignal, RateAppCommand>(); }

}  // namespace korvadia
