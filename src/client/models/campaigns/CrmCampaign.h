#pragma once

#include <string>
#include <vector>

#include "assets/TextureLoader.h"
#include "core/JsonValue.h"

namespace korvadia {

struct INavigationObject;

// An offer to the player: a picture that appears at certain moments of play, and a target to which a tap on it leads.
struct CrmCampaign : Counted {
    static Ref<CrmCampaign> parse(Json raw);

    bool isRunning(int serverTimeInSec) const {
        return startsAtInSec <= serverTimeInSec && serverTimeInSec < endsAtInSec;
    }
    bool hasDisplayPoint(std::string_view displayPoint) const;
    Ref<INavigationObject> get_target() const;  // null if the campaign leads nowhere

    int id = 0;
    std::string campaignId;
    int priority = -1;
    double startsAtInSec = -1;
    double endsAtInSec = -1;
    int contentId = 0;
    std::string contentType;
    std::vector<std::string> contentDisplayPoints;
    bool isAcceptedOnView = false;
    JsonValue additionalData;
    std::string deviceType;  // "phone" or "tablet"
    std::string url;         // the picture's address; empty if there is none for this device
    std::string action;
    std::string actionUri;

    std::string matchedDisplayPoint;  // where the campaign last appeared
};

// A campaign whose picture is loading or on show. The picture lasts as long as somebody holds this object.
struct CrmOffer : Counted {
    CrmOffer(Ref<CrmCampaign> campaign, Callable<Ref<Texture>> done)
        : campaign(std::move(campaign)), loader(std::move(done)) {}

    const Ref<CrmCampaign> campaign;
    TextureLoader loader;
    Ref<Texture> picture;
};

}  // namespace korvadia
