/*
 * Switches the login screen between a paper frame, a panel over a shade, and neither of them while
 * loading. The show methods create fresh content and pass it to showOnPaper or showInPanel, which
 * both let showParts set what is visible. That also requests a new layout, and draw then decides
 * from the place of the paper whether the game's name and the emblem have room.
 */
#include "screens/login/LoginScreen.h"

#include "foundation/texts/LocaleHelper.h"
#include "screens/login/AccountDeletedUi.h"
#include "screens/login/ForgotPasswordUi.h"
#include "screens/login/FrameWithShader.h"
#include "screens/login/LoginFrame.h"
#include "screens/login/MarketListUi.h"
#include "screens/login/RegisterFrame.h"
#include "screens/login/StartFrame.h"
#include "screens/login/WorldListUi.h"
#include "ui/frames/OrnamentedPaperFrame.h"
#include "ui/loading/LoadingScreen.h"

namespace korvadia {

namespace {

constexpr double LOGO_HEIGHT = 200, EMBLEM_HEIGHT = 200;
constexpr double PAPER_WIDTH = 590, PAPER_RIMS = 260;  // PAPER_RIMS: the paper's height without its content

}  // namespace

LoginScreen::LoginScreen()
    : LayoutGroup(make<AnchorLayout>()),
      _backdrop(add<LoadingScreen>()),
      _marketButton(add<KorvaButton>("BACKGROUND_BROWN BORDER_GOLD_THIN")),
      _frame(add<OrnamentedPaperFrame>()),
      _panel(add<FrameWithShader>()) {
    _backdrop->showLoadingBar(false);
    _backdrop->anchor().fill();
    _marketButton->set_name("markets");
    _marketButton->resize(scaled(65), scaled(55));
    _marketButton->anchor().top(scaled(15)).right(scaled(15));
    _marketButton->set_customTriggered(MARKETS_BUTTON_TRIGGERED);
    _frame->set_width(scaled(PAPER_WIDTH));
    _frame->anchor().centerX().bottom(scaled(25));
    _panel->anchor().fill();
    // The screen starts with neither paper nor panel until one of the show methods is called.
    showLoader();
}

void LoginScreen::navigate(const Ref<NavigationChain>& chain) {
    // The chain's target must be a login target, as the result of the cast is dereferenced at
    // once.
    raise(NAVIGATE, *chain->targetAs<LoginNavigationTarget>());
}

void LoginScreen::onChangeLanguage() {
    // Content that has no texts to translate, or no content at all, makes the cast null and is
    // passed over.
    if (auto* const content = dynamic_cast<ILocalizable*>(_frame->get_innerContent())) content->onChangeLanguage();
}

void LoginScreen::set_selectedMarket(const Market& market) {
    _marketButton->set_icon(make<AssetLoadedImage>(MarketFlagTextureHelper::getFlagTextureForMarket(market.id)));
}

AccountForm* LoginScreen::get_form() const {
    // Null if the visible content is no AccountForm, such as the notice about a deleted account.
    // While loading it is null, too: the paper is hidden and the panel has been emptied.
    return dynamic_cast<AccountForm*>(_frame->get_visible() ? _frame->get_innerContent() : _panel->get_innerContent());
}

void LoginScreen::showStart() { showOnPaper(make<StartFrame>(), false); }
void LoginScreen::showLogin(const std::string& playerName) { showOnPaper(make<LoginFrame>(playerName), true); }
void LoginScreen::showRegister() { showOnPaper(make<RegisterFrame>(), true); }
void LoginScreen::showLoader() { showParts(nullptr); }

void LoginScreen::showPlayedWorldSelection(const WorldListModel::Worlds& worlds) {
    const auto list = make<WorldListUi>();
    list->set_playedWorlds(worlds);
    showInPanel(list, _gettext("Select World"), "BUTTON_LOGOUT");
}

void LoginScreen::showMarketSelection() {
    showInPanel(make<MarketListUi>(), _gettext("Select Market"), "BUTTON_CLOSE");
}

void LoginScreen::showForgotPassword() {
    showInPanel(make<ForgotPasswordUi>(), _gettext("Forgot password"), "BUTTON_CLOSE");
}

void LoginScreen::showAccountDeleted(const std::string& playerName) {
    showInPanel(make<AccountDeletedUi>(playerName), _gettext("Account Deleted"), "BUTTON_LOGOUT");
}

void LoginScreen::showOnPaper(Ref<Control> content, bool hasBackButton) {
    // Comes first because it also empties the panel, so the old panel content is gone before the
    // paper gets its own.
    showParts(_frame);
    _frame->set_innerContent(std::move(content));
    _frame->set_backButtonVisible(hasBackButton);
}

void LoginScreen::showInPanel(Ref<Control> content, const std::string& title, const char* closeButtonStyle) {
    // This has to be compared before showParts empties the panel. If content of the same class is
    // already there, it stays with its title and its state, and the new one is dropped.
    const Control *const shown = _panel->get_innerContent(), *const wanted = content.get();
    if (shown && typeid(*shown) == typeid(*wanted)) return;
    showParts(_panel);
    // The hidden paper gives up its content, so no second form lives on behind the panel.
    _frame->set_innerContent(nullptr);
    _panel->set_titleText(title);
    _panel->set_closeButtonStyle(closeButtonStyle);
    _panel->set_innerContent(std::move(content));
}

// Shows the paper, the panel or, with null, neither.
void LoginScreen::showParts(const DisplayObject* shown) {
    // The market button disappears with the other parts while loading.
    _marketButton->set_visible(shown != nullptr);
    _frame->set_visible(shown == _frame);
    _panel->set_visible(shown == _panel);
    _panel->set_innerContent(nullptr);
    // The backdrop's name and emblem depend on what is shown, so draw must run again.
    invalidate(LAYOUT);
}

void LoginScreen::draw() {
    // The limit must be set before the layout runs. Unscaled, a screen of 1000 leaves the content
    // 1000 - 260 = 740.
    if (auto* const content = _frame->get_innerContent()) content->set_maxHeight(get_height() - scaled(PAPER_RIMS));
    // Places the paper, whose position is read right after this.
    LayoutGroup::draw();
    // The game's name is hidden if the paper or panel would cover it. The emblem is only shown if it leaves the name
    // free.
    const double top = _frame->get_visible()   ? _frame->get_y()
                       : _panel->get_visible() ? 0
                                               : get_height() - scaled(LOGO_HEIGHT);
    // Unscaled, the emblem needs a top above 200 + 200 = 400, and the name one above 200 - 30 =
    // 170. A paper at 450 has both, at 300 only the name, at 150 neither.
    const bool hasEmblem = _frame->get_visible() && top > scaled(EMBLEM_HEIGHT + LOGO_HEIGHT);
    _backdrop->showLogo(!_panel->get_visible() && top > scaled(LOGO_HEIGHT - 30));
    _frame->set_flamedAndLogoEnabled(hasEmblem);
    _backdrop->makeRoomFor(top, hasEmblem);
}

}  // namespace korvadia
