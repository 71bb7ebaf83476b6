#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature campaignFeature{.fixedData = R"({"crm_campaigns": []})"};

}  // namespace korvadia::practice
