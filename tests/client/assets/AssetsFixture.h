/*
 * Gives the asset tests a game in temporary folders and a stage whose pixels can be read. Tests
 * write atlases and metadata with `addAtlas` and `addMetadata`, then call `initialize`, which
 * builds the dictionary from them. Images on the stage load their atlases through the services
 * while the loop runs, and errors are gathered in `reported` and `uncaught`.
 */
#pragma once

#include <gmock/gmock.h>

#include <atomic>
#include <filesystem>
#include <fstream>

#include "core/Loop.h"
#include "device/DesktopFiles.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "support/AssetServices.h"
#include "support/OffscreenWindow.h"
#include "support/PlayerFiles.h"
#include "support/TestAtlas.h"

namespace korvadia {

// Both folders with the game's files, which are deleted after the test. `spoilt` makes the next reads of textures fail.
struct AssetFiles : DesktopFiles {
    // Delegates, because the base class needs the folder's name before the member `folder` exists.
    AssetFiles() : AssetFiles(PlayerFiles::newFolder()) {}
    explicit AssetFiles(const std::string& folder)
        : DesktopFiles(folder + "/game", folder + "/player"), folder(folder) {}
    ~AssetFiles() override { std::filesystem::remove_all(folder); }

    FileBytes openRaw(const File& file) const override {
        ++reads;
        // The count goes down by one for a spoilt read; once it is 0, the real files are read.
        return spoilt > 0 && spoilt-- > 0 ? std::string("spoilt") : DesktopFiles::openRaw(file);
    }
    std::uint64_t freeSpace() const override { return space.value_or(DesktopFiles::freeSpace()); }
    std::unique_ptr<Writer> writer(const File& file) override {
        // Refuses pictures alone, so lists in other folders can still be written.
        if (isFull && file.path.starts_with("image/")) throw FileError("No space left");
        return DesktopFiles::writer(file);
    }
    // The path starts with the folder of the game or the player, and an existing file is replaced.
    void put(const std::string& path, const std::string& content) const {
        std::filesystem::create_directories(std::filesystem::path(folder + path).parent_path());
        std::ofstream(folder + path, std::ios::binary) << content;
    }

    const std::string folder;
    mutable std::atomic<int> reads = 0, spoilt = 0;
    std::optional<std::uint64_t> space;
    bool isFull = false;
};

// A stage with small pictures in the game's own format.
struct AssetsFixture : testing::Test, Listener {
    static constexpr const char* HASH = "_00112233445566778899aabbccddeeff";

    explicit AssetsFixture(int width = 200, int height = 200) : window(width, height) {
        loop.drive(0);
        // Static values outlive a test, so a scale set by the last one must be put back.
        KorvaDeviceCapabilities::upscaling = KorvaDeviceCapabilities::totalScale = 1;
        injector.get<LogErrorSignal>().add(this, &AssetsFixture::onError);
        loop.uncaughtError.add(this, &AssetsFixture::onUncaught);
    }

    void onError(const std::exception& error) { reported.push_back(error.what()); }
    void onUncaught(std::exception_ptr error) {
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& known) {
            uncaught.push_back(known.what());
        }
    }

    void addAtlas(const std::string& id, const std::vector<TestRegion>& regions) {
        files.put("/game/image/HDPI/" + id + HASH + ".xml", xmlOf(regions));
        files.put("/game/image/HDPI/" + id + HASH + ".atf", atfOf(regions));
    }
    void addMetadata(const std::string& json) {
        files.put("/game/image/HDPI/meta" + std::string(HASH) + ".json", json);
    }
    void initialize() { dictionary().initialize(FileDictionary::of({File::Application, ""}, "image/HDPI/")); }

    AssetManager& manager() { return injector.get<AssetManager>(); }
    TextureIdDictionary& dictionary() { return injector.get<TextureIdDictionary>(); }
    Atlas& atlas(std::string_view id) { return *dictionary().getAtlas(id); }
    // A step of no time draws the stage as it is now and doesn't move clips on.
    Color pixel(int x, int y) {
        stage.step(0);
        return stage.pixelAt(x, y);
    }

    // The members are destroyed in reverse order: the stage goes before its window, and both
    // before the services, the files and the loop.
    Loop loop;
    AssetFiles files;
    std::vector<std::string> reported, uncaught;
    AssetServices injector;
    OffscreenWindow window;
    Stage stage{window};
};

}  // namespace korvadia
