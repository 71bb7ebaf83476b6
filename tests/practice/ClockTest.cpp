/*
 * Checks that lowering gmtOffset, a global which the fixture sets to 3600 afterwards, neither
 * swallows a day's gift and vacation day nor grants a second gift.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

class Clocks : public Practice {
protected:
    Clocks() { enter(); }
    ~Clocks() override { gmtOffset = 3600; }
};

TEST_F(Clocks, SkipNoGiftAndBringNoVacationWhenTheyAreTurnedBack) {
    const auto unused = [&] { return whole(given("ApiPlayer.getVacation"), "unused_vacation_days"); };
    const auto level = [&] { return whole(given("ApiDailyLoginGift.read"), "level"); };
    const std::int64_t days = unused(), first = level();
    given("ApiPlayer.buyVacationDays", {{"days", 1}});
    pass(day);
    gmtOffset = 0;
    EXPECT_EQ(unused(), days + 1);
    EXPECT_EQ(level(), first + 1);
    pass(int(nextMidnight(time / 1000) - time / 1000));
    EXPECT_EQ(level(), first + 2);
    // At midnight for offset 0 it is 23:00 for -3600, so the same midnight lies ahead again.
    gmtOffset = -3600;
    EXPECT_EQ(level(), first + 2);
}

}  // namespace
}  // namespace korvadia::practice
