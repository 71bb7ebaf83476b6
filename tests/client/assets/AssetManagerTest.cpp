/*
 * Drives the asset manager through loading, sharing, unloading and failing, with atlases named a0,
 * a1 and so on. A `Holder` plays the client: `hold` asks for an atlas in its name, the loop loads
 * it, and the holder notes what it is told. Asking returns the atlas if it is loaded and null if
 * the client has to wait. What a client holds must be dropped with the same client.
 */
#include "client/assets/AssetsFixture.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

struct AssetManagerTest : AssetsFixture {
    static constexpr int FULL = AssetManager::MAX_ATLAS_COUNT;

    // A client of the atlases.
    struct Holder : Listener {
        void onAtlas(BaseTextureAtlas* atlas) {
            // A null atlas is how a failed load is told.
            got.push_back(atlas ? atlas->atlasId : "none");
            if (isThrowing) throw std::runtime_error("I can't draw this");
        }
        AtlasClient client() { return {this, &Holder::onAtlas}; }
        std::vector<std::string> got;
        bool isThrowing = false;
    };

    void addAtlases(int count) {
        for (int i = 0; i < count; ++i) addAtlas("a" + std::to_string(i), {{"p" + std::to_string(i), 0, 0, 4, 4, 0}});
        initialize();
    }
    Atlas& atlas(int i) { return AssetsFixture::atlas("a" + std::to_string(i)); }
    BaseTextureAtlas* hold(int i) { return manager().loadTextureAtlas(atlas(i), holder.client()); }
    int drop(int i) { return manager().unloadAtlas(&atlas(i), holder.client()); }
    void holdAll(int count) {
        for (int i = 0; i < count; ++i) hold(i);
        loop.settle();
    }
    // Counts from a0 until the dictionary knows no further name, so the names must have no gaps.
    int countLoaded() {
        int loaded = 0;
        for (int i = 0; dictionary().getAtlas("a" + std::to_string(i)); ++i) loaded += atlas(i).loaded;
        return loaded;
    }

    Holder holder;
};

TEST_F(AssetManagerTest, TheLongestIdleAtlasMakesRoom) {
    addAtlases(FULL + 4);
    holdAll(FULL);
    for (int i : {7, 3, 5}) drop(i);
    EXPECT_EQ(countLoaded(), FULL) << "idle atlases stay until room is needed";
    // Using atlas 7 again makes it the latest to fall idle, so the order of leaving changes from
    // 7, 3, 5 to 3, 5, 7.
    EXPECT_TRUE(hold(7)) << "an idle atlas is used again without loading";
    drop(7);
    int next = FULL;
    for (const int gone : {3, 5, 7}) {
        EXPECT_TRUE(atlas(gone).loaded);
        hold(next++);
        loop.settle();
        EXPECT_FALSE(atlas(gone).loaded) << gone;
        EXPECT_EQ(countLoaded(), FULL);
    }
    // The three idle atlases are gone by now, so there is nothing to unload and the limit is
    // exceeded by one.
    hold(FULL + 3);
    loop.settle();
    EXPECT_EQ(countLoaded(), FULL + 1) << "an atlas in use is never unloaded";
}

TEST_F(AssetManagerTest, PreloadingHoldsNothing) {
    addAtlases(FULL + 1);
    manager().preloadTextureAtlas(atlas(FULL));
    loop.settle();
    EXPECT_TRUE(atlas(FULL).loaded);
    // The preloaded atlas has no client, so it has to make room when the others fill the limit.
    holdAll(FULL);
    EXPECT_FALSE(atlas(FULL).loaded);
    // With the limit reached by atlases in use, preloading must not go beyond it.
    manager().preloadTextureAtlas(atlas(FULL));
    loop.settle();
    EXPECT_FALSE(atlas(FULL).loaded);
    EXPECT_EQ(countLoaded(), FULL);
}

TEST_F(AssetManagerTest, WhoWaitsIsCalledOnceAndWhoLeftIsNot) {
    addAtlases(1);
    Holder gone, careless, second;
    careless.isThrowing = true;
    for (Holder* one : {&gone, &careless, &second, &second})
        EXPECT_EQ(manager().loadTextureAtlas(atlas(0), one->client()), nullptr);
    // Four requests are waiting, two of them from `second`; without `gone` three are left.
    // `second` is told once but has to unload twice.
    EXPECT_EQ(manager().unloadAtlas(&atlas(0), gone.client()), 3);
    loop.settle();
    EXPECT_EQ(files.reads, 1);
    EXPECT_THAT(gone.got, IsEmpty());
    EXPECT_THAT(second.got, ElementsAre("a0"));
    EXPECT_THAT(uncaught, ElementsAre("I can't draw this"));

    manager().unloadAtlas(&atlas(0), careless.client());
    for (int left : {1, 0}) EXPECT_EQ(manager().unloadAtlas(&atlas(0), second.client()), left);
    EXPECT_THROW(manager().unloadAtlas(&atlas(0), second.client()), std::logic_error);
    EXPECT_THROW(manager().unloadAtlas(nullptr, second.client()), std::logic_error);
}

TEST_F(AssetManagerTest, LoadingGoesOnAfterWhatCantBeRead) {
    addAtlas("a0", {{"p", 0, 0, 4, 4, 0}});
    files.put("/game/image/HDPI/a1" + std::string(HASH) + ".xml", "<TextureAtlas/>");
    addAtlas("a2", {{"q", 0, 0, 4, 4, 0}});
    initialize();
    // Removed after the dictionary has noted it, so the loss shows up when the atlas is loaded.
    std::filesystem::remove(files.folder + "/game/" + atlas(2).atfFile->path);
    struct Progress : Listener {
        void onProgress(int done, int all) { steps.emplace_back(done, all); }
        // The pair (0, 0) marks completion, so its place among the steps can be checked.
        void onComplete() { steps.emplace_back(0, 0); }
        std::vector<std::pair<int, int>> steps;
    } progress;
    manager().get_onLoadingProgressUpdateSignal().add(&progress, &Progress::onProgress);
    manager().get_onLoadingCompleteSignal().add(&progress, &Progress::onComplete);

    files.spoilt = 4;  // only the fifth try succeeds
    holdAll(3);
    EXPECT_THAT(holder.got, testing::UnorderedElementsAre("a0", "none", "none"));
    EXPECT_THAT(reported,
                testing::UnorderedElementsAre(HasSubstr("No atf file specified for a1 "), HasSubstr("does not exist")));
    EXPECT_THAT(progress.steps, ElementsAre(Pair(1, 3), Pair(2, 3), Pair(3, 3), Pair(0, 0)));
    EXPECT_TRUE(hold(0));
    EXPECT_THAT(uncaught, IsEmpty());
}

TEST_F(AssetManagerTest, WhatWasDownloadedDamagedGoesAndIsMissingAtTheNextStart) {
    const std::string path = "/player/image/HDPI/a0" + std::string(HASH);
    files.put(path + ".xml", xmlOf({{"p", 0, 0, 4, 4, 0}}));
    files.put(path + ".atf", "damaged");
    // The atlas comes from the storage folder here, whose damaged file is deleted after the failed
    // load.
    dictionary().initialize(FileDictionary::of({File::Storage, ""}, "image/HDPI/"));
    hold(0);
    loop.settle();
    EXPECT_THAT(holder.got, ElementsAre("none"));
    EXPECT_FALSE(files.exists(*atlas(0).atfFile));
}

TEST_F(AssetManagerTest, WhoAsksWhileAFailureIsToldWaitsForTheNextTry) {
    addAtlases(1);
    struct Insistent : Listener {
        void onAtlas() { test->hold(0); }
        AssetManagerTest* test;
    } first;
    first.test = this;
    // Spoils the whole first load. `holder` joins while that failure is being told and must not
    // hear of it: it gets "a0" from the second load and no "none" before it.
    files.spoilt = FileStreamStackLoader::MAX_RETRIES;
    manager().loadTextureAtlas(atlas(0), {&first, &Insistent::onAtlas});
    loop.settle();
    EXPECT_THAT(holder.got, ElementsAre("a0"));
}

}  // namespace
}  // namespace korvadia
