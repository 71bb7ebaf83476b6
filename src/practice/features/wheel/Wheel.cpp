#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature wheelFeature{.fixedData = R"({"constants": {"advent": {"shard_position": [1, 4]}}})"};

}  // namespace korvadia::practice
