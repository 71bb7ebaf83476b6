/*
 * Reads the times during which features are closed, and tells whether one is closed in a town at a
 * given moment.
 */
#include "server/FeatureBlockedModel.h"

#include <limits>

namespace korvadia {

Ref<FeatureBlockedTimespan> FeatureBlockedTimespan::parse(Json raw) {
    auto block = make<FeatureBlockedTimespan>();
    // The server sends seconds; the model compares milliseconds.
    block->blockedFromMs = raw["blocked_from"].number(0) * 1000;
    block->blockedUntilMs = raw["blocked_until"].number(0) * 1000;
    // An end of 0, or none, means that the block doesn't end; infinity lets the comparison below
    // work without a special case.
    if (block->blockedUntilMs == 0) block->blockedUntilMs = std::numeric_limits<double>::infinity();
    block->townId = raw["town_id"].integer();
    block->featureType = raw["feature_type"].text();
    return block;
}

void FeatureBlockedModel::initialize(Json initialData) {
    // Without this key the records stay as they are.
    if (initialData.has("feature_blocks")) BaseUpdatableModel::initialize(initialData["feature_blocks"]);
}

bool FeatureBlockedModel::isFeatureBlockedForTown(double currentTimeMs, std::string_view featureType,
                                                  int townId) const {
    // One matching block is enough. Both limits are exclusive: a block from second 100 doesn't yet
    // apply at 100000 ms.
    for (const auto& block : records())
        if (block.featureType == featureType && (block.townId == townId || block.townId == 0) &&
            block.blockedFromMs < currentTimeMs && currentTimeMs < block.blockedUntilMs)
            return true;
    return false;
}

}  // namespace korvadia
