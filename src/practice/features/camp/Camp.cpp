#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature campFeature{.fixedData = R"({"attack_spot_max_level": 9})"};

}  // namespace korvadia::practice
