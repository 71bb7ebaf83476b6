/*
 * Describes goods under way as seen from one of their two ends. TradesModel::getTradesForTown sets
 * currentTownId, and the direction and the other town's name follow from it.
 */
#pragma once

#include "models/town/ResourcesVo.h"
#include "server/time/TimableController.h"

namespace korvadia {

// Goods on their way between towns, villages and the gold exchange.
struct Trade : Counted, ITimable {
    static constexpr std::string_view FARMTOWN_TRADE_TYPE = "game_farm_town";

    static Ref<Trade> parse(Json raw);
    static bool sortByArrivalTimeAscending(const Ref<Trade>& a, const Ref<Trade>& b) {
        return a->arrivalAtInSec < b->arrivalAtInSec;
    }

    // A trade from town 5 to town 7 is a return when listed for 7 and shows the name of 5; listed
    // for 5 it shows the name of 7.
    bool get_isReturn() const { return destinationTownID == currentTownId; }
    const std::string& get_otherTownName() const { return get_isReturn() ? originTownName : destinationTownName; }
    bool get_isFarmtownTrade() const {
        return originTownType == FARMTOWN_TRADE_TYPE || destinationTownType == FARMTOWN_TRADE_TYPE;
    }

    // Multiplied as a double, since present-day timestamps in milliseconds exceed the range of
    // int.
    double get_timestampInMs() const override { return arrivalAtInSec * 1000.0; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "Trade"; }

    int id = 0;
    int originTownID = 0;
    std::string originTownType;
    std::string originTownName;
    int destinationTownID = 0;
    std::string destinationTownType;
    std::string destinationTownName;
    int arrivalAtInSec = 0;
    bool isCancelable = false;
    Ref<ResourcesVo> resources;
    int currentTownId = 0;  // the town for which it was listed last
};

}  // namespace korvadia
