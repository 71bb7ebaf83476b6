#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfReports) { ask("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}}); }

}  // namespace
}  // namespace korvadia::practice
