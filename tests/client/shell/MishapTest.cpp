/*
 * Breaks the game's surroundings in many ways, with maintenance, damaged or missing files, a full
 * storage and trips to the background, and checks that the player gets at most one clear notice
 * and can go on. Tests that tamper with files first call install, which gives the game a folder of
 * its own, and only then let the game start. Faults of the server are queued before the signal or
 * step that runs into them.
 */
#include <filesystem>
#include <fstream>

#include "controls/LayoutGroup.h"
#include "controls/LinearLayout.h"
#include "controls/TextInput.h"
#include "messages/ErrorSignals.h"
#include "models/rating/RateAppCommand.h"
#include "server/errors/Errors.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatSignal.h"
#include "support/GameTest.h"
#include "support/PlayerFiles.h"

namespace korvadia {
namespace {

namespace fs = std::filesystem;
using practice::Fault;

// Whatever goes wrong, the player must be able to go on.
class Mishap : public GameTest {
protected:
    ~Mishap() override { fs::remove_all(installation); }

    // Copies the game's files into a folder where the test can add others.
    void install() {
        // Most folders are linked as a whole. The one for HDPI pictures is a real folder with a
        // link for each file, so that files can be added or replaced in it without changing the
        // built assets.
        const fs::path built = fs::absolute(settings.assets);
        for (const char* folder : {"image/HDPI", "resource_files"}) fs::create_directories(installation / folder);
        for (const char* whole : {"fonts", "logo", "image/map"})
            fs::create_symlink(built / whole, installation / whole);
        for (auto& file : fs::directory_iterator(built / "image/HDPI"))
            fs::create_symlink(file.path(), installation / "image/HDPI" / file.path().filename());
        // Must come before the game loads its files, so the tests call install first.
        settings.assets = installation;
    }
    // Puts a plain file where the storage expects a folder. No file can be created below it, so
    // writing fails as on a full device.
    void fillStorage() {
        const fs::path storage = Files::current().path({File::Storage, ""});
        for (const char* folder : {".unfinished", "data", "storage"}) fs::remove_all(storage / folder);
        std::ofstream(storage / ".unfinished") << "nothing can be written past this";
    }
    // The client meets the maintenance through a fetch of news. The log is emptied once the notice
    // is up, so the tests see only the calls made under it.
    void meetMaintenance(int polls) {
        enter();
        servers().add({.kind = Fault::Maintenance, .times = polls});
        get<TriggerFetchNotificationSignal>().dispatch();
        see("Game is being updated");
        takeCalls();
    }

    const fs::path installation = PlayerFiles::newFolder();
};

TEST_F(Mishap, TheMaintenanceNoticeTakesTheKeysAndEndsByItself) {
    meetMaintenance(1);
    play("key back\n wait 1\n key back\n wait 1");
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    pass(25);
    EXPECT_FALSE(shows("Game is being updated"));
    // The client loads the game's data anew, since they may have changed during the maintenance.
    EXPECT_THAT(takeCalls(), testing::Contains("ApiGameLogin.getInitialGameData"));
}

TEST_F(Mishap, NobodyAsksAboutTheMaintenanceInTheBackground) {
    meetMaintenance(1);
    play("background\n wait 100");
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    play("foreground");
    pass(25);
    EXPECT_FALSE(shows("Game is being updated"));
}

TEST_F(Mishap, AnAnswerInTheBackgroundStartsNoHeartbeat) {
    struct Pulse : Listener {
        void onBeat() { ++beats; }
        int beats = 0;
    } pulse;
    enter();
    // The answer takes 5 seconds and so arrives when the game is already in the background.
    servers().add({.kind = Fault::Delay, .milliseconds = 5000});
    servers().add({.kind = Fault::Wrong});  // so that the next answer brings news
    get<TriggerFetchNotificationSignal>().dispatch();
    play("background");
    // Added only now, so that the beats of the foreground aren't counted.
    get<HeartbeatSignal>().add(&pulse, &Pulse::onBeat);
    pass(60);
    EXPECT_EQ(pulse.beats, 1) << "only the beat that the answer causes";
    play("foreground\n wait 3");
    // One beat came in the background, so at least three more must follow in the 3 seconds after
    // the return.
    EXPECT_GE(pulse.beats, 4);
    game().takeComplaints();  // ignores the complaints about the broken news
}

TEST_F(Mishap, AStartInTheBackgroundComesBackAtTheUsualRate) {
    // Sent before the game has shown anything, so it starts while its window is inactive.
    game().device.window.deactivated.dispatch();
    pass(1);
    game().device.window.activated.dispatch();
    EXPECT_GE(stage().get_frameRate(), 12);
    see("Log in");
}

TEST_F(Mishap, BrokenPicturesAreToldWithoutAny) {
    install();
    // The name looks like that of a picture list, but the XML breaks off, so loading fails at the
    // start.
    const fs::path broken = installation / ("image/HDPI/olives_" + std::string(32, '0') + ".xml");
    std::ofstream(broken) << "<TextureAtlas><Sub";
    see("An error occurred while loading the data");
    // The error must be shown without the pictures, as these are what failed to load.
    EXPECT_EQ(stage().get_cover(), nullptr);
    shot("error-without-pictures");
    fs::remove(broken);
    tap("Retry");
    see("Log in");
}

TEST_F(Mishap, ADamagedPictureIsToldOnce) {
    install();
    enter();
    for (auto& file : fs::directory_iterator(installation / "image/HDPI"))
        if (file.path().extension() == ".atf") {
            // The entry is a link into the built assets. Writing without removing it first would
            // damage the original behind it.
            fs::remove(file);
            std::ofstream(file.path()) << "damaged";
        }
    for (const bool isFirst : {true, false}) {
        open(isFirst ? "InventoryScreen" : "AgoraCultureScreen");
        // The second page needs damaged pictures too, but the player has already been told.
        EXPECT_EQ(shows("An error occurred while loading a texture"), isFirst);
        if (isFirst) tap("OK");
    }
}

TEST_F(Mishap, ABrokenDownloadIsFetchedAgain) {
    install();
    std::ofstream(installation / "resource_files/HDPI.json") << R"({"files": [{"relative_path": "image/HDPI/more.json",
        "url": "https://practice.localhost/assets/more.json", "size": 2}]})";
    // Like the whole file it has the 2 bytes that the list announces, so its size doesn't give the
    // damage away.
    std::ofstream(installation / "more.json") << "{]";
    see("An error occurred while loading the data");
    std::ofstream(installation / "more.json") << "{}";
    tap("Retry");
    see("Log in");
    // The damaged copy must not have stayed in the storage, or the retry would have read it again.
    EXPECT_EQ(Files::current().read({File::Storage, "image/HDPI/more.json"}), "{}");
}

TEST_F(Mishap, ADownloadThatNoListNamesIsNotRead) {
    install();
    see("Log in");
    // The same broken content stops the start when it lies among the installed pictures. Here no
    // list names it, so the restart must pass it over.
    Files::current().write({File::Storage, "image/HDPI/olives_" + std::string(32, 'f') + ".xml"}, "<TextureAtlas><Sub");
    game().restart();
    see("Log in");
}

TEST_F(Mishap, NobodyTypesUnderAnError) {
    enter();
    auto* const field = show<LayoutGroup>(column(10))->add<TextInput>();
    field->set_width(300);
    tap(field);
    // Makes sure that the field had the focus, without which the check below would prove nothing.
    ASSERT_EQ(TextInput::get_focused(), field);
    get<ErrorSignal>().dispatch(make<APIResultError>("The gods are against it."));
    see("The gods");
    EXPECT_EQ(TextInput::get_focused(), nullptr);
}

TEST_F(Mishap, AFullStorageStopsNobody) {
    enter();
    fillStorage();
    game().restart();
    takeCalls();
    pass(5);
    EXPECT_THAT(takeCalls(), testing::Contains("ApiGameLogin.loginFinished"));
    get<DailyLoginGiftCompleteSignal>().dispatch();  // from then on the client measures how long the app is in use
    pass(1);
    // Matches both "Error" and "error".
    EXPECT_FALSE(shows("rror"));
}

TEST_F(Mishap, AFullStorageIsToldOnce) {
    enter();
    fillStorage();
    // Each trip to the background makes the client save its data, which fails both times but may
    // be told only once.
    for (const bool isFirst : {true, false}) {
        play("background\n wait 5\n foreground\n rest");
        EXPECT_EQ(shows("trying to store data"), isFirst);
        if (isFirst) tap("OK");
    }
}

TEST_F(Mishap, ALongRefusalCanBeReadAndClosed) {
    see("Log in");
    // Longer than the screen can hold, in the headline as well as in the text, so the button must
    // stay within reach.
    std::string tale;
    while (tale.size() < 1500) tale += "The gods are against it, and will say why at length. ";
    const auto error = make<APIResultError>(tale);
    error->headlineTextKey = tale;
    error->isHeadlineTextTranslated = true;
    get<ErrorSignal>().dispatch(error);
    shot("long-error");
    tap("OK");
    seeNo("The gods");
}

}  // namespace
}  // namespace korvadia
