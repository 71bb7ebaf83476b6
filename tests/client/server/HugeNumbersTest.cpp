#include "support/GameTest.h"

namespace korvadia {

// The sanitizers end the test at any calculation whose result doesn't fit into an int.
class HugeNumbers : public GameTest {
protected:
    // Plays in a world where all numbers from the servers are huge.
    void playAmidThem(const std::vector<std::string>& ways) {
        for (unsigned seed = 1; seed <= 3; ++seed) {
            play("logout");
            servers().add({.kind = practice::Fault::Huge, .times = 200, .seed = seed});
            enter();
            for (const std::string& way : ways) {
                play(way);
                pass(2);
            }
            servers().clearFaults();
        }
    }
};

TEST_F(HugeNumbers, HarmNoPage) {
    enter("empire",
          R"({"records": {"island_quests": [{"quest": "TearOffThePast", "good": "running", "evil": "aborted"}]}})");
    playAmidThem({"open BuildingFarmScreen", "open IslandQuestActionScreen.spend_resources"});
}

TEST_F(HugeNumbers, HarmNoEndOfAWorld) {
    enter("domination");
    playAmidThem({"open DominationTabScreen\n tap #DominationRankingScreen"});
}

}  // namespace korvadia
