#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>

#include "practice/Written.h"
#include "practice/servers/Caller.h"
#include "practice/servers/Servers.h"

namespace korvadia::practice {

// A player without a client, and servers whose time only passes when the test says so.
class Practice : public testing::Test {
protected:
    static constexpr Manner quietly{.quiet = true};

    void pass(int seconds) { time += std::int64_t(1000) * seconds; }

    void enter() {
        player.enterAsGuest();
        player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    }
    // The result of a call; an empty record if the call was refused.
    Record given(const std::string& call, const Record& params = {}, const Manner& manner = {}) {
        return result(player.ask(call, params, manner));
    }
    static Record result(const Record& answer) {
        const json::value* result = answer.if_contains("result");
        return result && result->is_object() ? result->get_object() : Record();
    }
    static json::array notices(const Record& answer) {
        const json::value* notices = answer.if_contains("notifications");
        return notices ? notices->as_array() : json::array();
    }
    // The subjects of an answer's notifications. A deletion has a minus before it.
    static std::vector<std::string> told(const Record& answer) {
        std::vector<std::string> all;
        for (const json::value& notice : notices(answer)) {
            if (!notice.is_object()) continue;
            const Record& record = notice.get_object();
            const bool isDeletion = text(record, "param_str").find("DeletedModel") != std::string::npos;
            all.push_back((isDeletion ? "-" : "") + text(record, "subject", text(record, "type")));
        }
        return all;
    }
    // The last record of this subject in an answer.
    static Record record(const Record& answer, const std::string& subject) {
        Record last;
        for (const json::value& notice : notices(answer))
            if (text(notice.as_object(), "subject") == subject)
                if (const json::value payload = json::parse(text(notice.as_object(), "param_str"));
                    const json::value* found = payload.as_object().if_contains(subject))
                    last = found->as_object();
        return last;
    }
    // The turns of the end game that an answer reports (practice/features/activities/Notices.h).
    std::vector<std::string> turns(const Record& answer) {
        std::vector<std::string> all;
        for (const json::value& notice : notices(answer)) {
            const std::string type = notice.is_object() ? text(notice.get_object(), "type") : "";
            if (type != "mass_notification" && type != "domination_era_started") continue;
            lastTurn = recordFrom(text(notice.get_object(), "param_str"));
            all.push_back(text(lastTurn, "notification_type"));
        }
        return all;
    }
    // Loads a world's file with changed settings and tables.
    void load(const std::string& file, const Record& changes = {}) {
        Record state = stateIn(KORVADIA_SOURCE "/src/practice/worlds/" + file);
        for (const auto& [key, value] : changes) part(part(state, "worlds"), "de1")[key] = value;
        servers.load(json::serialize(state));
    }
    Record news() { return player.ask("ApiNotifications.mobileDummyFetch"); }

    std::atomic<std::int64_t> time = 1700000000000;
    Servers servers{{.state = KORVADIA_SOURCE "/src/practice/worlds/two-towns.json", .towns = 20, .clock = [this] {
                         return time.load();
                     }}};
    Caller player{servers};
    Record lastTurn;
};

}  // namespace korvadia::practice
