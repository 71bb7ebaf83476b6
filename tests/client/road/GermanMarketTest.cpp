/*
 * Checks that a world set to German speaks German, and that the translations behind it are
 * complete and agree with each other. The first tests play the client and look for single German
 * texts on the screen. The others need no client steps: they collect English texts from the rule
 * tables, the source files and the features, and look up their German.
 */
#include <filesystem>
#include <fstream>
#include <regex>

#include "practice/Feature.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Gods.h"
#include "practice/rules/Heroes.h"
#include "practice/rules/Researches.h"
#include "practice/rules/Units.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

class GermanMarket : public GameTest {};

TEST_F(GermanMarket, TheWorldSpeaksGermanButKeepsAPlayersNames) {
    settings.language = "de";
    enter(R"({"towns": [{"name": "Warehouse"}]})");
    see("Warehouse");
    play("open SenateTechTreeScreen\n until \"Steinbruch\"\n fault refuse ApiBuildingOrder.buildUp\n tap \"Lager\"");
    tap("#GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON");
    see("Die Götter sind dagegen.");
}

TEST_F(GermanMarket, NotificationsAreGerman) {
    settings.language = "de";
    enter("war");
    play("tap #activities\n tap #Movement.cancel\n rest");
    see("Rückkehr");
    // The German word alone would not show that an English one is not still beside it.
    for (const char* english : {"Return", "Attack"}) EXPECT_FALSE(shows(english));
}

TEST_F(GermanMarket, SettlersWriteGerman) {
    settings.language = "de";
    enter("empire");
    open("AllianceForumThreadScreen");
    see("Die Flotte läuft aus");
    open("MessageScreen");
    see("Die Schatzkammer");
    open("MessageScreen.invited");
    see("Hektor ist eingeladen");
}

TEST_F(GermanMarket, EveryRuleHasItsGerman) {
    using namespace practice;
    std::vector<std::string_view> english;
    for (const auto& rule : buildingRules()) english.insert(english.end(), {rule.name, rule.description});
    for (const auto& rule : researchRules()) english.insert(english.end(), {rule.name, rule.description});
    for (const auto& rule : powerRules()) english.insert(english.end(), {rule.name, rule.description, rule.effect});
    for (const auto& rule : heroRules()) english.insert(english.end(), {rule.skill, rule.description});
    for (const auto& rule : godRules()) english.push_back(rule.description);
    for (const auto& rule : unitRules()) english.push_back(rule.name);
    // What has a translation is taken out, so a failure prints exactly the texts that lack one.
    std::erase_if(english, [](std::string_view text) { return inGerman(text); });
    EXPECT_THAT(english, testing::IsEmpty());
}

TEST_F(GermanMarket, EveryRefusalHasItsGerman) {
    // Takes the literal text after the opening quote. A text with a brace does not match, so those
    // with places to fill in are passed over.
    const std::regex refusal(R"re(Refusal\("([^"{]+)")re");
    std::set<std::string> english;
    for (const auto& file : std::filesystem::recursive_directory_iterator(KORVADIA_SOURCE "/src/practice")) {
        if (file.path().extension() != ".cpp") continue;
        std::ifstream stream(file.path());
        const std::string source(std::istreambuf_iterator<char>(stream), {});
        for (std::sregex_iterator found(source.begin(), source.end(), refusal), end; found != end; ++found)
            if (!practice::inGerman((*found)[1].str())) english.insert((*found)[1]);
    }
    EXPECT_THAT(english, testing::IsEmpty());
}

TEST_F(GermanMarket, ATextHasOneGerman) {
    // For a text already known, emplace keeps the first German and returns it. The same
    // translation in two features therefore passes, and a different one fails.
    std::map<std::string, std::string> known;
    for (const practice::Feature* feature : practice::features())
        for (const auto& [english, german] : feature->german)
            EXPECT_EQ(known.emplace(english, german).first->second, german) << english;
}

}  // namespace
}  // namespace korvadia
