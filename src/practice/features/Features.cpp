/*
 * Joins the separate features into one list and gathers their timed events for World::advance().
 */
#include "practice/features/Features.h"

#include <vector>

namespace korvadia::practice {

std::span<const Feature* const> features() {
    static constexpr const Feature* all[] = {&accountFeature, &worldFeature,    &townFeature,     &constructionFeature,
                                             &unitFeature,    &researchFeature, &godFeature,      &goldFeature,
                                             &mapFeature,     &questFeature,    &activityFeature, &errorFeature,
                                             &unplayedFeature};
    return all;
}

std::span<const Due> dues() {
    // Built once and then kept, as World remembers failed events by the address of their Due. The
    // order of the features decides which of two simultaneous events runs first.
    static const std::vector<Due> all = [] {
        std::vector<Due> collected;
        for (const Feature* feature : features())
            collected.insert(collected.end(), feature->dues.begin(), feature->dues.end());
        return collected;
    }();
    return all;
}

}  // namespace korvadia::practice
