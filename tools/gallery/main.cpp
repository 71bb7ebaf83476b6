// Every control in every state, in the game's look. With --shot its pages are saved as pictures: all of them, or those
// that are named.

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "assets/FileDictionary.h"
#include "assets/TextureIdDictionary.h"
#include "core/Context.h"
#include "device/DesktopFiles.h"
#include "device/DeviceProfile.h"
#include "device/SdlWindow.h"
#include "foundation/Wiring.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/GettextHelper.h"
#include "playtest/gallery/GalleryScreen.h"
#include "playtest/gallery/Notices.h"
#include "shell/Features.h"
#include "stage/Fonts.h"
#include "stage/Stage.h"
#include "ui/KorvaTheme.h"
#include "ui/forms/KorvaFormTheme.h"

using namespace korvadia;

namespace {

// The folder must hold all these files. Text that asks for Calibri, Arial or Trajan is drawn from
// what is registered here, so the names on the left have to match those the themes use.
void addFonts(const std::string& folder) {
    for (const char* face : {"Regular", "Bold", "Italic"}) Fonts::add("Calibri", folder + "/Carlito-" + face + ".ttf");
    for (const char* face : {"Carlito-Regular", "DejaVuSans"}) Fonts::add("Arial", folder + "/" + face + ".ttf");
    Fonts::add("Trajan", folder + "/Cinzel-Bold.ttf");
    Fonts::add("Trajan", folder + "/LinLibertine-Bold.otf", Fonts::Letters::capitals);
}

// Loop and window are held by reference and must outlive this. Members are destroyed in reverse
// order, so the themes go before the stage, and the stage before the context.
struct Gallery : Listener {
    Gallery(Loop& loop, Window& window) : loop(loop), stage(window) {
        KorvaDeviceCapabilities::initialize({});
        // Has to come before the injector is asked for anything below.
        wireFeatures(context);
        GettextHelper::initializeGettext("de_DE");
        context.injector.get<TextureIdDictionary>().initialize(
            FileDictionary::of({File::Application, ""}, KorvaTheme::get_baseTexturePath()));
        // The themes are built here and not in the initializer list, because the looks come from
        // the injector, which is wired only in this body.
        theme.emplace(stage, context.injector.get<Looks>());
        formTheme.emplace(stage);
        stage.addLife(&context.mediators);
        window.closing.add(this, &Gallery::onClosing);
        window.keyUp.add(this, &Gallery::onKey);
        screen = stage.add<GalleryScreen>(context.injector);
        // Gives the screen its first size; the listener added next only hears of later changes.
        fit();
        stage.resized.add(this, &Gallery::fit);
    }
    ~Gallery() {
        // The screen leaves while the mediators are still attached to the stage and the context is
        // still whole.
        screen->removeFromParent(true);
        stage.removeLife(&context.mediators);
    }
    void fit() { screen->resize(stage.get_stageWidth(), stage.get_stageHeight()); }
    void onClosing() { loop.stop(); }
    void onKey(KeyEvent& event) {
        // The event is only claimed if there was a page to go back from. Otherwise the window's
        // own handling of the key goes on.
        if (event.code == Key::Back && screen->goBack()) event.preventDefault();
    }

    Loop& loop;
    Context context;
    Stage stage;
    std::optional<KorvaTheme> theme;
    std::optional<KorvaFormTheme> formTheme;
    GalleryScreen* screen;
};

void savePages(Loop& loop, Sleeper& sleeper, const std::filesystem::path& folder, std::span<char*> names) {
    constexpr struct {
        const char* name;
        int width, height;
    } SCREENS[]{{"phone", 640, 1136}, {"small", 320, 480}, {"tablet", 1200, 1600}};
    // No names means everything is wanted. The comparison is with a std::string, so it goes by the
    // letters and not by the pointers.
    const auto isWanted = [&](const std::string& name) { return names.empty() || std::ranges::count(names, name); };
    std::filesystem::create_directories(folder);
    loop.drive(1'800'000'000'000);
    for (auto& [device, width, height] : SCREENS) {
        SdlWindow window(loop, sleeper, {"Gallery", width, height});
        // Each size gets a fresh window and gallery, so no page or scroll position carries over
        // from the last one.
        Gallery gallery(loop, window);
        const auto save = [&](const std::string& name) {
            // Loop and stage are moved by hand and have to keep step: 400 in the one is 0.4 in the
            // other. Three rounds make 1200 and 1.2 before the picture is taken.
            for (int frame = 0; frame < 3; ++frame) {
                loop.advance(400);
                gallery.stage.step(0.4);
            }
            // The inner brackets make a std::string first, as two plain character pointers can't
            // be added. Contents on the phone becomes phone-Contents.png.
            const auto path = folder / (device + ("-" + name) + ".png");
            gallery.stage.savePicture(path.string());
            std::puts(path.c_str());
        };
        for (auto& name : GalleryScreen::pageNames()) {
            if (!isWanted(name)) continue;
            gallery.screen->showPage(name);
            int part = 1;
            // Saves before it scrolls, so a page that doesn't scroll still gets its "-1". If
            // scrollDown succeeds twice, there are parts 1, 2 and 3.
            do save(name + "-" + std::to_string(part++));
            while (gallery.screen->scrollDown());
        }
        // Leaves the last page shown, so that the contents are on screen for the next picture.
        gallery.screen->goBack();
        if (isWanted("Contents")) save("Contents");
        for (auto& notice : Notice::all()) {
            if (!isWanted(notice.name)) continue;
            auto* const layer = gallery.stage.add<NoticeLayer>(notice);
            save(notice.name);
            // Without this the notice would still be on the stage in the next picture.
            layer->removeFromParent(true);
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    const auto program = std::filesystem::canonical("/proc/self/exe");
    // Goes up three levels from the real program file: /a/build/tools/gallery gives /a/assets,
    // whatever the working directory.
    const std::string assets = program.parent_path().parent_path().parent_path() / "assets";
    const bool isShot = count >= 3 && std::string(arguments[1]) == "--shot";
    if (count > 1 && !isShot) return std::fputs("gallery [--shot FOLDER [PAGE...]]\n", stderr), 1;
    // Must be set before the first window, since SDL reads it when its video starts.
    if (isShot) setenv("SDL_VIDEODRIVER", "offscreen", 1);

    Loop loop;
    Sleeper sleeper(loop);
    loop.set_sleeper(&sleeper);
    DesktopFiles files(assets, assets);
    DeviceProfile profile;
    addFonts(assets + "/fonts");
    if (isShot) {
        // With nothing after the folder this range is empty, which means all pages.
        savePages(loop, sleeper, arguments[2], {arguments + 3, arguments + count});
        return 0;
    }
    SdlWindow window(loop, sleeper, {"Korvadia: gallery of controls"});
    Gallery gallery(loop, window);
    gallery.stage.start();
    loop.run();
}
