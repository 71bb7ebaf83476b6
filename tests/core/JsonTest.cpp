#include <gmock/gmock.h>

#include <cmath>
#include <set>

#include "core/JsonValue.h"

namespace korvadia {
namespace {

TEST(Json, ReadsFieldsWhateverTypeTheyCameIn) {
    constexpr double nan = NAN;
    const struct {
        const char* field;
        int integer;
        double number;
        bool flag;
        const char* text;
    } cases[] = {
        {"12", 12, 12, true, "12"},
        {"-2.7", -2, -2.7, true, "-2.7"},
        {"2147483648", -2147483648, 2147483648.0, true, "2147483648"},
        {"50.0", 50, 50, true, "50"},
        {"1e3", 1000, 1000, true, "1000"},
        {"\"17\"", 17, 17, true, "17"},
        {"\"0\"", 0, 0, true, "0"},
        {"\"\"", 0, nan, false, ""},
        {"\"Sparta\"", 0, nan, true, "Sparta"},
        {"true", 1, 1, true, "true"},
        {"false", 0, 0, false, "false"},
        {"0", 0, 0, false, "0"},
        {"null", 0, 0, false, "none"},
        {"[]", 0, nan, true, "none"},
    };
    for (const auto& [field, integer, number, flag, text] : cases) {
        const auto town = JsonValue::parse("{\"field\":" + std::string(field) + "}");
        const Json read = town["field"];
        EXPECT_EQ(read.integer(), integer) << field;
        EXPECT_THAT(read.number(), testing::NanSensitiveDoubleEq(number)) << field;
        EXPECT_EQ(read.flag(), flag) << field;
        EXPECT_EQ(read.text("none"), text) << field;
    }
    const Json missing = JsonValue::parse("{}")["town"]["name"];
    EXPECT_TRUE(missing.integer() == 0 && std::isnan(missing.number()) && missing.number(0) == 0 && !missing.flag());
    EXPECT_EQ(missing.text("none"), "none");
}

TEST(Json, TellsKindsApart) {
    const auto all = JsonValue::parse(R"([null, [], {}, 5, "5", 5.5, 2147483648])");
    std::string kinds;
    for (const Json item : all.view().items()) {
        const bool is[] = {item.isNull(), item.isArray(),  item.isObject(),
                           item.isText(), item.isNumber(), item.isInteger()};
        for (int i = 0; i < 6; ++i) kinds += is[i] ? "nao\"#i"[i] : ' ';
        kinds += '|';
    }
    EXPECT_EQ(kinds, "n     | a    |  o   |    #i|   \"  |    # |    # |");
    EXPECT_TRUE(all.view().has("0") && !all.view().has("7") && !all["7"]);
}

TEST(Json, ReadsAListFromAnArrayOrAnObject) {
    const auto listed = [](const char* text) {
        const auto list = JsonValue::parse(text);
        std::string all;
        for (const auto& [key, value] : list.view().members()) all += key + value.text();
        EXPECT_EQ(list.view().at(1).text(), list.view().items()[1].text());
        return all;
    };
    EXPECT_EQ(listed(R"(["a", "b"])"), "0a1b");
    EXPECT_EQ(listed(R"({"1": "b", "2": "c", "0": "a"})"), "0a1b2c");
    EXPECT_EQ(listed(R"({"30": "x", "4": "y", "hill": "z"})"), "30x4yhillz");
}

TEST(JsonValue, ChangesInPlaceAndKeepsTheOrder) {
    auto reward = JsonValue::parse(R"({"id":1,"configuration":{"cf_on":true},"tags":["a"]})");
    const auto before = reward.copy();
    auto same = reward;
    same.set("id", "x").set({"configuration", "level"}, 3).set({"tags", "0"}, 2.5).remove({"configuration", "cf_on"});
    same.set({"new", "deep"}, same).append(1);  // the value was no list, and becomes one
    EXPECT_EQ(reward.view().write(), "[1]");
    EXPECT_EQ(before.view().write(), R"({"id":1,"configuration":{"cf_on":true},"tags":["a"]})");

    auto order = before.copy();
    order.set("id", nullptr)
        .set({"configuration", "level"}, std::int64_t{1} << 40)
        .remove("id")
        .set("list", std::vector{1, 2});
    EXPECT_EQ(order.view().write(),
              R"({"configuration":{"cf_on":true,"level":1099511627776},"tags":["a"],"list":[1,2]})");
}

TEST(JsonValue, TellsMissingTextFromWrongText) {
    EXPECT_THROW(JsonValue::parse({}), JsonMissingError);
    for (const char* wrong : {"", "updating", "{\"a\":", "[1,]", "{} {}", "[\xFF]", "<html>"})
        EXPECT_THROW(JsonValue::parse(wrong), JsonSyntaxError) << wrong;
    EXPECT_THROW(JsonValue::parse(std::string(100000, '[')), JsonSyntaxError);
    EXPECT_TRUE(JsonValue::parse("null").view().isNull());
    EXPECT_EQ(JsonValue::parse("\uFEFF{\"a\":1}")["a"].integer(), 1) << "behind a byte order mark";
}

TEST(JsonValue, ReadsWhatIsNoCharacterAsTheReplacementCharacter) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(a\ud83db)", "a\uFFFDb"},           {R"(\ude00)", "\uFFFD"},
        {R"(\uDE00\ud83d)", "\uFFFD\uFFFD"},   {R"(\ud83d\ud83d\ude00\ud83d\n)", "\uFFFD😀\uFFFD\n"},
        {R"(\\ud83d\ud83d)", "\\ud83d\uFFFD"}, {"α\xFFω\xCE", "α\uFFFDω\uFFFD"},
    };
    for (const auto& [sent, read] : cases) {
        const auto town = JsonValue::parse(R"({"name":")" + std::string(sent) + R"(","id":7})");
        EXPECT_EQ(town["name"].text(), read);
        EXPECT_EQ(town["id"].integer(), 7);
    }
}

TEST(Json, WritesWhatItRead) {
    for (const char* text : {R"({"a":[null,true,-5,0.3,1.0671687777013301,1e+100],"b":"\"\\\n\u0001/α𐍈"})", "{}", "[]",
                             "1.0671687777013301", "2.222222222e+63"})
        EXPECT_EQ(JsonValue::parse(text).view().write(), text);
}

TEST(Json, HasAFingerprintForAllThatItSays) {
    const auto of = [](const std::string& text) { return JsonValue::parse(text).view().fingerprint(); };
    std::set<std::uint64_t> all;
    std::size_t count = 0;
    for (const char* text :
         {"null", "false", "true", "0", "1", "1.5", "\"1\"", "\"\"", "[]", "{}", "[[1], [2]]", "[[1, 2]]", "[1, 2]",
          "[2, 1]", R"({"1": 2})", R"({"2": 1})", R"({"a": null})", "[null]", "[null, null]"})
        all.insert(of(text)), ++count;
    for (int wood = 0; wood < 100; ++wood)
        for (int stone = 0; stone < 100; ++stone, ++count)
            all.insert(of("{\"wood\": " + std::to_string(wood) + ", \"stone\": " + std::to_string(stone) + "}"));
    EXPECT_EQ(all.size(), count);
    EXPECT_EQ(of(R"({"wood": 1, "towns": [2.5, "Sparta"]})"), of(R"({"wood":1,"towns":[2.5,"Sparta"]})"));
}

TEST(Json, WritesForLogsWithoutSecretsAndNoLongerThanNeeded) {
    const auto call = JsonValue::parse(R"({"gsid":"s3","params":[{"password":"x","passwordHash":"y","name":"ααα"}],
        "url":"https://de.example/map?session=s4","text":"See <a href='https://a.b/c?key=1'>this?</a>"})");
    EXPECT_EQ(
        call.view().writeForLog(1000),
        R"({"params":[{"name":"ααα"}],"url":"https://de.example/map","text":"See <a href='https://a.b/c'>this?</a>"})");
    const auto ban = JsonValue::parse(R"({"h":"s5","hero":1,"sentry_mobile_dsn":"https://open:s6@a.b/1",
        "support_url":"https://a.b/s7","data_privacy_management_url":"https://a.b/s8"})");
    EXPECT_EQ(ban.view().writeForLog(1000), R"({"hero":1})");
    const auto list = JsonValue(std::vector<std::string>(100000, "ωωω"));
    EXPECT_THAT(list.view().writeForLog(200).size(), testing::AllOf(testing::Ge(400), testing::Le(610)));
}

}  // namespace
}  // namespace korvadia
