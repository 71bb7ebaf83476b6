/*
 * Turns a trade record from the server into a Trade, with a name to show for each end.
 */
#include "models/trade/Trade.h"

#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// The end is the prefix of the keys: "origin" with a farm town reads origin_farm_town_name. The
// exchange gets a translated name instead of one from the record.
std::string nameOfEnd(Json raw, const std::string& end) {
    const std::string type = raw[end + "_town_type"].text();
    if (type == "premium_exchange") return _gettext("Gold Exchange");
    return raw[end + (type == Trade::FARMTOWN_TRADE_TYPE ? "_farm_town_name" : "_town_name")].text();
}

}  // namespace

Ref<Trade> Trade::parse(Json raw) {
    auto trade = make<Trade>();
    trade->id = raw["id"].integer();
    trade->originTownID = raw["origin_town_id"].integer();
    trade->originTownType = raw["origin_town_type"].text();
    trade->originTownName = nameOfEnd(raw, "origin");
    trade->destinationTownID = raw["destination_town_id"].integer();
    trade->destinationTownType = raw["destination_town_type"].text();
    trade->destinationTownName = nameOfEnd(raw, "destination");
    trade->arrivalAtInSec = raw["arrival_at"].integer();
    trade->isCancelable = raw["cancelable"].flag();
    trade->resources = ResourcesVo::parse(raw);
    // Has to follow the parsing above, which creates the object that the gold is written to.
    trade->resources->gold = raw["gold"].integer();
    return trade;
}

}  // namespace korvadia
