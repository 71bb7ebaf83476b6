// Every control in every state, in the game's look. With --shot DIR its pages are saved there as pictures.

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "Notices.h"
#include "Pages.h"
#include "assets/FileDictionary.h"
#include "assets/TextureIdDictionary.h"
#include "core/Context.h"
#include "device/DesktopFiles.h"
#include "device/DeviceProfile.h"
#include "device/SdlWindow.h"
#include "foundation/Wiring.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/GettextHelper.h"
#include "shell/Features.h"
#include "stage/Fonts.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/KorvaTheme.h"
#include "ui/StyleTokens.h"
#include "ui/buttons/ButtonInitializer.h"
#include "ui/forms/KorvaFormTheme.h"

using namespace korvadia;

namespace {

void addFonts(const std::string& folder) {
    for (const char* face : {"Regular", "Bold", "Italic"}) Fonts::add("Calibri", folder + "/Carlito-" + face + ".ttf");
    for (const char* face : {"Carlito-Regular", "DejaVuSans"}) Fonts::add("Arial", folder + "/" + face + ".ttf");
    Fonts::add("Trajan", folder + "/Cinzel-Bold.ttf");
    Fonts::add("Trajan", folder + "/LinLibertine-Bold.otf", Fonts::Letters::capitals);
}

struct Gallery : Listener {
    Gallery(Loop& loop, Window& window) : loop(loop), stage(window) {
        KorvaDeviceCapabilities::initialize({});
        wireFeatures(context);
        GettextHelper::initializeGettext("de_DE");
        context.injector.get<TextureIdDictionary>().initialize(
            FileDictionary::of({File::Application, ""}, KorvaTheme::get_baseTexturePath()));
        theme.emplace(stage, context.injector.get<Looks>());
        formTheme.emplace(stage);
        theme->set<Radio>("tab", tab);
        window.closing.add(this, &Gallery::onClosing);
        window.keyUp.add(this, &Gallery::onKey);
        screen = stage.add<GalleryScreen>();
        fit();
        stage.resized.add(this, &Gallery::fit);
    }
    static void tab(Radio& radio) {
        KorvaButtonInitializer::apply(StyleTokens("TAB_BUTTON_HORIZONTAL ICON_POSITION_TOP"), radio);
        radio.set_labelFactory(DefaultInitializer::labelFactory("BADGE_TEXT BEIGE_TEXT BOLD"));
        radio.set_align(Align::center);
        radio.set_gap(0);
    }
    void fit() { screen->resize(stage.get_stageWidth(), stage.get_stageHeight()); }
    void onClosing() { loop.stop(); }
    void onKey(KeyEvent& event) {
        if (event.code == Key::Back && screen->goBack()) event.preventDefault();
    }

    Loop& loop;
    Context context;
    Stage stage;
    std::optional<KorvaTheme> theme;
    std::optional<KorvaFormTheme> formTheme;
    GalleryScreen* screen;
};

void savePages(Loop& loop, Sleeper& sleeper, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    loop.drive(0);
    for (const int width : {640, 480, 320}) {
        SdlWindow window(loop, sleeper, {"Gallery", width, width * 3 / 2});
        Gallery gallery(loop, window);
        const auto save = [&](const std::string& name) {
            for (int frame = 0; frame < 30; ++frame) {
                loop.settle();
                gallery.stage.step(0.02);
            }
            const auto path = folder / (std::string(KorvaDeviceCapabilities::dpiType) + "-" + name + ".png");
            gallery.stage.savePicture(path.string());
            std::puts(path.c_str());
        };
        for (int page = 0; page < GalleryScreen::countPages(); ++page) {
            gallery.screen->showPage(page);
            save(std::to_string(page + 1));
            if (page == 0) {
                gallery.stage.touch(1, TouchPhase::began, {double(scaled(190)), double(scaled(235))}, 0);
                save("1-pressed");
                gallery.stage.touch(1, TouchPhase::ended, {-1, -1}, 100);
            }
            if (gallery.screen->scrollDown()) save(std::to_string(page + 1) + "-end");
        }
        for (auto& notice : Notice::all()) {
            auto* const layer = gallery.stage.add<NoticeLayer>(notice);
            save(notice.name);
            layer->removeFromParent(true);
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
    DesktopFiles files(assets, assets);
    DeviceProfile profile;
    addFonts(assets + "/fonts");
    if (isShot) {
        savePages(loop, sleeper, arguments[2]);
        return 0;
    }
    SdlWindow window(loop, sleeper, {"Korvadia: gallery of controls"});
    Gallery gallery(loop, window);
    gallery.stage.start();
    loop.run();
}
