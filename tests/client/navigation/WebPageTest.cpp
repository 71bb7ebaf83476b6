/*
 * Opens a screen that wraps a web page, once as on a desktop and once as on a phone. The fixture
 * wires a small screen and its mediator into the game, and each test reaches them through
 * NavigationSignal. Without a ScriptedWebView the address goes to the browser; with one, the page
 * is shown inside the frame.
 */
#include "device/Window.h"
#include "device/scripted/ScriptedWebView.h"
#include "messages/DialogData.h"
#include "messages/ViewStates.h"
#include "support/GameTest.h"
#include "widgets/webview/BaseWebViewScreen.h"

namespace korvadia {

namespace {

constexpr auto MYTHS = ViewStates::OVERLAY_FRAME / "Myths";

struct Myths : BaseWebViewScreen {
    std::string getWindowTitle() const override { return "Myths"; }
};

struct MythsMediator : BaseWebViewMediator<Myths> {
    void onRegister() override {
        BaseWebViewMediator::onRegister();
        _view->set_url("https://myths.example/");
    }
};

class WebPageTest : public GameTest {
protected:
    WebPageTest() {
        settings.wire = [](Wiring& wiring) { wiring.screen<Myths, MythsMediator>(MYTHS); };
    }
    void openPage() {
        game().inTurn([&] { get<NavigationSignal>().to(MYTHS); });
        rest();
    }
};

TEST_F(WebPageTest, ADesktopOpensItInTheBrowser) {
    enter();
    std::vector<std::string> opened;
    game().device.window.addressOpened.add(this, [&](const std::string& url) { opened.push_back(url); });
    openPage();
    see("Myths");
    shot("web-page-in-browser");
    tap("Open again");
    // One address comes from opening the page, the other from the tap.
    EXPECT_EQ(opened, std::vector<std::string>(2, "https://myths.example/"));
}

TEST_F(WebPageTest, APhoneShowsItInTheFrameUntilADialogComes) {
    enter();
    // Nothing else in the set-up differs from the desktop test, so this object alone makes the
    // page stay in the game.
    ScriptedWebView webView;
    openPage();
    const Rect paper = find<Myths>()->boundsIn(nullptr);
    EXPECT_EQ(webView.viewPort, stage().inWindow(paper));
    EXPECT_FALSE(shows("in your browser"));
    game().inTurn([&] { get<ShowDialogSignal>().dispatch(make<DialogData>("A question", "And its text")); });
    EXPECT_FALSE(webView.isAttached());
    tap("OK");
    back();

    openPage();
    EXPECT_TRUE(webView.isAttached());
    back();
    EXPECT_FALSE(webView.isAttached());
    const std::string page = "https://myths.example/", none = "about:blank";
    // Each opening loads the page. The dialog and the first back() together add a single blank
    // page.
    EXPECT_EQ(webView.urls, (std::vector{page, none, page, none}));
}

}  // namespace

}  // namespace korvadia
