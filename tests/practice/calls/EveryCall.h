/*
 * Gives the call tests a fixture that registers a guest, enters a world and sends calls by name.
 * askMaster and ask both lead to send, which finds the call in the features' lists, checks the
 * parameters against its shape, notes it as made and hands it to the client. The notes outlive the
 * single test, so that the end of the suite can compare them with the lists.
 */
#pragma once

#include <functional>
#include <set>

#include "practice/Client.h"
#include "practice/servers/Shape.h"

namespace korvadia::practice {

// Makes each call of a feature with the client's own code. The servers complain if a call or its answer doesn't have
// the agreed shape. The test begins in a world. After all tests of this name, each call that none of them has made is a
// failure.
class EveryCall : public Practice {
protected:
    // The order matters: askMaster sends masterSession, so it must be stored before enterWorld
    // uses it.
    void SetUp() override {
        const Json account = askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest");
        me = account["player_id"].integer();
        masterSession = account["master_session_id"].text();
        enterWorld();
    }
    void TearDown() override { EXPECT_THAT(servers.complaints(), testing::IsEmpty()); }

    static void TearDownTestSuite() {
        const testing::TestSuite& suite = *testing::UnitTest::GetInstance()->current_test_suite();
        // With a filter or a disabled test, fewer tests run than the suite has, and calls would be
        // missing for that reason alone.
        if (suite.test_to_run_count() < suite.total_test_count()) return;
        std::set<std::string> unasked;
        for (const Feature* feature : features()) {
            // The digit is the last letter of the host, as send notes it: "0" for de0, "1" for
            // de1. A name that both servers know therefore counts as two calls.
            for (const Call<MasterVisit>& call : feature->masterCalls) unasked.insert(std::string("0") + call.name);
            for (const Call<Visit>& call : feature->calls) unasked.insert(std::string("1") + call.name);
        }
        for (const std::string& call : asked) unasked.erase(call);
        EXPECT_THAT(unasked, testing::IsEmpty());
    }

    void enterWorld() {
        session = askMaster("ApiMasterGameBridge.loginToGameWorld",
                            {{"world_id", "de1"}, {"terminate_vacation_confirmed", false}})["session_id"]
                      .text();
        client.town = town =
            ask("ApiGameLogin.finalizeGameLogin", {{"cid", "1"}, {"restart", false}})["initial_town_id"].integer();
        ask("ApiGameLogin.getInitialGameData");
    }

    Json askMaster(const std::string& name, const Record& params = {}) {
        return send(&Feature::masterCalls, "de0", masterSession, name, params);
    }
    Json ask(const std::string& name, const Record& params = {}) {
        return send(&Feature::calls, "de1", session, name, params);
    }

    // Prepares the world for the story.
    void change(const std::function<void(World& world, Record& player)>& work) {
        servers.visit("de1", [&](World& world) { work(world, *world.find("players", me)); });
    }
    // Gives the id of the first row in the table's own order. The table must have at least one
    // row.
    json::value firstOf(const char* table) {
        json::value id;
        servers.visit("de1", [&](World& world) { id = world.table(table).begin()->first; });
        return id;
    }

    static constexpr Id neighbour = 2003;  // a settler's town
    Id me = 0, town = 0;

private:
    template <class V>
    Json send(std::span<const Call<V>> Feature::* calls, const std::string& host, const std::string& session,
              const std::string& name, const Record& params) {
        // Stays like this if no call has the name. Otherwise it holds the complaints of the last
        // call that didn't fit.
        std::vector<std::string> refused{"no feature answers it"};
        for (const Feature* feature : features())
            for (const Call<V>& call : feature->*calls) {
                if (name != call.name) continue;
                // Several calls may share a name and differ in shape, so a mismatch moves on to
                // the next one.
                if (refused = Shape(call.takes).complaints(params); !refused.empty()) continue;
                asked.insert(host.back() + name);
                answer = client.send(call, host, session, JsonValue::parse(json::serialize(params)));
                return answer;
            }
        ADD_FAILURE() << name << ": " << testing::PrintToString(refused);
        return {};
    }

    // Static, because GoogleTest builds a new fixture object for each test.
    static inline std::set<std::string> asked;

protected:
    Client client{servers};
    JsonValue answer;
    std::string masterSession, session;
};

}  // namespace korvadia::practice
