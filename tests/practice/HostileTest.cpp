/*
 * Throws absurd input at every call that the features declare, in several worlds, and checks that
 * the servers refuse it without breaking. The fixture first collects the numbers and texts of the
 * saved world by key. Shape then fills each call's declared form with values from any(), which
 * mixes those with extreme numbers. A second, smaller test loads a world with dangling ids and
 * expects one complaint for each.
 */
#include <random>

#include "practice/Practice.h"
#include "practice/rules/Units.h"
#include "practice/servers/Shape.h"

namespace korvadia::practice {
namespace {

using testing::HasSubstr;
using testing::Not;

// Makes every call in its agreed form, but with absurd numbers, and with random ids and names from the world.
class Hostile : public Practice, public testing::WithParamInterface<const char*> {
protected:
    // Gathers after entering, so the player's own records are among the known values.
    Hostile() {
        load(GetParam());
        enter();
        gather("", json::parse(servers.save()));
    }

    // Collects all numbers and texts of the world by their keys.
    void gather(std::string_view name, const json::value& value) {
        if (value.is_int64()) _numbers[std::string(name)].push_back(value);
        if (value.is_string()) _texts[std::string(name)].push_back(value);
        // Items of an array have no key of their own and are filed under the array's.
        if (const json::array* items = value.if_array())
            for (const json::value& item : *items) gather(name, item);
        if (const Record* record = value.if_object())
            for (const auto& [key, part] : *record) gather(key, part);
    }

    const json::value& anyOf(const json::array& all) { return all[_random() % all.size()]; }
    const json::value& anyOf(const std::map<std::string, json::array, std::less<>>& known, std::string_view name) {
        const auto own = known.find(name);
        // Half the time a known name gets its own values, which makes ids likely to fit. Otherwise
        // the values come from a random key.
        return anyOf(own != known.end() && _random() % 2 ? own->second
                                                         : std::next(known.begin(), _random() % known.size())->second);
    }
    json::value any(std::string_view name, std::string_view type, std::string_view choice) {
        static const json::array extremes{INT64_MIN, INT32_MIN, -1, 0, 1, 7, INT32_MAX, INT64_MAX, UINT64_MAX};
        // A fixed choice is always kept: text as it stands, other types parsed as JSON.
        if (!choice.empty()) return type == "text" ? json::value(choice) : json::parse(choice);
        if (type == "bool") return _random() % 2 == 0;
        if (type == "key") return unitRules()[_random() % unitRules().size()].id;
        if (type == "object") return Record{{"sword", anyOf(extremes)}};
        if (type == "int" || type == "number") return _random() % 2 ? anyOf(_numbers, name) : anyOf(extremes);
        // A quarter of the texts are numbers written as text.
        return _random() % 4 ? anyOf(_texts, name) : json::value(json::serialize(anyOf(_numbers, name)));
    }

private:
    // with --gtest_shuffle each run has another seed
    std::minstd_rand _random{unsigned(testing::UnitTest::GetInstance()->random_seed())};
    std::map<std::string, json::array, std::less<>> _numbers, _texts;
};

TEST_P(Hostile, CallsAreAtWorstRefused) {
    // The 5000 seconds between the rounds let things started in the first fall due before the
    // second.
    for (int round = 0; round < 2; ++round, pass(5000))
        for (const Feature* feature : features())
            for (const Call<Visit>& call : feature->calls) {
                const auto make = [&](auto name, auto type, auto choice) { return any(name, type, choice); };
                const json::value params = Shape(call.takes).filled(make);
                const Record answer =
                    player.ask(call.name, params.is_object() ? params.get_object() : Record(), call.manner);
                // Other complaints are allowed here. They are cleared after each call, so a
                // failure names the parameters that caused it.
                EXPECT_THAT(servers.complaints(), testing::Each(Not(HasSubstr("broke")))) << json::serialize(params);
                servers.clearComplaints();
                if (text(answer, "status") == "invalid_session") enter();  // one of the calls has ended the session
            }
}

using AWorldsFile = Practice;

TEST_F(AWorldsFile, WithAWrongIdSpoilsNothingElse) {
    load("two-towns.json", {{"alliance_invitations", {{"9", {{"player_id", 77777}, {"answer_at", 1}}}}},
                            {"spawn_runs", {{"8", {{"player_id", 77777}, {"end_at", 1}}}}}});
    enter();
    // Three looks, yet exactly two complaints below: each bad record is reported once and not
    // again.
    for (int look = 0; look < 3; ++look) EXPECT_EQ(text(news(), "status"), "ok");
    EXPECT_THAT(servers.complaints(),
                testing::UnorderedElementsAre(HasSubstr("no 77777 in players"), HasSubstr("8 in spawn_runs")));
}

INSTANTIATE_TEST_SUITE_P(Worlds, Hostile, testing::Values("empire", "war", "classic.json"));

}  // namespace
}  // namespace korvadia::practice
