#include "support/GameTest.h"

namespace korvadia {

// The sanitizers end a test at any sum that an int can't hold.
class HugeNumbers : public GameTest {
protected:
    void sendWhile(const std::vector<std::string>& ways) {
        for (unsigned seed = 1; seed <= 4; ++seed)
            for (const std::string& way : ways) {
                servers().add({.kind = practice::Fault::Huge, .times = 50, .seed = seed});
                play(way);
                pass(2);
                servers().clearFaults();
            }
    }
};

TEST_F(HugeNumbers, HarmNoPage) {
    enter("empire");
    sendWhile({"open BuildingFarmScreen", "open IslandQuestScreen.exchange"});
}

TEST_F(HugeNumbers, HarmNoEndOfAWorld) {
    enter("domination");
    sendWhile({"open DominationTabScreen\n tap #DominationRankingScreen"});
}

}  // namespace korvadia
