#pragma once

#include <vector>

#include "models/benefits/Benefit.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

class HeartbeatModel;

// The benefits that the world had announced when the player entered it.
class BenefitsCollection : public BaseUpdatableCollection<Benefit> {
public:
    void update(Json) override {}

    bool hasAugmentationBenefits() const;                                // true even if none of them runs now
    std::vector<Ref<Benefit>> getAllActiveAugmentationBenefits() const;  // sorted by id

protected:
    std::string_view getInitialKey() const override { return "events"; }

private:
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
