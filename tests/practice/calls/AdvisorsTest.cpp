/*
 * Sends two premium requests for the captain, first his extension and then its automatic
 * repetition.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfAdvisors) {
    ask("ApiPremium.extendFeature", {{"feature_type", "captain"}, {"disable_auto_extension", false}});
    ask("ApiPremium.setAutoExtension", {{"feature_type", "captain"}});
}

}  // namespace
}  // namespace korvadia::practice
