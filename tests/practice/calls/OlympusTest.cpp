#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfOlympus) { ask("ApiOlympus.read"); }

}  // namespace
}  // namespace korvadia::practice
