/*
 * Makes the signals that overlays use to reach each other, and the control layer, known to the
 * wiring, so that mediators can have them injected.
 */
#include "foundation/Wiring.h"
#include "ui/frames/WindowGroup.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

void wireOverlays(Wiring& wiring) {
    wiring.signal<ActivateUisSignal>();
    wiring.signal<DeactivateUisSignal>();
    wiring.signal<OverlayFrameScreenTitleUpdatedSignal>();
    wiring.signal<OverlayFrameSignalMap>();
    wiring.utility<ControlLayer>();
}

}  // namespace korvadia
