/*
 * Follows two kinds of links: action strings with fields split by commas, and typed link objects.
 * Each public entry for them first runs a perform overload, which picks the screen or signal, and
 * then reports the link as followed if there is a navigation chain. The open methods for towns,
 * reports, conquests and external addresses can also be called directly.
 */
#include "models/links/HtmlTextLinkHelper.h"

#include <algorithm>
#include <cstdlib>

#include "core/Number.h"
#include "foundation/Config.h"
#include "messages/ExternalLinkSignals.h"
#include "messages/LinkHeaderVO.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusTemples.h"
#include "models/reports/ReportNavigationTarget.h"
#include "models/town/ShowConquestDetailsSignal.h"

namespace korvadia {

namespace {

// Takes the text up to the next comma, and the comma.
std::string takeField(std::string_view& rest) {
    // Without a comma, find returns npos and the whole rest becomes the field. From "a,12,34" the
    // first call returns "a" and leaves "12,34".
    const std::string field(rest.substr(0, rest.find(',')));
    // The last field has no comma after it, so the size is capped: for "34" the sum is 3, but only
    // 2 characters can be removed.
    rest.remove_prefix(std::min(rest.size(), field.size() + 1));
    return field;
}

int takeNumber(std::string_view& rest) {
    const std::string field = takeField(rest);
    char* end = nullptr;
    const double number = std::strtod(field.c_str(), &end);
    // Characters left over after the number make the result 0, so "12x" gives 0. An empty field
    // gives 0 as well, because strtod then converts nothing and returns 0.
    return *end ? 0 : toInt(number);
}

}  // namespace

void HtmlTextLinkHelper::performActionFrom(std::string_view actionString, const Ref<NavigationChain>& navigationChain) {
    std::string_view arguments = actionString;
    // This also shortens arguments, so perform receives only what follows the action.
    const std::string action = takeField(arguments);
    perform(action, arguments, navigationChain);
    // The signal goes out even if perform didn't know the action.
    if (navigationChain) _followed->dispatch(navigationChain);
}

void HtmlTextLinkHelper::perform(std::string_view action, std::string_view arguments,
                                 const Ref<NavigationChain>& navigationChain) {
    if (action == ViewStates::ADVISORS.back())
        return _navigator->openAdvisorScreen(takeField(arguments), navigationChain);
    // The braces matter: their elements are evaluated from left to right, so the first number
    // becomes the first coordinate. Plain function arguments have no such fixed order.
    if (action == ViewStates::MAP.back()) return _navigator->openMap({takeNumber(arguments), takeNumber(arguments)});
    if (action == ViewStates::ALLIANCE_PROFILE) return _navigator->openAllianceProfileScreen(takeNumber(arguments));
    if (action == ViewStates::ISLAND_INFO) return _navigator->openIslandInfoScreen(takeNumber(arguments));
    if (action == ViewStates::PLAYER_PROFILE) return _navigator->openPlayerProfileScreen(takeNumber(arguments));
    if (action == ViewStates::WONDERS) return _navigator->openWonderProfileScreen(takeNumber(arguments));
    // Both actions share one path, because the id decides whether a temple or a town opens, not
    // the action.
    if (action == ViewStates::CITY_DETAIL || action == TEMPLE_SCREEN)
        return openTownOrTemple(takeNumber(arguments), navigationChain);
    if (action == CONQUEST_OVERLAY) return openConquestScreen(takeField(arguments), navigationChain);
    if (action == REPORT_OVERLAY) return openReportPopup(takeField(arguments));
    if (action == SUPPORT_TOOL) return _navigator->openSupportToolScreen(takeNumber(arguments), navigationChain);
    // the whole rest, as an address may contain commas
    if (action == EXTERNAL_LINK) return openExternalLink(std::string(arguments));
}

void HtmlTextLinkHelper::open(const LinkHeaderVO& link, const Ref<NavigationChain>& navigationChain) {
    perform(link);
    if (navigationChain) _followed->dispatch(navigationChain);
}

void HtmlTextLinkHelper::perform(const LinkHeaderVO& link) {
    if (link.type == LinkHeaderVO::ALLIANCE_TRIGGERED) _navigator->openAllianceProfileScreen(link.data);
    if (link.type == LinkHeaderVO::PLAYER_TRIGGERED) _navigator->openPlayerProfileScreen(link.data);
    if (link.type == LinkHeaderVO::TOWN_TRIGGERED) _navigator->openTownProfileScreen(link.data);
    if (link.type == LinkHeaderVO::TEMPLE_TRIGGERED) _openTemple->dispatch(link.data, true);
    // Only island links go on from here; the other types were handled above.
    if (link.type != LinkHeaderVO::ISLAND_TRIGGERED) return;
    // A temple found under the link's data takes precedence, and the map opens at its coordinates.
    // Otherwise the link must be an IslandLinkHeaderVO, which brings its own coordinates; if it
    // isn't, nothing opens.
    if (const auto temple = _temples->getTempleById(link.data)) return _navigator->openMap(temple->coords);
    if (const auto* island = dynamic_cast<const IslandLinkHeaderVO*>(&link))
        _navigator->openMap({island->islandX, island->islandY});
}

void HtmlTextLinkHelper::openTownOrTemple(int townId, const Ref<NavigationChain>& backNavigationChain) {
    if (_temples->isTemple(townId))
        _openTemple->dispatch(townId, false, backNavigationChain);
    else
        _navigator->openTownProfileScreen(townId);
}

void HtmlTextLinkHelper::openReportPopup(const std::string& publicId) {
    const auto report = make<ReportData>();
    report->publicId = publicId;
    report->isLinkedReport = true;
    _navigate->dispatch(
        ReportNavigationTarget::chain(ViewStates::POPUP_SCREEN / ViewStates::REPORT_DETAIL.back(), report));
}

void HtmlTextLinkHelper::openConquestScreen(const std::string& publicId,
                                            const Ref<NavigationChain>& backNavigationChain) {
    _showConquest->dispatch(publicId, backNavigationChain);
}

void HtmlTextLinkHelper::openExternalLink(const std::string& linkUrl) {
    // The whitelist only chooses which signal is sent; an address that isn't listed is still
    // dispatched.
    if (isWhiteListed(linkUrl))
        _openOwnLink->dispatch(linkUrl);
    else
        _openForeignLink->dispatch(linkUrl);
}

bool HtmlTextLinkHelper::isWhiteListed(std::string_view linkUrl) {
    return std::ranges::any_of(Config::URL_WHITELIST, [&](std::string_view origin) {
        // A matching start isn't enough: the address must end there or go on with "/", "?" or "#".
        // For the origin "abc", "abc" and "abc/d" match, but "abcd" doesn't.
        return linkUrl.starts_with(origin) &&
               (linkUrl.size() == origin.size() || linkUrl.find_first_of("/?#", origin.size()) == origin.size());
    });
}

}  // namespace korvadia
