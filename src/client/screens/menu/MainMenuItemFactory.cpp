/*
 * Builds the list of main menu tiles, each with a label, an icon and a navigation target. The list
 * is made at the first request and kept until reset(), and some tiles appear only if the world has
 * the feature. Targets come in several kinds: a plain view state, a chain, a chain with a way back
 * to the menu, or a signal. The kind matters, because leadsTo() recognizes chains alone.
 */
#include "screens/menu/MainMenuItemFactory.h"

#include "foundation/texts/Underscore.h"
#include "messages/LogoutSignals.h"
#include "messages/SignalNavigation.h"
#include "messages/ViewStates.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

namespace {

// A firstScreenId is passed on as a deeplink property; without one the property is left untouched.
Ref<NavigationVO> byId(std::string_view viewstateId, std::string_view firstScreenId = {}) {
    auto navigation = make<NavigationVO>(viewstateId);
    if (!firstScreenId.empty()) navigation->deeplinkAdditionalProperties = std::string(firstScreenId);
    return navigation;
}

Ref<NavigationChain> withWayBack(const NavigationPath& path) {
    auto chain = make<NavigationChain>(path);
    chain->backNavigationObject = make<NavigationChain>(ViewStates::MAIN_MENU);
    return chain;
}

}  // namespace

// False for a target that isn't a NavigationChain, even if it opens the same view. The badges, the
// forum lock and the support tap rely on this, so their tiles must keep chains as targets.
bool MainMenuItem::leadsTo(const NavigationPath& path) const {
    const auto chain = as<NavigationChain>(navigationTarget);
    return chain && chain->leadsTo(path);
}

// The features are read when the list is built, so a later change shows only after reset(). The
// unconditional tiles keep the list from being empty, so it is built once.
const std::vector<Ref<MainMenuItem>>& MainMenuItemFactory::getMenuItems() {
    if (_items.empty()) initializeMainMenuItems();
    return _items;
}

void MainMenuItemFactory::initializeMainMenuItems() {
    using To = ViewStates;
    add(_gettext("Overviews"), "ICON_OVERVIEW", byId(To::PREMIUM_OVERVIEWS));
    add(_gettext("Inventory"), "ICON_INVENTORY", withWayBack(To::INVENTORY));
    add(_gettext("Premium"), "ICON_PREMIUM", byId(To::BUY_GOLD_VIEW));
    add(_gettext("Advisor"), "ICON_ADVISOR", withWayBack(To::ADVISORS));
    add(_gettext("Alliance"), "ICON_ALLIANCE", byId(To::ALLIANCE_SWITCH));
    if (_features->isDominationActive)
        add(_gettext("Domination"), "ICON_DOMINATION", withWayBack(To::DOMINATION_TAB_SCREEN));
    if (_gameWorld->get_isEndGameOlympus())
        add(_gettext("Olympus"), "ICON_OLYMPUS", withWayBack(To::OLYMPUS_TAB_SCREEN));
    // Opens the same view state as the Alliance tile, but names the wonder list as the first
    // screen.
    if (_features->isWondersEnabled)
        add(_gettext("World Wonders"), "ICON_WORLD_WONDER", byId(To::ALLIANCE_SWITCH, "AllianceWonderListScreen"));
    add(_gettext("Alliance forum"), "ICON_ALLIANCE_FORUM", withWayBack(To::ALLIANCE_FORUM));
    add(_gettext("Messages"), "ICON_MESSAGES", make<NavigationChain>(To::MESSAGES));
    add(_gettext("Reports"), "ICON_REPORTS", make<NavigationChain>(To::REPORTS));
    add(_gettext("Ranking"), "ICON_RANKING", byId(To::RANKING));
    add(_gettext("Player profile, short label|Profile"), "ICON_PROFILE", byId(To::PLAYER_OWN_PROFILE));
    add(_gettext("Settings"), "ICON_SETTINGS", byId(To::SETTINGS));
    add(_gettext("customer support|Support"), "ICON_SUPPORT", withWayBack(To::SUPPORT_TOOL));
    add(_gettext("Main menu mobile, short label|Data privacy management"), "ICON_PRIVACY",
        withWayBack(To::DATA_PRIVACY_TOOL));
    add(_gettext("Wiki"), "ICON_WIKI", byId(To::EXTERNAL_BROWSER_PAGE_WIKI));
    add(_gettext("Forum"), "ICON_FORUM", byId(To::EXTERNAL_BROWSER_PAGE_FORUM));
    add(_gettext("Leave world"), "ICON_LOGOUT", make<SignalNavigation<WorldLogoutSignal>>());
}

void MainMenuItemFactory::add(std::string label, const char* icon, Ref<INavigationObject> target) {
    // The reference is valid until the next tile is added, since the vector may then move its
    // elements.
    const auto& item = _items.emplace_back(make<MainMenuItem>());
    item->label = std::move(label);
    item->iconTextureId = icon;
    item->navigationTarget = std::move(target);
}

}  // namespace korvadia
