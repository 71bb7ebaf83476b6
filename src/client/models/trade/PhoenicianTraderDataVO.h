#pragma once

#include <limits>
#include <string>
#include <vector>

#include "core/Json.h"
#include "server/time/TimableController.h"

namespace korvadia {

// One offer of the travelling merchant.
struct PhoenicianTraderGoodVO : Counted {
    static constexpr std::string_view RESOURCE = "phoenicianResource", UNIT = "phoenicianUnit";

    static Ref<PhoenicianTraderGoodVO> parse(std::string_view type, Json raw);
    bool isSameAs(const PhoenicianTraderGoodVO& other) const {
        return offerName == other.offerName && costResource == other.costResource;
    }

    std::string type;
    std::string offerName;  // a resource or a unit
    int offerAmount = 0;
    std::string costResource;
    double costRatio = std::numeric_limits<double>::quiet_NaN();   // for one
    double costAmount = std::numeric_limits<double>::quiet_NaN();  // for all
    std::string offerTextureId, listItemOfferTextureId;
    std::string costTextureId, listItemCostTextureId;
};

// The merchant as his screen shows him. His time is that of his next departure or arrival.
struct PhoenicianTraderDataVO : Counted, ITimable {
    enum State { DESCRIBED, IN_TOWN, TRAVELLING };
    static constexpr const char* traderImageTextureId = "phoenician_temp";

    using Goods = std::vector<Ref<PhoenicianTraderGoodVO>>;

    static Ref<PhoenicianTraderDataVO> parse(Json raw);
    static Goods parseGoods(Json raw);  // resources, then the units that this world knows
    bool isTraderInTown(int townId) const { return townId == currentTraderTownId; }

    double get_timestampInMs() const override {
        return 1000.0 * (state == IN_TOWN ? departureTimeUTC : arrivalTimeUTC);
    }
    int get_timableId() const override { return 0; }
    std::string_view get_notificationType() const override { return "PhoenicianSalesman"; }

    int state = DESCRIBED;
    int currentHarbourLevel = 0;  // of the active town
    int departureTimeUTC = 0;
    int arrivalTimeUTC = 0;
    int currentTraderTownId = 0;
    std::string playerName;
    std::string description;
    std::string currentTownName;
    std::string nextTownName;
    Goods goods;
};

}  // namespace korvadia
