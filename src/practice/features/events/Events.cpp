#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature eventFeature{.fixedData = R"({"event_data": {}})"};

}  // namespace korvadia::practice
