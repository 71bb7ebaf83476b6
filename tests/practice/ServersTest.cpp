/*
 * Runs a guest through one building order on servers whose clock stands still until the test moves
 * it. Requests go through the caller, and what changed comes back as notifications in the answer.
 * These are boiled down to a list of subjects, so a test can compare what was told and in which
 * order.
 */
#include "practice/Servers.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "practice/Caller.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The order of the fields matters: the clock reads time, and the player needs the servers, so each
// is built after what it uses and destroyed before it.
struct Practice : testing::Test {
    // The lambda holds a reference and reads the time at each call, so a later pass reaches the
    // servers by itself.
    static Options options(Practice& test) {
        return {.towns = 20, .clock = [&test] { return test.time.load(); }};
    }
    Record result(const Record& answer) const { return answer.at("result").as_object(); }

    // The subjects of an answer's notifications, a deletion with a minus before it.
    static std::vector<std::string> subjects(const Record& answer) {
        std::vector<std::string> all;
        for (const json::value& notice : answer.at("notifications").as_array()) {
            const Record& record = notice.as_object();
            const bool isDeletion = text(record, "param_str").find("DeletedModel") != std::string::npos;
            all.push_back((isDeletion ? "-" : "") + text(record, "subject", text(record, "type")));
        }
        return all;
    }
    // The clock counts milliseconds. The product is an int, so a single step must stay below 25
    // days.
    void pass(int seconds) { time += 1000 * seconds; }

    std::atomic<std::int64_t> time = 1700000000000;
    Servers servers{options(*this)};
    Caller player{servers};
};

TEST_F(Practice, BuildsWhatWasOrderedAndTellsOfIt) {
    player.enterAsGuest();
    player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});

    const Record ordered =
        player.ask("ApiBuildingOrder.buildUp", {{"building_id", "lumber"}, {"build_for_gold", false}});
    EXPECT_THAT(subjects(ordered), ElementsAre("BuildingOrder", "Town"));
    // The order's own answer has already delivered its news, so nothing is told twice.
    EXPECT_THAT(subjects(player.ask("ApiNotifications.mobileDummyFetch")), IsEmpty());

    pass(3600);
    // ElementsAre also checks the order: the new state comes first, then the removal of the
    // finished order, then the message.
    EXPECT_THAT(subjects(player.ask("ApiNotifications.mobileDummyFetch")),
                ElementsAre("Buildings", "Town", "-BuildingOrder", "building_finished"));
    EXPECT_THAT(servers.complaints(), IsEmpty());
}

}  // namespace
}  // namespace korvadia::practice
