#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature dominationFeature{.fixedData = R"json({
"AllianceStatusDomination": [],
"last_stand_duration_days": 7,
"last_stand_planning_days": 3
})json"};

}  // namespace korvadia::practice
