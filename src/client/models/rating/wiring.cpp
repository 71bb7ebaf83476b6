/*
 * Runs RateAppCommand whenever DailyLoginGiftCompleteSignal is dispatched.
 */
#include "foundation/Wiring.h"
#include "models/rating/RateAppCommand.h"

namespace korvadia {

void wireRating(Wiring& wiring) { wiring.command<DailyLoginGiftCompleteSignal, RateAppCommand>(); }

}  // namespace korvadia
