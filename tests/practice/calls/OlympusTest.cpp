#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfOlympus) {
    ask("ApiOlympus.read");
    ask("ApiOlympusRanking.read");
    ask("ApiTempleInfo.read", {{"target_id", firstOf("temples")}});
}

}  // namespace
}  // namespace korvadia::practice
