/*
 * Makes SoundSignal known to the wiring, with no command bound.
 */
#include "core/Wiring.h"

#include "sound/SoundSignal.h"

namespace korvadia {

void wireSound(Wiring& wiring) { wiring.signal<SoundSignal>(); }

}  // namespace korvadia
