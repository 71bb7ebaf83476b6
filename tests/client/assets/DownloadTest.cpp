/*
 * Runs the download controller against practice servers: it compares the list that comes with the
 * game with what is stored, asks the player where needed, fetches missing files and deletes those
 * no longer listed. `ServedAssets` holds the servers' files and `DownloadTest` the player's
 * device. A test changes the list, the connection or the free space, calls `run`, answers with
 * `takeDialog` and checks `completed`, the stored files or the deliveries. Questions can appear
 * within `run` itself, while transfers need the loop to settle. The list parser is tested
 * separately, without a server.
 */
#include "assets/AssetLoadedImage.h"
#include "assets/download/DownloadController.h"
#include "assets/download/DownloadReporter.h"
#include "assets/download/Storage.h"
#include "client/assets/AssetsFixture.h"
#include "core/Gzip.h"
#include "device/DeviceProfile.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "support/PracticePlayer.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

constexpr int SERVED_FILES = 12;

std::string servedFile(int i) { return "picture-" + std::to_string(i) + AssetsFixture::HASH + ".atf.gz"; }

// Pictures that are downloaded, as they don't come with the game.
struct ServedAssets {
    ServedAssets() {
        for (int i = 0; i < SERVED_FILES; ++i) served.put("/" + servedFile(i), content);
    }
    // The files share this packed content, so its length is the size that the lists must name for
    // each.
    const std::string content = pack(atfOf({{"", 0, 0, 64, 64, 0x0000ff}}, 512, true));
    AssetFiles served;
};

// A phone with a small screen. The test answers its dialogs.
struct DownloadTest : ServedAssets, PracticePlayer, Listener {
    DownloadTest() : PracticePlayer({.assets = served.folder, .towns = 1}) {
        DeviceProfile::current() = DeviceProfile::posing("android", 480, 800, 240);
        // Over this mobile connection the controller asks before it downloads. Tests that want no
        // question pose WiFi or en0 instead.
        DeviceProfile::current().posedInterfaces = {{"rmnet0", true}};
        KorvaDeviceCapabilities::initialize({});
        get<ShowDialogSignal>().add(this, &DownloadTest::onDialog);
        get<LogMessageSignal>().add(this, &DownloadTest::onReport);
        controller.get_signalBus().complete.add(this, &DownloadTest::onComplete);
        controller.get_signalBus().progress.add(this, &DownloadTest::onProgress);
        std::vector<ResourceSpecification> all;
        for (int i = 0; i < SERVED_FILES; ++i) all.push_back(listed(i));
        list(all);
        reporter = context.injector.make<DownloadReporter>(controller);
    }
    // The device profile is shared by the whole program, so later tests need the real one back.
    ~DownloadTest() override {
        DeviceProfile::current() = DeviceProfile::ofThisMachine();
        KorvaDeviceCapabilities::initialize({});
    }

    ResourceSpecification listed(int i) const {
        return {"image/MDPI/" + servedFile(i), "https://de1." + servers.address() + "/assets/" + servedFile(i),
                double(content.size())};
    }
    void list(const std::vector<ResourceSpecification>& all) const {
        ResourceFile file;
        for (const auto& one : all) file.addEntry(one);
        game.put("/game/resource_files/MDPI.json", file.createJsonEncodableObject().view().write());
    }
    bool isStored(int i) const { return game.exists({File::Storage, "image/MDPI/" + servedFile(i)}); }

    void onDialog(Ref<DialogData> data) {
        if (hasOtherDialog) return data->dispose();
        dialog = data;
    }
    // Answers the open dialog and returns its text. `dialog` is emptied before the callback,
    // because the callback or the transfers after it may open the next one, which must stay for
    // the following call. Without a dialog the result is "none".
    std::string takeDialog() {
        const Ref<DialogData> answered = std::exchange(dialog, nullptr);
        if (!answered) return "none";
        answered->callback();
        settle();
        return answered->copytext;
    }
    void onReport(const std::string& message) { reports.push_back(message); }
    void onComplete() { ++completed; }
    void onProgress(std::uint32_t received, std::uint32_t all) {
        progress = double(received) / all;
        // Breaks the connection once per round: `isCut` blocks further cuts until the test clears
        // it. In the first round 0.3 of twelve equal files is 3.6 files' worth, so there is
        // something to keep and something left to fetch.
        if (cuts == 0 || isCut || progress < 0.3) return;
        --cuts;
        isCut = true;
        servers.add({Fault::Cut, 1000, 0, "file"});
    }
    // How often the servers have sent each file completely.
    std::map<std::string, int> takeDeliveries() {
        std::map<std::string, int> deliveries;
        for (const auto& call : servers.takeCalls())
            if (call.name == "file" && call.status == "success") ++deliveries[call.params];
        return deliveries;
    }

    AssetFiles game;
    OffscreenWindow window{480, 800};
    Stage stage{window};
    DownloadController controller{{File::Application, "resource_files/MDPI.json"}};
    std::unique_ptr<DownloadReporter> reporter;
    Ref<DialogData> dialog;
    bool hasOtherDialog = false;
    std::vector<std::string> reports;
    int completed = 0;
    double progress = 0;
    int cuts = 0;  // how often the connection will still break, each time after some files
    bool isCut = false;
};

TEST_F(DownloadTest, AFirstStartCompletesAlthoughTheConnectionIsCutTwice) {
    // The descriptions come with the game, so the dictionary knows the pictures before their files
    // are downloaded.
    for (int i = 0; i < SERVED_FILES; ++i)
        game.put("/game/image/MDPI/picture-" + std::to_string(i) + AssetsFixture::HASH + ".xml",
                 xmlOf({{"picture-" + std::to_string(i), 0, 0, 64, 64, 0}}));
    get<TextureIdDictionary>().initialize(FileDictionary::of({File::Application, ""}, "image/MDPI/"));
    cuts = 2;

    controller.run();
    std::vector<std::string> questions;
    while (dialog && questions.size() < 10) {
        EXPECT_EQ(completed, 0);
        // The servers must work again before the answer, since `takeDialog` runs the next round to
        // its end.
        servers.clearFaults();
        isCut = false;
        questions.push_back(takeDialog());
    }
    EXPECT_THAT(questions, Contains(HasSubstr("unknown error")).Times(2));
    EXPECT_THAT(questions[0], testing::ContainsRegex("Download size: [0-9]\\.[0-9][0-9] MB"));
    EXPECT_THAT(reports, Each(HasSubstr(" ResourceFile: Relative Path: image/MDPI/picture-")));
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(dialog, nullptr);
    EXPECT_EQ(progress, 1);
    const auto deliveries = takeDeliveries();
    EXPECT_EQ(deliveries.size(), SERVED_FILES);
    // One delivery each means that files received before a cut are kept and not fetched again.
    EXPECT_THAT(deliveries, Each(Pair(testing::_, 1)));

    get<TextureIdDictionary>().loadFiles(FileDictionary::of(Storage::getStorageRoot(), "image/MDPI/"));
    stage.add<AssetLoadedImage>("picture-7");
    settle();
    stage.step(0);
    EXPECT_EQ(stage.pixelAt(63, 63), 0x0000ffu);
}

TEST_F(DownloadTest, TheStorageFollowsTheList) {
    DeviceProfile::current().posedInterfaces = {{"WiFi", true}};
    const auto runWith = [&](std::vector<ResourceSpecification> all) {
        list(all);
        controller.run();
        settle();
    };
    runWith({listed(0), listed(1)});
    runWith({listed(1), listed(2)});
    EXPECT_FALSE(isStored(0));
    EXPECT_TRUE(isStored(1) && isStored(2));
    // Files 0 and 1 in the first run, then just 2: file 1 is already there.
    EXPECT_THAT(takeDeliveries(), testing::SizeIs(3));

    game.remove({File::Storage, listed(1).relativePath});
    runWith({listed(1), listed(2)});
    EXPECT_THAT(takeDeliveries(), ElementsAre(Pair("/assets/" + servedFile(1), 1)));

    game.put("/player/" + listed(2).relativePath, "half of it");
    runWith({listed(1), listed(2)});
    EXPECT_THAT(takeDeliveries(), ElementsAre(Pair("/assets/" + servedFile(2), 1)));

    // Without a readable record of what is stored, both files are fetched again.
    game.put("/player/storage/resource_file.json", R"({"files": [)");
    runWith({listed(1), listed(2)});
    EXPECT_THAT(takeDeliveries(), testing::SizeIs(2));

    // A list with a forbidden path, and then none at all, must not cost the player the stored
    // files. Both runs still complete, which makes seven with the five of `runWith`.
    game.put("/game/resource_files/MDPI.json",
             R"({"files": [{"relative_path": "../x", "url": "https://x", "size": 1}]})");
    controller.run();
    game.remove({File::Storage, "storage/resource_file.json"});
    std::filesystem::remove(game.folder + "/game/resource_files/MDPI.json");
    controller.run();
    settle();
    EXPECT_TRUE(isStored(1) && isStored(2));
    EXPECT_EQ(completed, 7);
}

TEST_F(DownloadTest, WhatIsNotAsListedIsNeverTaken) {
    DeviceProfile::current().posedInterfaces = {{"en0", true}};
    auto tooShort = listed(0), tooLong = listed(1), open = listed(2), missing = listed(3);
    tooShort.size += 1;
    tooLong.size -= 1;
    open.resourceUrl.replace(0, 5, "http");
    missing.resourceUrl += "x";
    for (const auto& bad : {tooShort, tooLong, open, missing}) {
        list({bad, listed(5)});
        controller.run();
        settle();
        EXPECT_THAT(dialog->copytext, HasSubstr("unknown error"));
        // The list is put right before the answer, so the new try completes without the bad entry.
        list({listed(5)});
        takeDialog();
        EXPECT_EQ(std::exchange(completed, 0), 1) << bad.toString();
        EXPECT_EQ(Storage::load().getAllEntries().size(), 1);
    }
    EXPECT_THAT(reports, Contains(HasSubstr("The address is not secure")).Times(6));
    // File 5 stays stored from the first round on and is sent once in four rounds.
    EXPECT_EQ(takeDeliveries()["/assets/" + servedFile(5)], 1);
}

TEST_F(DownloadTest, AFullDeviceIsToldUntilThereIsRoom) {
    DeviceProfile::current().posedInterfaces = {{"en0", true}};
    // Just as many bytes as the files have is not enough; one more lets the download begin.
    game.space = content.size() * SERVED_FILES;
    controller.run();
    EXPECT_THAT(dialog->copytext, HasSubstr("enough free memory"));
    ++*game.space;
    // Called directly, as `takeDialog` would settle before the writing can be made to fail.
    dialog->callback();
    game.isFull = true;  // another program has taken the free memory first
    game.space = 100;
    settle();
    EXPECT_THAT(dialog->copytext, HasSubstr("enough free memory"));
    EXPECT_EQ(completed, 0);
    game.isFull = false;
    game.space.reset();
    takeDialog();
    EXPECT_EQ(completed, 1);
}

TEST_F(DownloadTest, ANewPassWaitsForTheTransfersOfTheLast) {
    // With `true` the pass starts on a mobile connection without the question. Three calls in a
    // row make one completion, and no file is sent twice.
    for (int i = 0; i < 3; ++i) controller.run(true);
    settle();
    EXPECT_EQ(completed, 1);
    EXPECT_THAT(takeDeliveries(), Each(Pair(testing::_, 1)));
}

TEST_F(DownloadTest, FindsFilesThatHaveMovedToAnotherHost) {
    DeviceProfile::current().posedInterfaces = {{"en0", true}};
    servers.add({.kind = Fault::Move, .times = 1000});  // so that no second try finds a file at the old place
    controller.run();
    settle();
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(takeDeliveries().size(), SERVED_FILES);
}

TEST_F(DownloadTest, WithoutAConnectionThePlayerIsAskedForOneAndForNothingElse) {
    auto& interfaces = DeviceProfile::current().posedInterfaces;
    interfaces = {{"rmnet0", false}};
    controller.run();
    // `takeDialog` returns the question that was open before the answer, so each expectation shows
    // the outcome of the previous step. The cut during the transfers, for instance, shows up in
    // the last line, as a missing connection and not as an unknown error.
    EXPECT_THAT(takeDialog(), HasSubstr("not currently connected"));
    interfaces = {{"rmnet0", true}};
    EXPECT_THAT(takeDialog(), HasSubstr("not currently connected"));
    interfaces = {{"rmnet0", false}};
    servers.add({Fault::Cut, 1000, 0, "file"});
    EXPECT_THAT(takeDialog(), HasSubstr("Download size"));
    interfaces = {{"rmnet0", true}};
    servers.clearFaults();
    EXPECT_THAT(takeDialog(), HasSubstr("not currently connected"));
}

TEST_F(DownloadTest, AQuestionStaysUntilItIsAnswered) {
    hasOtherDialog = true;
    controller.run();
    pass(3);
    EXPECT_EQ(dialog, nullptr);
    hasOtherDialog = false;
    pass(1);
    EXPECT_THAT(dialog->copytext, HasSubstr("Download size"));
    dialog = nullptr;  // the back key closes the dialog, which isn't an agreement
    pass(1);
    ASSERT_TRUE(dialog);
    EXPECT_EQ(completed, 0);
    // On WiFi the question has become needless, so the download goes on without an answer.
    DeviceProfile::current().posedInterfaces = {{"WiFi", true}};
    dialog = nullptr;
    pass(1);
    EXPECT_EQ(completed, 1);
    pass(10);
    EXPECT_EQ(dialog, nullptr);
}

// Reads lists in memory. A missing "files" makes a list invalid, while an empty one or one that is
// no array counts as valid and empty. The same path twice gives one entry. A single bad entry, by
// a missing field or a path that is empty, absolute, a folder or leads upwards, discards the good
// entries too.
TEST(ResourceFileTest, OneBadEntrySpoilsTheList) {
    // The size may be text with a unit; the number at its start, 38462, is what counts.
    const std::string good = R"({"relative_path": "image/a.atf", "url": "https://a", "size": "38462 bytes"})";
    struct Case {
        std::string files;
        bool isValid;
        std::size_t entries;
    };
    for (const auto& [files, isValid, entries] : {
             Case{"", false, 0},
             Case{R"("files": [])", true, 0},
             Case{R"("files": 7)", true, 0},
             Case{R"("files": [)" + good + "]", true, 1},
             Case{R"("files": [)" + good + "," + good + "]", true, 1},
             Case{R"("files": [)" + good + R"(, {"relative_path": "b", "size": 1}])", false, 0},
             Case{R"("files": [)" + good + R"(, {"relative_path": "b", "url": "https://b"}])", false, 0},
             Case{R"("files": [{"relative_path": "", "url": "https://b", "size": 1}])", false, 0},
             Case{R"("files": [{"relative_path": "image/../../b", "url": "https://b", "size": 1}])", false, 0},
             Case{R"("files": [{"relative_path": "/b", "url": "https://b", "size": 1}])", false, 0},
             Case{R"("files": [{"relative_path": "image/", "url": "https://b", "size": 1}])", false, 0},
         }) {
        const ResourceFile read(JsonValue::parse("{" + files + "}"));
        EXPECT_EQ(read.get_isValid(), isValid) << files;
        EXPECT_EQ(read.getAllEntries().size(), entries) << files;
        if (!isValid) continue;
        const ResourceFile again(read.createJsonEncodableObject());
        EXPECT_EQ(again.getAllEntries().size(), entries);
        for (const auto& [path, entry] : again.getAllEntries()) EXPECT_EQ(entry.size, 38462) << path;
    }
}

TEST_F(DownloadTest, WhatNoListNamesIsDeleted) {
    DeviceProfile::current().posedInterfaces = {{"WiFi", true}};
    // Left in the folder without being named in a stored list, so the files themselves must be
    // looked through.
    game.put("/player/" + listed(5).relativePath, "half of it");
    list({listed(0)});
    controller.run();
    settle();
    EXPECT_TRUE(isStored(0));
    EXPECT_FALSE(isStored(5));
    EXPECT_THAT(controller.get_listedFiles().getAllRelativePaths(), ElementsAre(listed(0).relativePath));
}

TEST_F(DownloadTest, ALaterPassThatFailsCanBeTriedAgain) {
    controller.run();
    // Broken while the question is open: the answer reads the list anew, fails and leads to a
    // dialog from which the player can try again.
    game.put("/game/resource_files/MDPI.json", "{");
    EXPECT_THAT(takeDialog(), HasSubstr("Wi-Fi"));
    list({});
    EXPECT_THAT(takeDialog(), HasSubstr("unknown error"));
    EXPECT_EQ(completed, 1);
}

TEST_F(DownloadTest, AnEmptyListNeedsNoStorageAndDeletesNothingThere) {
    // A file in the place of the folder for the stored list, so writing a list there would fail.
    game.put("/player/storage", "no folder");
    game.put("/player/" + listed(0).relativePath, "the game's own, as a desktop may have both in one folder");
    list({});
    controller.run();
    settle();
    EXPECT_EQ(completed, 1);
    // An unlisted file is kept when the list is empty, unlike in a run with entries.
    EXPECT_TRUE(isStored(0));

    std::filesystem::remove_all(game.folder + "/player");
    // Now even the player's folder can't be made, and the run still completes, without the loop.
    game.put("/player", "where it should be");
    controller.run();
    EXPECT_EQ(completed, 2);
}

}  // namespace
}  // namespace korvadia
