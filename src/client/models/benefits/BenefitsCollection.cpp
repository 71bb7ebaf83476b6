/*
 * Picks the augmentations out of the announced benefits, either to tell whether there are any or
 * to collect those that run at the current server time.
 */
#include "models/benefits/BenefitsCollection.h"

#include "server/time/HeartbeatModel.h"

namespace korvadia {

bool BenefitsCollection::hasAugmentationBenefits() const {
    for (const Benefit& benefit : records())
        if (benefit.isAugmentation()) return true;
    return false;
}

std::vector<Ref<Benefit>> BenefitsCollection::getAllActiveAugmentationBenefits() const {
    // Read once, so that all benefits are judged by the same moment.
    const int now = _heartbeat->get_currentServertimeInSec();
    std::vector<Ref<Benefit>> active;
    for (Benefit& benefit : records())
        if (benefit.isAugmentation() && benefit.isActive(now)) active.push_back(&benefit);
    return active;
}

}  // namespace korvadia
