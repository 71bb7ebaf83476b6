/*
 * Checks how files become named pictures. The dictionary sorts files into atlases by name, reads
 * regions and metadata, and decides which kind of texture id a region gets; names that a clip
 * takes over are no longer known by themselves. Files from the player's storage can then replace
 * the game's. The atlases have to be written before `initialize`, since it reads the folder as it
 * is at that time.
 */
#include "assets/FallbackTextureId.h"
#include "client/assets/AssetsFixture.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

struct TextureIdDictionaryTest : AssetsFixture {
    // True for exactly this type: a derived one doesn't count, and an unknown name gives false.
    template <class T>
    bool is(const std::string& name) {
        const auto id = dictionary().getTextureIdFromDictionary(name);
        if (!id) return false;
        const auto& known = *id;
        return typeid(known) == typeid(T);
    }
};

TEST_F(TextureIdDictionaryTest, TheMetadataSayWhatAPictureIs) {
    addMetadata(R"({"movieclips": ["fire", "fireball"],
                    "scale3Images": {"both": {"firstRegionSize": 3, "secondRegionSize": 4, "direction": "vertical"}},
                    "scale9Images": {"both": {}, "nine": {"rectX": 1, "rectY": 2, "rectWidth": 3, "rectHeight": 4}}})");
    addAtlas("things", {{"fireball_01", 0, 0, 12, 8, 0},
                        {"fire_01", 0, 0, 4, 4, 0},
                        {"both", 0, 0, 8, 8, 0},
                        {"nine", 0, 0, 8, 8, 0},
                        {"plain", 0, 0, 8, 8, 0}});
    initialize();
    EXPECT_TRUE(is<MovieclipTextureId>("fire"));
    // Both prefixes fit `fireball_01`, and the first one in the list takes it. The width of 12
    // shows that, as `fire_01` is 4 wide. So nothing is left for "fireball".
    EXPECT_EQ(dictionary().getTextureId("fire")->width, 12);
    for (const char* name : {"fireball", "fireball_01", "fire_01"}) EXPECT_FALSE(dictionary().isTextureIdKnown(name));
    // Named under both kinds of slices, where scale3 goes before scale9.
    EXPECT_TRUE(is<Scale3TextureId>("both"));
    EXPECT_TRUE(as<Scale3TextureId>(dictionary().getScale3TextureId("both"))->isVertical);
    EXPECT_TRUE(is<Scale9TextureId>("nine"));
    EXPECT_TRUE(is<AtlasTextureId>("plain"));
    EXPECT_TRUE(is<EmptyTextureId>(""));
    EXPECT_EQ(dictionary().getTextureId("plain")->toString(), "things / plain");
    // An unknown name gives a fallback of the wanted kind, but a known plain picture comes back as
    // what it is.
    EXPECT_TRUE(as<FallbackScale9TextureId>(dictionary().getScale9TextureId("none")));
    EXPECT_TRUE(as<AtlasTextureId>(dictionary().getScale9TextureId("plain")));
}

TEST_F(TextureIdDictionaryTest, AtlasesAreToldByTheirFileNames) {
    const std::string hash = AssetsFixture::HASH, other = "_ffeeddccbbaa99887766554433221100";
    // The id is what stands before the last underscore with 32 lowercase hex digits, so an earlier
    // hash and the _2 after it stay. Other names give an empty id, but `map_textures_towns` needs
    // no hash, and the name of the islands is cut after its number.
    for (const auto& [file, id] : std::map<std::string, std::string>{
             {"meta" + hash + ".json", "meta"},
             {"town-senate0" + other + "_2" + hash + ".atf.gz", "town-senate0" + other + "_2"},
             {"map_textures_towns.atf", "map_textures_towns"},
             {"map_textures_islands_1_and_more" + hash + ".xml", "map_textures_islands_1"},
             {"short_0123.atf", ""},
             {"upper_00112233445566778899AABBCCDDEEFF.atf", ""},
             {hash.substr(1) + ".atf", ""}})
        EXPECT_EQ(TextureIdDictionary::basenameOf(file), id) << file;
}

TEST_F(TextureIdDictionaryTest, DownloadedPicturesReplaceThoseThatCameWithTheGame) {
    addAtlas("one", {{"picture", 0, 0, 8, 8, 0}});
    initialize();
    const std::string folder = "/player/image/HDPI/";
    files.put(folder + "one" + HASH + ".atf", "");
    // The dictionary has no description for `older`, which is ignored for files from the storage;
    // the same among the game's own files is an error, as `lost` shows.
    files.put(folder + "older" + HASH + ".atf", "");
    files.put(folder + "readme.txt", "");
    const auto downloaded = FileDictionary::of({File::Storage, ""}, "image/HDPI/");
    dictionary().loadFiles(downloaded);
    EXPECT_EQ(atlas("one").atfFile->root, File::Storage);

    files.put("/game/image/lost/lost" + std::string(HASH) + ".atf", "");
    EXPECT_THROW(dictionary().loadFiles(FileDictionary::of({File::Application, ""}, "image/lost")), std::runtime_error);
}

TEST_F(TextureIdDictionaryTest, RefusesNamesThatMeanTwoPictures) {
    addAtlas("one", {{"picture", 0, 0, 8, 8, 0}});
    addAtlas("two", {{"picture", 0, 0, 8, 8, 0}});
    try {
        initialize();
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "Duplicate TextureId name: picture used for one / picture and two / picture");
    }
}

TEST_F(TextureIdDictionaryTest, PreloadsTheAtlasesOfTheNamesInItsList) {
    addMetadata(R"({"preload": ["slices", "clip", ""], "movieclips": ["clip"], "scale3Images": {"slices": {}}})");
    addAtlas("one", {{"slices", 0, 0, 8, 8, 0}});
    addAtlas("two", {{"clip_1", 0, 0, 8, 8, 0}});
    addAtlas("three", {{"plain", 0, 0, 8, 8, 0}});
    EXPECT_THROW(dictionary().preload(), std::logic_error);
    initialize();
    EXPECT_THROW(dictionary().preload(), std::runtime_error) << "the empty name has no atlas";
    loop.settle();
    // The error about the empty name doesn't keep the atlases of the other two names from loading.
    EXPECT_TRUE(atlas("one").loaded && atlas("two").loaded);
    EXPECT_FALSE(atlas("three").loaded);
}

TEST_F(TextureIdDictionaryTest, FilesOfTwoPlacesMeetByTheirPaths) {
    files.put("/game/image/HDPI/a.xml", "");
    files.put("/game/image/HDPI/deep/er/b.xml", "");
    files.put("/player/image/HDPI/a.xml", "");
    files.put("/player/image/HDPI/c.xml", "");
    const auto shipped = FileDictionary::of({File::Application, ""}, "image/HDPI/");
    const auto downloaded = FileDictionary::of({File::Storage, ""}, "image/HDPI/");
    const std::string a = "image/HDPI/a.xml";
    EXPECT_THAT(shipped.getAllRelativePaths(), ElementsAre(a, "image/HDPI/deep/er/b.xml"));
    // Paths count from the folder that is searched; the root's own "image" isn't part of them.
    EXPECT_EQ(FileDictionary::of({File::Application, "image"}, "HDPI").getAllRelativePaths()[0], "HDPI/a.xml");

    auto all = shipped;
    // Without the second argument a merge adds new paths and keeps the files already there; with
    // `true` the newcomers replace them.
    all.merge(downloaded);
    EXPECT_EQ(all.getFile(a).root, File::Application);
    all.merge(downloaded, true);
    EXPECT_EQ(all.getFile(a).root, File::Storage);
    // The replaced file from the game still leads to its path.
    EXPECT_EQ(all.getRelativePathFromDictionary({File::Application, a}), a);
    EXPECT_EQ(all.getAllFiles().size(), 3);
    EXPECT_THROW(all.getFile("image/x"), FileError);
    // A missing folder below an existing root is empty, a missing root an error.
    EXPECT_THAT(FileDictionary::of({File::Storage, ""}, "no/such/folder").toString(), "");
    EXPECT_THROW(FileDictionary::of({File::Storage, "no"}, ""), FileError);
}

}  // namespace
}  // namespace korvadia
