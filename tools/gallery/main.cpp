// Every control in every state, in the game's look. With --shot DIR its pages are saved there as pictures.

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "Look.h"
#include "Pages.h"
#include "device/SdlWindow.h"
#include "stage/Fonts.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

using namespace korvadia;

namespace {

struct Density {
    const char* name;
    double scale;
};
constexpr Density DENSITIES[]{{"HDPI", 1}, {"MDPI", 0.75}, {"LDPI", 0.5}};

void addFonts(const std::string& folder) {
    for (const char* face : {"Regular", "Bold", "Italic"}) Fonts::add("Calibri", folder + "/Carlito-" + face + ".ttf");
    Fonts::add("Trajan", folder + "/Cinzel-Bold.ttf");
    Fonts::add("Trajan", folder + "/LinLibertine-Bold.otf", Fonts::Letters::capitals);
}

struct Gallery : Listener {
    Gallery(Loop& loop, Window& window, const std::string& assets, const Density& density)
        : loop(loop), stage(window), look(assets, density.name, density.scale), theme(stage) {
        look.applyTo(theme);
        window.closing.add(this, &Gallery::onClosing);
        window.keyUp.add(this, &Gallery::onKey);
        screen = stage.add<GalleryScreen>();
        fit();
        stage.resized.add(this, &Gallery::fit);
    }
    void fit() { screen->resize(stage.get_stageWidth(), stage.get_stageHeight()); }
    void onClosing() { loop.stop(); }
    void onKey(KeyEvent& event) {
        if (event.code == Key::Back && screen->goBack()) event.preventDefault();
    }

    Loop& loop;
    Stage stage;
    Look look;
    Theme theme;
    GalleryScreen* screen;
};

void savePages(Loop& loop, Sleeper& sleeper, const std::string& assets, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    loop.drive(0);
    for (const Density& density : DENSITIES) {
        SdlWindow window(loop, sleeper, {"Gallery", int(640 * density.scale), int(960 * density.scale)});
        Gallery gallery(loop, window, assets, density);
        const auto save = [&](const std::string& name) {
            for (int frame = 0; frame < 30; ++frame) gallery.stage.step(0.02);
            const auto path = folder / (std::string(density.name) + "-" + name + ".png");
            gallery.stage.savePicture(path.string());
            std::puts(path.c_str());
        };
        for (int page = 0; page < GalleryScreen::countPages(); ++page) {
            gallery.screen->showPage(page);
            save(std::to_string(page + 1));
            if (page == 0) {
                gallery.stage.touch(1, TouchPhase::began, {px(190), px(235)}, 0);
                save("1-pressed");
                gallery.stage.touch(1, TouchPhase::ended, {-1, -1}, 100);
            }
            if (gallery.screen->scrollDown()) save(std::to_string(page + 1) + "-end");
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    const auto program = std::filesystem::canonical("/proc/self/exe");
    const std::string assets = program.parent_path().parent_path().parent_path() / "assets";
    const bool isShot = count == 3 && std::string(arguments[1]) == "--shot";
    if (count > 1 && !isShot) return std::fputs("gallery [--shot FOLDER]\n", stderr), 1;
    if (isShot) setenv("SDL_VIDEODRIVER", "offscreen", 1);

    Loop loop;
    Sleeper sleeper(loop);
    loop.set_sleeper(&sleeper);
    addFonts(assets + "/fonts");
    if (isShot) {
        savePages(loop, sleeper, assets, arguments[2]);
        return 0;
    }
    SdlWindow window(loop, sleeper, {"Korvadia: gallery of controls"});
    Gallery gallery(loop, window, assets, DENSITIES[0]);
    gallery.stage.start();
    loop.run();
}
