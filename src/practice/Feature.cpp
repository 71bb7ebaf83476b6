#include "practice/Feature.h"

#include <vector>

namespace korvadia::practice {

std::span<const Due> dues() {
    static const std::vector<Due> all = [] {
        std::vector<Due> collected;
        for (const Feature* feature : features())
            collected.insert(collected.end(), feature->dues.begin(), feature->dues.end());
        return collected;
    }();
    return all;
}

}  // namespace korvadia::practice
