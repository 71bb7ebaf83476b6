/*
 * Turns a server record into a campaign, and a campaign's action into a place to go. parse fixes
 * the device type first and uses it to choose the picture's address. The action and actionUri that
 * it stores are read again by get_target, which decides between a screen of the game, the browser
 * and nothing.
 */
#include "models/campaigns/CrmCampaign.h"

#include <algorithm>

#include "device/Window.h"
#include "foundation/SecureAddress.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"

namespace korvadia {

namespace {

// Opens an address in the browser.
struct AddressNavigation : SignalNavigationVO {
    explicit AddressNavigation(std::string address) : address(std::move(address)) {}
    void dispatch(Injector&) const override { Window::current().openAddress(address); }
    std::string address;
};

}  // namespace

Ref<CrmCampaign> CrmCampaign::parse(Json raw) {
    auto campaign = make<CrmCampaign>();
    campaign->id = raw["id"].integer();
    campaign->deviceType = KorvaDeviceCapabilities::getCurrentDeviceType();
    const Json data = raw["campaign_data"];
    // A record without campaign_data still gives an object, not null. Its start and end both stay
    // -1, so isRunning is false at every time.
    if (!data) return campaign;
    campaign->campaignId = data["campaign_id"].text();
    campaign->priority = data["priority"].integer(-1);
    campaign->startsAtInSec = data["start_date"].number(-1);
    campaign->endsAtInSec = data["end_date"].number(-1);
    campaign->contentId = data["content_id"].integer();
    campaign->contentType = data["channel"].text();
    for (const Json point : data["content_display_points"].items())
        campaign->contentDisplayPoints.push_back(point.text());
    campaign->isAcceptedOnView = data["accept_on_view"].flag();
    campaign->additionalData = JsonValue(data["additional_data"]);
    // The content is keyed by device type, so deviceType must be set before this line: a tablet
    // reads the "tablet" entry.
    campaign->url = withHttps(data["content"][campaign->deviceType].text());
    campaign->action = data["call_to_action"]["type"].text();
    campaign->actionUri = data["call_to_action"]["value"].text();
    return campaign;
}

bool CrmCampaign::hasDisplayPoint(std::string_view displayPoint) const {
    return std::ranges::find(contentDisplayPoints, displayPoint) != contentDisplayPoints.end();
}

// The meaning of actionUri depends on the action: both cash shop actions hand it to the gold view,
// while "uri" opens it as an address. An unknown or empty action gives null.
Ref<INavigationObject> CrmCampaign::get_target() const {
    if (action == "inventory") return make<NavigationChain>(ViewStates::INVENTORY);
    if (action == "cashShop" || action == "cashShopPackageTab")
        return make<NavigationVO>(ViewStates::BUY_GOLD_VIEW, actionUri);
    if (action == "uri") return make<AddressNavigation>(actionUri);
    return nullptr;
}

}  // namespace korvadia
