#pragma once

#include <string>

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

// A feature that the server has closed for a time.
struct FeatureBlockedTimespan : Counted {
    static Ref<FeatureBlockedTimespan> parse(Json raw);

    double blockedFromMs = 0;
    double blockedUntilMs = 0;
    int townId = 0;  // 0: in every town
    std::string featureType;
};

class FeatureBlockedModel : public BaseUpdatableModel<FeatureBlockedTimespan> {
public:
    void initialize(Json initialData) override;
    bool isFeatureBlockedForTown(double currentTimeMs, std::string_view featureType, int townId) const;
};

}  // namespace korvadia
