/*
 * Makes the two guidance signals and the registry of guidable views known to the given wiring.
 */
#include "foundation/Wiring.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

void wireGuidance(Wiring& wiring) {
    wiring.signal<TutorialGuidanceFinishedSignal>();
    wiring.signal<ViewstateChangedSignal>();
    wiring.utility<TutorialUiRegistry>();
}

}  // namespace korvadia
