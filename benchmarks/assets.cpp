// A screen full of pictures is complete at once, even if none of its atlases was loaded before.
#include <algorithm>

#include "Report.h"
#include "assets/AssetLoadedImage.h"
#include "core/Loop.h"
#include "device/DesktopFiles.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "support/AssetServices.h"
#include "support/OffscreenWindow.h"
#include "support/PlayerFiles.h"

namespace korvadia::bench {
namespace {

constexpr const char* ATLASES[]{"icons-buildings", "icons-powers", "icons-reports", "icons-research",
                                "icons-resources", "icons-tabs",   "icons-units",   "hud",
                                "main-menu",       "market",       "island-quests", "ringmenu"};
constexpr int PICTURES_EACH = 5;

struct Screen : Listener {
    Screen() {
        const File game{File::Application, ""};
        auto index = FileDictionary::of(game, "image/HDPI/");
        index.merge(FileDictionary::of(game, "image/map/"));
        // Only the dictionary's work is timed here; gathering the two folders' files is already
        // done.
        indexing = fastest(1, [&] { injector.get<TextureIdDictionary>().initialize(index); });
        for (const char* name : ATLASES) {
            const auto atlas = injector.get<TextureIdDictionary>().getAtlas(name);
            const auto regions = atlas->xml.children("SubTexture");
            // Spreads the choice over the whole atlas. Multiplying before dividing keeps it even:
            // of 7 regions it takes 0, 1, 2, 4 and 5. An atlas with fewer than five regions gives
            // some names twice.
            for (int i = 0; i < PICTURES_EACH; ++i)
                names.emplace_back(regions[regions.size() * i / PICTURES_EACH].attribute("name"));
        }
        // Draws something first, as the game would have: this makes the first page in the GPU's memory.
        const std::uint8_t white[4]{255, 255, 255, 255};
        stage.add<Image>(Texture::fromPixels(1, 1, white));
        stage.clock().add(make<Tween>(this, 60));  // keeps the frame rate high, as otherwise no delay would be noticed
        stage.onFrame.add(this, &Screen::onFrame);
        stage.start();
        // Lets the first frames pass before anything is measured; show() then clears the slowest
        // one.
        for (int i = 0; i < 10; ++i) loop.turn();
    }
    void onFrame(double seconds) { slowest = std::max(slowest, seconds * 1000); }

    // Returns when no image is loading any more and one further frame has been drawn, so the time
    // includes bringing the pictures to the screen.
    void show() {
        slowest = 0;
        std::vector<AssetLoadedImage*> images;
        for (const std::string& name : names) {
            images.push_back(stage.add<AssetLoadedImage>(name));
            // The size is taken after the image was added, so the first one stands in column 1 and
            // the eighth starts the next row in column 0.
            images.back()->place(images.size() % 8 * 75, images.size() / 8 * 110);
        }
        while (std::ranges::any_of(images, &AssetLoadedImage::get_isLoading)) loop.turn();
        drawFrame();
    }
    // Waits for the count of drawn frames to rise, as a turn of the loop need not draw one.
    void drawFrame() {
        stage.changed();
        const int before = stage.get_drawnFrames();
        while (stage.get_drawnFrames() == before) loop.turn();
    }

    // The order of these members matters: the files need the player's folder and the stage needs
    // the window, so each comes after what it uses. They are destroyed in reverse.
    Loop loop;
    PlayerFiles player;
    DesktopFiles files{KORVADIA_SOURCE "/build/assets", player.folder};
    AssetServices injector;
    OffscreenWindow window{640, 960};
    Stage stage{window};
    std::vector<std::string> names;
    double indexing = 0, slowest = 0;
};

int measure() {
    double all = 1e9, indexing = 1e9;
    std::vector<double> heldUp;
    for (int run = 0; run < 10; ++run) {
        // A new screen for each run, with its own services and stage, so that no run profits from
        // atlases that an earlier one loaded.
        Screen screen;
        all = std::min(all, fastest(1, [&] { screen.show(); }));
        for (int i = 0; i < 3; ++i) screen.drawFrame();  // the following frames tell how long the pictures took
        // Subtracts the usual length of a frame, about 16.7 ms, so a longest frame of 22.7 ms
        // counts as held up by 6. If no frame reported any time, the run counts as infinitely slow
        // and not as perfect.
        heldUp.push_back(screen.slowest > 0 ? screen.slowest - 1000.0 / 60 : INFINITY);
        indexing = std::min(indexing, screen.indexing);
        if (run == 0) screen.stage.savePicture(KORVADIA_SOURCE "/build/assets.png");
    }
    std::ranges::sort(heldUp);
    Report report("60 pictures from 12 atlases");
    report.atMost("on the screen, nothing loaded before", all, "ms", 100);
    // Of the ten sorted values this is the sixth, the upper of the two in the middle.
    report.atMost("a frame held up meanwhile, the longest (median)", heldUp[heldUp.size() / 2], "ms", 8);
    report.info("reading the names of all pictures", indexing, "ms");
    return report.status();
}

}  // namespace
}  // namespace korvadia::bench

int main() { return korvadia::bench::measure(); }
