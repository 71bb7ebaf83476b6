#include <gmock/gmock.h>
#include <malloc.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "assets/AssetManager.h"
#include "messages/DialogData.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "shell/Application.h"
#include "stage/Stage.h"
#include "ui/dialogs/ExternalLinks.h"

namespace korvadia {
namespace {

// The whole game, played as a player does.
class StartTest : public testing::Test {
protected:
    static PracticeGameSettings inEnglish() {
        PracticeGameSettings settings;
        settings.language = "en";
        settings.assets = KORVADIA_SOURCE "/build/assets";
        return settings;
    }
    ~StartTest() override { EXPECT_THAT(game.servers.complaints(), testing::IsEmpty()); }

    void play(const std::string& lines) {
        std::istringstream all(lines);
        for (std::string line; std::getline(all, line);) script.run(line);
    }
    int wood() {
        const auto texts = script.visibleTexts();
        for (auto& text : texts)
            if (text.text.find_first_not_of("0123456789") == std::string::npos) return std::stoi(text.text);
        ADD_FAILURE() << "no stock is shown";
        return 0;
    }

    PracticeGame game{inEnglish()};
    std::ostringstream said;
    Script script{game, said, testing::TempDir()};
};

TEST_F(StartTest, AGuestIsInHisTownByOneTap) {
    play("until \"Play as guest\"\n tap \"Play as guest\"\n until \"Your towns\"");
    const int before = wood();
    play("wait 900");
    EXPECT_GT(wood(), before);
    play("calls");
    EXPECT_THAT(said.str(), testing::HasSubstr("loginFinished"));
}

TEST_F(StartTest, TheStageKeepsItsSizeInAnyWindow) {
    play("until \"Log in\"");
    game.get_injector().get<ShowDialogSignal>().dispatch(make<DialogData>("Delphi", "What shall be?"));
    game.pass(0.5);
    for (const auto& [width, height] : {std::pair{900, 700}, {500, 900}}) {
        game.device.window.resize(width, height);
        game.loop.turn(0);  // the window tells it
        game.pass(0.5);
        const Rect stage = game.get_stage().localBounds();
        EXPECT_EQ(stage.height, 960);
        for (auto& text : script.visibleTexts())
            EXPECT_EQ(text.place.intersected(stage), text.place) << text.text << " at " << width;
    }
    play("tap \"OK\"");
}

TEST_F(StartTest, TheBackKeyLeadsFromFormsAndWorldsBackToTheStart) {
    play("until \"Log in\"\n tap \"Log in\"\n until \"Password\"\n key back\n until \"guest\"\n key back\n wait 1");
    play("tap \"guest\"\n until \"Your towns\"\n key back\n wait 1\n key back\n until \"guest\"");
}

TEST_F(StartTest, ReturnLeadsFromTheNameThroughThePasswordToTheServer) {
    play("until \"Log in\"\n tap \"Log in\"\n tap \"Player name\"\n type \"Leonidas\"\n key return");
    play("type \"sparta\"\n key return\n until \"password is wrong\"\n calls");
    EXPECT_THAT(said.str(), testing::HasSubstr("Leonidas"));
}

TEST(FirstStartTest, IsCountedOnceForAnInstallation) {
    PracticeGameSettings settings;
    settings.platform = "ios";
    settings.language = "en";
    settings.assets = KORVADIA_SOURCE "/build/assets";
    PracticeGame game(settings);
    game.pass(1);
    game.restart();
    game.pass(1);
    EXPECT_EQ(game.device.attribution.registered, 1);
}

TEST(FirstStartTest, GoesOnOnceThePicturesCanBeRead) {
    namespace fs = std::filesystem;
    const fs::path built = fs::absolute(KORVADIA_SOURCE "/build/assets");
    const fs::path assets = fs::path(testing::TempDir()) / "half-installed";
    fs::remove_all(assets);
    fs::create_directories(assets / "image/HDPI");
    for (const char* whole : {"fonts", "logo", "image/map"}) fs::create_symlink(built / whole, assets / whole);
    for (auto& file : fs::directory_iterator(built / "image/HDPI"))
        fs::create_symlink(file.path(), assets / "image/HDPI" / file.path().filename());
    const fs::path broken = assets / ("image/HDPI/olives_" + std::string(32, '0') + ".xml");
    std::ofstream(broken) << "<TextureAtlas><Sub";

    PracticeGameSettings settings;
    settings.language = "en";
    settings.assets = assets;
    PracticeGame game(settings);
    std::ostringstream said;
    Script script(game, said);
    script.run("until \"An error occurred while loading the data\"");
    fs::remove(broken);
    script.run("tap \"Retry\"");
    script.run("until \"Log in\"");
    fs::remove_all(assets);
}

TEST_F(StartTest, TicksFastOnlyWhileSomethingMoves) {
    play("until \"Log in\"\n wait 1");
    const Stage& stage = game.get_stage();
    EXPECT_EQ(stage.get_frameRate(), Application::FRAMERATE_DEFAULT);
    game.get_injector().get<ToastNotificationSignal>().dispatch("Welcome");
    game.pass(0.2);
    EXPECT_EQ(stage.get_frameRate(), Application::FRAMERATE_ANIMATION);
    game.pass(1);
    EXPECT_EQ(stage.get_frameRate(), Application::FRAMERATE_DEFAULT);
}

TEST_F(StartTest, RestsInTheBackgroundAndKeepsTheLastWish) {
    play("until \"guest\"\n tap \"guest\"\n until \"Your towns\"");
    Stage& stage = game.get_stage();
    auto& navigate = game.get_injector().get<NavigationSignal>();
    game.device.window.deactivated.dispatch();
    play("calls");
    said.str("");
    const int frames = stage.get_drawnFrames();
    navigate.dispatch(make<NavigationChain>(ViewStates::CITY));
    navigate.dispatch(make<NavigationChain>(ViewStates::LOADING));
    play("wait 60\n calls");
    EXPECT_EQ(said.str(), "");
    EXPECT_EQ(stage.get_drawnFrames(), frames);
    game.device.window.activated.dispatch();
    game.pass(0.5);
    EXPECT_FALSE(script.isShown("Your towns"));
    EXPECT_GT(stage.get_drawnFrames(), frames);
}

TEST_F(StartTest, TheLoadingScreenShowsHowFarPicturesAndDownloadsAre) {
    play("until \"Log in\"");
    auto& injector = game.get_injector();
    auto& pictures = injector.get<AssetManager>().get_onLoadingProgressUpdateSignal();
    injector.get<NavigationSignal>().dispatch(make<NavigationChain>(ViewStates::LOADING));
    game.pass(0.1);
    pictures.dispatch(3, 4);
    play("until \"Loading... 75%\"");
    pictures.dispatch(1, 1);
    injector.get<DownloaderProgressSignal>().dispatch(250, 1000);
    play("until \"Loading... 62%\"");
}

// Objects that stay behind at every logout would add up.
TEST_F(StartTest, AVisitToAWorldLeavesNothingBehind) {
    const auto visit = [&] {
        play("until \"guest\"\n tap \"guest\"\n until \"Your towns\"\n tap \"Leave world\"\n until \"guest\"\n wait 3");
        game.servers.takeCalls();
    };
    const auto countViews = [&] {
        said.str("");
        play("tree");
        return std::ranges::count(said.str(), '\n');
    };
    visit();
    visit();
    const auto views = countViews();
    const auto memory = mallinfo2().uordblks;
    for (int i = 0; i < 10; ++i) visit();
    EXPECT_EQ(countViews(), views);
    EXPECT_LT(mallinfo2().uordblks, memory + (256 << 10));
}

TEST_F(StartTest, AnErrorThatNobodyCaughtIsShownAndTheGameGoesOn) {
    play("until \"Log in\"");
    game.loop.post([] { throw std::runtime_error("out of olives"); });
    play("until \"An unexpected error occurred\"\n tap \"Restart\"\n wait 1");
    EXPECT_FALSE(script.isShown("An unexpected error occurred"));
    play("tap \"Log in\"\n until \"Password\"");
}

TEST_F(StartTest, ALinkOpensOnlyWhenThePlayerAgrees) {
    struct Browser : Listener {
        void open(const std::string& url) { opened += url; }
        std::string opened;
    } browser;
    game.device.window.addressOpened.add(&browser, &Browser::open);
    play("until \"Log in\"");
    auto& link = game.get_injector().get<OpenExternalLinkSignal>();
    link.dispatch("https://no.example");
    play("tap \"Cancel\"");
    link.dispatch("https://yes.example");
    play("tap \"OK\"");
    EXPECT_EQ(browser.opened, "https://yes.example");
}

TEST_F(StartTest, ADialogAnswersOnceAndAnotherMeanwhileIsDropped) {
    struct Player : Listener {
        void onConfirm() { ++confirmed; }
        void onCancel() { ++cancelled; }
        int confirmed = 0, cancelled = 0;
    } player;
    play("until \"Log in\"");
    const auto ask = [&](const char* headline) {
        auto data = make<DialogData>(headline, "Shall it be?", Callable<>(&player, &Player::onConfirm));
        data->cancelCallback = {&player, &Player::onCancel};
        game.get_injector().get<ShowDialogSignal>().dispatch(data);
        game.pass(0.1);
    };
    ask("First");
    ask("Second");
    EXPECT_FALSE(script.isShown("Second"));
    play("tap \"OK\"");
    EXPECT_EQ(player.confirmed, 1);
    ask("Third");
    play("tap \"Cancel\"");
    EXPECT_EQ(player.cancelled, 1);
    EXPECT_FALSE(script.isShown("Third"));
}

}  // namespace
}  // namespace korvadia
