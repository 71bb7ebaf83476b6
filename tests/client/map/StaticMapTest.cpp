/*
 * Checks how the map of a world gets onto the device and into the model: downloaded as two packed
 * files, kept, read again, and replaced when it is outdated or damaged. The fixture enters a world
 * whose data name the map's version, and plays the host by answering the open requests, tiles
 * first and islands second. Reading files takes turns of the loop, so a test calls loaded() or
 * settles the loop before it looks at the result. The maps differ in their width, which tells
 * which of them the model holds.
 */
#include "core/Gzip.h"
#include "messages/ErrorSignals.h"
#include "models/map/StaticMapDataModel.h"
#include "models/map/StaticMapDataService.h"
#include "server/api/NetworkConnectivityModel.h"
#include "server/errors/AppActivityLogModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

class StaticMap : public ToldWorld {
protected:
    // Keeps the error shown last, so that a test can read its text and press its button with
    // callCallback().
    struct Notice : Listener {
        void hear(const Ref<AError>& shown) { error = shown; }
        Ref<AError> error;
    };

    StaticMap() {
        service.loadSuccessSignal.add(&ear, &Ear::hear);
        get<ErrorSignal>().add(&notice, &Notice::hear);
        get<NetworkConnectivityModel>().initialize({}, true);
        enterWorld("700");
    }
    void enterWorld(const std::string& version) { enter(R"({"map_mtime":")" + version + "\"}"); }

    // A tile takes 6 bytes, so a map of width 2 has 6 * 2 * 2 = 24. The width is not written
    // anywhere and has to follow from the size.
    static std::string tiles(int side) { return pack(std::string(6 * side * side, '\1')); }
    // An island's record: four bytes for the id, then type, column, row and value.
    static std::string island(const std::string& packed, char id = 9) { return std::string("\0\0\0", 3) + id + packed; }
    void serve(const std::string& tiles, const std::string& islands) {
        http.answer({200, tiles, ""});
        // After a failure with the tiles there may be no request for the islands, and then there
        // is nothing to answer.
        if (!http.open.empty()) http.answer({200, islands, ""});
    }
    // Loads the map from its host, which sends a map of this width.
    void download(int side = 2) {
        // The second argument asks for a download even if the stored map is good enough.
        service.loadDataForWorld("de1", true);
        serve(tiles(side), pack(island("\x01\x10\x80\x25")));
    }
    // How often a map has become ready since the last time. First lets the device read its files.
    int loaded() {
        loop.settle();
        // Sets the count back to 0, so each call tells about the time since the one before.
        return std::exchange(ear.times, 0);
    }
    File file(const char* postfix) { return {File::Storage, std::string("data/map/de1") + postfix}; }

    StaticMapDataService& service = get<StaticMapDataService>();
    StaticMapDataModel& model = get<StaticMapDataModel>();
    Notice notice;
};

TEST_F(StaticMap, PlacesItsIslands) {
    StaticMapDataVO map;
    // The third record differs from the second in its id and first byte alone, and yet must not
    // take its place, though a later record can do so, as shown below. In x, columns are 128
    // apart: 70 * 128 = 8960 and 9 * 128 = 1152.
    map.setIslands(island("\x01\x10\x80\x25", 1) + island("\x03\x01\x40\xA0", 2) + island("\x3D\x01\x40\xA0", 3));
    const auto* first = map.getIsland(70, 4);
    const auto* second = map.getIsland(9, 12);
    ASSERT_TRUE(first && second);
    EXPECT_THAT((std::vector{first->id, first->type, first->value, first->centerX, first->centerY}),
                ElementsAre(1, 1, 5, 8960, 576));
    EXPECT_THAT((std::vector{second->id, second->type, second->value, second->centerX, second->centerY}),
                ElementsAre(2, 3, 0, 1152, 1600))
        << "half a tile lower in an odd column";
    map.setIslands(island("\x01\x10\x80\x25", 1) + island("\x01\x10\x80\x25", 8));
    EXPECT_EQ(map.getIsland(70, 4)->id, 8);
    EXPECT_ANY_THROW(map.setIslands("half"));
    // 6,000,005 bytes hold 1,000,000 whole tiles, and the 5 left over are ignored. The root of a
    // million gives the width of 1000.
    map.setTiles(std::string(6'000'005, '\0'));
    EXPECT_EQ(map.tilesPerRowAndColumn, 1000);
}

TEST_F(StaticMap, IsDownloadedOnce) {
    service.loadDataForWorld("de1");
    EXPECT_EQ(http.request().url, "https://de1.example/data/de1_tiles.bin.gz");
    serve(tiles(3), pack(island("\x01\x10\x80\x25")));
    EXPECT_EQ(loaded(), 1);
    EXPECT_EQ(model.getStaticData()->tilesPerRowAndColumn, 3);
    service.loadDataForWorld("de1");
    // Checked without loaded(), because settling the loop would hide a signal that comes late. The
    // call after it just clears the count.
    EXPECT_EQ(ear.times, 1) << "at once";
    loaded();

    leave();
    EXPECT_EQ(model.getStaticData(), nullptr);
    enterWorld("700");
    service.loadDataForWorld("de1");
    // The model was emptied on leaving, and no request is open, so this map comes from the files.
    EXPECT_EQ(loaded(), 1);
    EXPECT_THAT(http.open, IsEmpty());
    EXPECT_EQ(model.getStaticData()->tilesPerRowAndColumn, 3);
    EXPECT_NE(model.getStaticData()->getIsland(70, 4), nullptr);

    service.loadDataForWorld("de2");
    EXPECT_THAT(http.request().url, testing::HasSubstr("de2_tiles")) << "another world has another map";
}

TEST_F(StaticMap, ANewerMapIsDownloaded) {
    download();
    // The stored map has version 700. Just a higher one makes it outdated; a lower one or none at
    // all leaves it in use.
    const std::pair<const char*, bool> cases[] = {{"701", true}, {"699", false}, {"700", false}, {"", false}};
    for (const auto& [version, isDownloaded] : cases) {
        leave();
        enterWorld(version);
        service.loadDataForWorld("de1");
        loop.settle();
        EXPECT_EQ(!http.open.empty(), isDownloaded) << version;
        // Leaving drops a download that is still open. The forced one then stores version 700
        // again for the next case.
        leave();
        enterWorld("700");
        download();
    }
    service.loadDataForWorld("de1", true);
    EXPECT_EQ(http.open.size(), 1u) << "whatever the version";
}

TEST_F(StaticMap, IsReadWhileTheWorldsDataCome) {
    struct Case {
        const char* ahead;
        bool isRead;  // whether the map is read before the world's data have come
        const char* version;
        bool isDownloaded;
    };
    // The columns combine a right or wrong guess of the world, a reading that has or hasn't ended,
    // and a map that is current or outdated.
    const Case cases[] = {{"de1", true, "700", false},  {"de1", false, "700", false}, {"de2", true, "700", false},
                          {"de2", false, "700", false}, {"de1", false, "701", true},  {"de1", true, "701", true}};
    for (const auto& [ahead, isRead, version, isDownloaded] : cases) {
        download(3);
        loaded();
        leave();
        enterWorld(version);
        service.readAhead(ahead);
        // Without this the reading is still under way when the map is asked for.
        if (isRead) loop.settle();
        service.loadDataForWorld("de1");
        ASSERT_EQ(!http.open.empty(), isDownloaded) << ahead << version;
        if (isDownloaded) serve(tiles(4), pack(""));
        // Exactly one signal, though the map was asked for twice, by reading ahead and by loading.
        EXPECT_EQ(loaded(), 1) << ahead << version;
        // The stored map has width 3 and the host's newer one 4, so the width tells where the map
        // came from.
        EXPECT_EQ(model.getStaticData()->tilesPerRowAndColumn, isDownloaded ? 4 : 3);
        leave();
        enterWorld("700");
    }
}

TEST_F(StaticMap, BrokenFilesAreReplaced) {
    const std::pair<const char*, const char*> cases[] = {{"_tiles.bin.gz", "\x1f\x8b broken beyond repair"},
                                                         {"_tiles.bin.gz", ""},
                                                         {"_tiles.bin.gz", "<html>"},
                                                         {"_islands.amf", "<html>\r\n"},
                                                         {"_islands.amf", "half"},
                                                         {"_islands.amf", nullptr}};
    for (const auto& [postfix, content] : cases) {
        download();
        loaded();
        leave();
        enterWorld("700");
        // A null pointer stands for a file that is gone, in contrast to the empty one above.
        if (content)
            Files::current().write(file(postfix), content);
        else
            Files::current().remove(file(postfix));
        service.loadDataForWorld("de1");
        loop.settle();
        // Even if just the islands are damaged, both files are loaded again, beginning with the
        // tiles.
        ASSERT_EQ(http.open.size(), 1u) << postfix;
        serve(tiles(5), pack(""));
        EXPECT_EQ(loaded(), 1);
        EXPECT_EQ(model.getStaticData()->tilesPerRowAndColumn, 5);
        leave();
        enterWorld("700");
    }
}

TEST_F(StaticMap, AFailedDownloadCanBeTriedAgain) {
    // The second response is used if another request is open after the first. The cause is the
    // beginning of the line expected in the log, after the address they all share.
    const struct {
        HttpResponse first, second;
        const char* cause;
    } cases[] = {
        {{0, "", "No route"}, {}, "tiles.bin.gz: No route"},
        {{404, "Gone", ""}, {}, "tiles.bin.gz: HTTP status 404"},
        {{200, "", ""}, {200, "", ""}, "tiles.bin.gz: The map's file is not packed"},
        {{200, "<html>", ""}, {200, pack(""), ""}, "tiles.bin.gz: The map's file is not packed"},
        {{200, pack(""), ""}, {200, pack(""), ""}, "tiles.bin.gz: The map has no tiles"},
        // 6 times as large as any map
        {{200, tiles(2400), ""}, {200, pack(""), ""}, "tiles.bin.gz: The gzip data are too large"},
        {{200, tiles(2), ""}, {500, "", ""}, "islands.bin.gz: HTTP status 500"},
        {{200, tiles(2), ""}, {200, "<html>\r\n", ""}, "islands.bin.gz: The map's file is not packed"},
        {{200, tiles(2), ""}, {200, "\x1f\x8b not what was promised", ""}, "islands.bin.gz: The gzip data are"},
        {{200, tiles(2), ""}, {200, pack("half"), ""}, "islands.bin.gz: The map's islands end in the middle of one"},
    };
    for (const auto& [first, second, cause] : cases) {
        testing::internal::CaptureStderr();
        service.loadDataForWorld("de1");
        http.answer(first);
        if (!http.open.empty()) http.answer(second);
        const std::string line = "https://de1.example/data/de1_" + std::string(cause);
        EXPECT_THAT(testing::internal::GetCapturedStderr(), StartsWith(line));
        // The same line goes to the error output and into the activity log.
        EXPECT_THAT(get<AppActivityLogModel>().get_activities(), testing::Contains(StartsWith(line)));
        ASSERT_NE(notice.error, nullptr) << first.error << first.status;
        EXPECT_EQ(notice.error->copytextKey, "ERROR_MAP");
        EXPECT_FALSE(model.isMapFileUpToDate("de1"));
        // Presses the notice's button, which starts the download again. The exchange clears the
        // notice first, so the next case can't pass with an old one.
        std::exchange(notice.error, nullptr)->callCallback();
        EXPECT_EQ(loaded(), 0);
        serve(tiles(2), pack(""));
        EXPECT_EQ(loaded(), 1);
        leave();
        // Removes the tiles and what the store remembers, so that the next case has to download
        // and can't use the map just saved.
        Files::current().remove(file("_tiles.bin.gz"));
        store.reset();
        enterWorld("700");
    }
}

TEST_F(StaticMap, IsShownThoughItCannotBeKept) {
    // A file in the place of the folder makes writing below it fail. The map is shown from memory,
    // but must not count as stored, or it would not be downloaded next time.
    Files::current().write({File::Storage, "data"}, "no folder");
    download();
    EXPECT_EQ(loaded(), 1);
    EXPECT_EQ(notice.error, nullptr);
    EXPECT_FALSE(model.isMapFileUpToDate("de1"));
}

TEST_F(StaticMap, WaitsForAConnectionEvenIfNobodyTellsThatItIsBack) {
    get<NetworkConnectivityModel>().activate();
    // An answer without a status tells the game that there is no connection.
    http.answer({});
    service.loadDataForWorld("de1");
    EXPECT_THAT(http.open, IsEmpty());
    ASSERT_NE(notice.error, nullptr);
    EXPECT_EQ(notice.error->copytextKey, "NO_CONNECTION");
    // The button alone must lead to a new request, for no signal of a returning connection comes
    // in this test.
    notice.error->callCallback();
    serve(tiles(2), pack(""));
    EXPECT_EQ(loaded(), 1);
}

TEST_F(StaticMap, IsForgottenWhenThePlayerLeavesMeanwhile) {
    service.loadDataForWorld("de1");
    leave();
    // Leaving has to take back the open request, or its answer could bring a map into a game that
    // has left the world.
    EXPECT_THAT(http.open, IsEmpty());
    service.loadRemoteData();  // the earlier failure has opened a notice
    EXPECT_THAT(http.open, IsEmpty());
    EXPECT_EQ(loaded(), 0);
}

}  // namespace
}  // namespace korvadia
