/*
 * Checks that a half-written letter outlives whatever interrupts it: logging out, the end of the
 * game, a lost answer or a damaged store. The tests type a letter through the screen, interrupt
 * it, and then open a new letter to see whether the text is there again. Between those steps some
 * of them read or overwrite the stored "drafts" property directly, and one fills the Drafts model
 * without the screen.
 */
#include "foundation/device/EncryptedLocalStoreService.h"
#include "models/player/Drafts.h"
#include "server/Session.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

class UnsentLetter : public GameTest {
protected:
    void compose() { play("tap #message\n tap #ICON_NEW_MESSAGE\n until \"New message\"\n rest"); }
    void write() {
        compose();
        play("tap \"Enter the text here\"\n type \"The gate is open\"\n rest");
    }
    // Opens a new letter instead of looking at the one on the screen, so the text can only come
    // from what was kept. It leaves that letter open.
    bool isFound() {
        compose();
        return shows("The gate is open");
    }
};

TEST_F(UnsentLetter, WaitsForItsWriterAloneAndInItsWorld) {
    settings.world = "accounts";
    settings.height = 1400;  // high enough for all worlds
    const auto logIn = [&](const std::string& name, const std::string& password) {
        play("tap #playerName\n key control+a\n type " + Script::quoted(name));
        play("tap #password\n key control+a\n type " + Script::quoted(password) + "\n tap #submit");
    };
    const auto go = [&](const char* world) {
        play("until \"Select world\"\n wait 1\n tap \"" + std::string(world) + "\"\n wait 5\n rest");
    };
    play("until \"Log in\"\n tap \"Log in\"\n until \"Forgot password?\"\n rest");
    logIn("Leonidas", "molon labe");
    go("Sparta");
    // Leonidas writes in Sparta. The checks then change the world with the same player, and the
    // player with the same world, before both are right again.
    write();
    play("logout");
    go("Olympia");
    back();  // closes the news that have opened
    EXPECT_FALSE(isFound());
    play("logout\n wait 5\n back\n rest");
    logIn("Gorgo", "with it or on it");
    go("Sparta");
    EXPECT_FALSE(isFound());
    play("logout\n wait 5\n back\n rest");
    logIn("Leonidas", "molon labe");
    go("Sparta");
    EXPECT_TRUE(isFound());
}

TEST_F(UnsentLetter, IsKeptEachMinuteBesideWhatAnotherWindowHasStored) {
    enter("two-towns");
    write();
    // Nothing may be stored yet, and then an empty object is parsed, so the size is 0 instead of
    // the parsing failing.
    const auto stored = [] {
        return JsonValue::parse(EncryptedLocalStoreService::getProperty("drafts").value_or("{}"));
    };
    // One second more than the minute after which the letter is stored.
    pass(61);
    auto both = stored();
    EXPECT_EQ(both.view().size(), 1U);
    // Plays the other window, which adds its own entry. The next save must merge with it: a size
    // of 1 afterwards would mean that the game had written back just its own letter.
    EncryptedLocalStoreService::setProperty("drafts", both.set("another", JsonValue::object()).view().write());
    type(", come");
    pass(61);
    EXPECT_EQ(stored().view().size(), 2U);
    game().restart();  // the system has ended the game
    play("wait 10\n rest");
    std::string& url = get<Session>().worldUrl;  // the practice world has another port at each start
    // Cuts from the last colon to the end, so the port goes and whatever follows it.
    url.erase(url.rfind(':'));
    EXPECT_TRUE(isFound());
    EXPECT_TRUE(shows("The gate is open, come"));
}

TEST_F(UnsentLetter, TellsThatItMayHaveBeenSent) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    const auto isInDoubtAfter = [&](practice::Fault::Kind kind) {
        servers().add({.kind = kind, .call = "ApiMessages.create"});
        play("tap \"Send\"\n rest\n wait 1\n background");
        game().restart();
        play("foreground\n wait 10\n rest\n tap #message\n tap #ICON_NEW_MESSAGE");
        see("The gate is open");
        return shows("may have been sent");
    };
    write();
    play("tap \"Recipient\"\n type \"Hekt\"\n tap \"Hektor\"\n tap \"Subject\"\n type \"Now\"");
    // A refusal is an answer, so the letter surely wasn't sent. After the other two faults the
    // player is told of the doubt.
    EXPECT_FALSE(isInDoubtAfter(practice::Fault::Refuse));
    EXPECT_TRUE(isInDoubtAfter(practice::Fault::Cut));
    EXPECT_TRUE(isInDoubtAfter(practice::Fault::HardUpdate));
}

TEST_F(UnsentLetter, TellsThatItsFirstVersionHasArrivedToo) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    write();
    play("tap \"Recipient\"\n type \"Hekt\"\n tap \"Hektor\"\n tap \"Subject\"\n type \"Now\"");
    for (const char* call : {"ApiMessages.create", "ApiNotifications.mobileDummyFetch"})
        servers().add({.kind = practice::Fault::Cut, .call = call});
    play("tap \"Send\"\n until \"Retry\"\n tap \"Cancel\"\n rest\n until \"Retry\"\n tap \"Cancel\"\n rest");
    play("tap \"The gate is open\"\n type \", come\"\n tap \"Send\"");
    see("Your earlier version has already arrived.");
    seeNo("New message");
}

TEST_F(UnsentLetter, IsKeptWhateverADamagedStoreHolds) {
    enter("two-towns");
    for (const char* damaged : {"{\"a\": [\"b", "[1, 2]", R"({"a": 5, "b": {"c": []}, "d": [7, null]})"}) {
        // Goes to the background first, so that what the game stores at that moment can't replace
        // the damaged text.
        play("background");
        EncryptedLocalStoreService::setProperty("drafts", damaged);
        const auto restart = [&] {
            game().restart();
            play("foreground\n wait 10\n rest");
        };
        restart();
        write();
        play("background");
        restart();
        EXPECT_TRUE(isFound()) << damaged;
    }
}

TEST_F(UnsentLetter, MakesRoomForTheTwentiethAfterIt) {
    enter("two-towns");
    auto& drafts = get<Drafts>();
    // Topics 0 to 20 are 21 drafts, one more than are kept, so the oldest goes and topic 1 stays.
    for (int topic = 0; topic < 21; ++topic) drafts.keep(drafts.keyOf(std::to_string(topic)), {{"Text"}, {}});
    EXPECT_TRUE(drafts.find(drafts.keyOf("0")).texts.empty());
    EXPECT_FALSE(drafts.find(drafts.keyOf("1")).texts.empty());
}

}  // namespace
}  // namespace korvadia
