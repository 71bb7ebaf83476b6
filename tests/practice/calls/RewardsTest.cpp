#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfDailyGifts) {
    ask("ApiDailyLoginGift.read");
    change([](World& world, Record&) { world.settings()["is_mystery_box_active"] = true; });
    ask("ApiDailyLoginBonus.forceUpdate");
}

}  // namespace
}  // namespace korvadia::practice
