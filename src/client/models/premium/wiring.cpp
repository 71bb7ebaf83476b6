#include "foundation/Wiring.h"

#include "models/premium/PremiumRequestSignals.h"

namespace korvadia {

void wirePremium(Wiring& wiring) {
    wiring.signal<PremiumFeatureUpdateSignal>();
    wiring.signal<PremiumRequestCancelledSignal>();
    wiring.signal<PremiumRequestFailedSignal>();
}

}  // namespace korvadia
