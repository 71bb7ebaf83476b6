#include "support/GameTest.h"
#include "ui/frames/Procession.h"

namespace korvadia {
namespace {

struct ProcessionTest : GameTest {};

TEST_F(ProcessionTest, IsClearWhereNothingReachesDownToIt) {
    settings.width = 1080, settings.height = 2340, settings.dpi = 440;
    enter("empire");
    const struct {
        const char* screen;
        bool isClear;
    } screens[] = {{"AlliancePactListScreen", true},  // one pact
                   {"AllianceMemberListScreen", false},
                   {"BuildingOrderQueueOverlayScreen", true},  // on parchment: a sentence
                   {"BuildingInfoScreen", false}};
    for (const auto& [screen, isClear] : screens) {
        SCOPED_TRACE(screen);
        open(screen);
        rest();
        EXPECT_EQ(find<Procession>()->get_isClear(), isClear);
        back();
    }
}

}  // namespace
}  // namespace korvadia
