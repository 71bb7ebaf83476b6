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
    std::string offerName;  // the resource or unit that is sold
    int offerAmount = 0;
    std::string costResource;
    double costRatio = std::numeric_limits<double>::quiet_NaN();   // the price of one
    double costAmount = std::numeric_limits<double>::quiet_NaN();  // the price of all
    std::string offerTextureId, listItemOfferTextureId;
    std::string costTextureId, listItemCostTextureId;
};

// The merchant, as his screen shows him. As an ITimable, his time is that of his next departure or arrival.
struct PhoenicianTraderDataVO : Counted, ITimable {
    enum State { DESCRIBED, IN_TOWN, TRAVELLING };
    static constexpr const char* traderImageTextureId = "phoenician_temp";

    using Goods = std::vector<Ref<PhoenicianTraderGoodVO>>;

    static Ref<PhoenicianTraderDataVO> parse(Json raw);
    static Goods parseGoods(Json raw);  // resources, then units; leaves out units that this world doesn't have
    bool isTraderInTown(int townId) const { return townId == currentTraderTownId; }

    double get_timestampInMs() const override {
        return 1000.0 * (state == IN_TOWN ? departureTimeUTC : arrivalTimeUTC);
    }
    int get_timableId() const override { return 0; }
    std::string_view get_notificationType() const override { return "PhoenicianSalesman"; }

    int state = DESCRIBED;
    int currentHarbourLevel = 0;  // the harbor's level in the active town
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
