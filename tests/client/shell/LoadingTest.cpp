/*
 * Starts a practice game, drives it to the loading view and feeds it progress signals by hand, so
 * that the percentage on the page can be checked without real downloads. SIZE, AS and DPI from the
 * environment change the window, platform and density, which matters for the pictures that the
 * script takes at the end.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "account/MarketModel.h"
#include "assets/AssetManager.h"
#include "navigation/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "server/ErrorSignals.h"
#include "server/Errors.h"
#include "shell/LoadingSignals.h"

namespace korvadia {
namespace {

TEST(LoadingTest, ShowsHowFarPicturesAndDownloadsAre) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.language = "en";
    if (const char* size = std::getenv("SIZE")) std::sscanf(size, "%dx%d", &settings.width, &settings.height);
    if (const char* as = std::getenv("AS")) settings.platform = as;
    if (const char* as = std::getenv("DPI")) settings.dpi = std::atof(as);
    PracticeGame game{settings};
    std::ostringstream said;
    Script script{game, said, "/tmp/sh"};
    script.run("until \"Log in\"");
    auto& injector = game.get_injector();
    injector.get<NavigationSignal>().dispatch(make<NavigationChain>(ViewStates::LOADING));
    injector.get<AssetManager>().get_onLoadingProgressUpdateSignal().dispatch(3, 4);
    game.pass(0.1);
    EXPECT_TRUE(script.isShown("Loading... 75%"));
    injector.get<AssetManager>().get_onLoadingProgressUpdateSignal().dispatch(1, 1);
    injector.get<DownloaderProgressSignal>().dispatch(250, 1000);
    game.pass(3);
    // The mean of 1/1 pictures and 250/1000 downloaded is 62.5 percent, of which the page shows
    // the whole part.
    EXPECT_TRUE(script.isShown("Loading... 62%"));
    script.run("shot loading.png");
    injector.get<ErrorSignal>().dispatch(make<CaughtErrorWhileLoggedIn>("x"));
    game.pass(3);
    script.run("shot error.png");
}

}  // namespace
}  // namespace korvadia
