/*
 * Parses the travelling merchant and his goods from the server's answers.
 * PhoenicianTraderDataVO::parse() reads the merchant and leaves the goods to parseGoods(), which
 * PhoenicianTraderModel also calls alone for answers where it needs just the goods. Each good
 * works out its total price and picture names while it is parsed.
 */
#include "models/trade/PhoenicianTraderDataVO.h"

#include <algorithm>
#include <tuple>

#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

// The large picture, and the one for lists.
std::pair<std::string, std::string> picturesOfGood(const std::string& resource) {
    constexpr auto none = "no-default-texture-phoenicianTraderGoodVo";
    // A name outside the known resources gets the placeholder for both pictures instead of a
    // texture name made up from it.
    if (std::ranges::count(Resource::ALL, resource) == 0) return {none, none};
    return {resource + "_90x90", "phoenician_" + resource};
}

}  // namespace

Ref<PhoenicianTraderGoodVO> PhoenicianTraderGoodVO::parse(std::string_view type, Json raw) {
    auto good = make<PhoenicianTraderGoodVO>();
    good->type = type;
    good->offerName = raw["name"].text();
    good->offerAmount = raw["amount"].integer();
    // The cost lists resources with their ratios, and those at 0 are skipped. From wood 0 and
    // stone 1.25, stone is taken at 1.25; if several were above 0, the last would win.
    for (const auto& [resource, ratio] : raw["cost"].members()) {
        if (ratio.number(0) == 0) continue;
        good->costResource = resource;
        good->costRatio = ratio.number();
    }
    // Needs the ratio from the loop: 100 pieces at 1.25 cost 125.
    good->costAmount = roundNearest(good->offerAmount * good->costRatio);
    // A unit has a single picture, so its listItemOfferTextureId stays empty.
    if (type == UNIT)
        good->offerTextureId = DataUnits::getTextureId(good->offerName);
    else
        std::tie(good->offerTextureId, good->listItemOfferTextureId) = picturesOfGood(good->offerName);
    std::tie(good->costTextureId, good->listItemCostTextureId) = picturesOfGood(good->costResource);
    return good;
}

Ref<PhoenicianTraderDataVO> PhoenicianTraderDataVO::parse(Json raw) {
    auto trader = make<PhoenicianTraderDataVO>();
    trader->state = raw["state"].integer();
    trader->currentHarbourLevel = raw["active_town_harbor_level"].integer();
    // Both times are in seconds; get_timestampInMs() multiplies by 1000 and picks departure or
    // arrival by the state.
    trader->departureTimeUTC = raw["departure_at"].integer();
    trader->arrivalTimeUTC = raw["arrival_at"].integer();
    trader->currentTraderTownId = raw["current_town_id"].integer();
    trader->playerName = raw["player_name"].text();
    trader->description = raw["description"].text();
    trader->currentTownName = raw["current_town_name"].text();
    trader->nextTownName = raw["next_town_name"].text();
    trader->goods = parseGoods(raw["goods"]);
    return trader;
}

PhoenicianTraderDataVO::Goods PhoenicianTraderDataVO::parseGoods(Json raw) {
    Goods goods;
    for (const Json good : raw["resources"].items())
        goods.push_back(PhoenicianTraderGoodVO::parse(PhoenicianTraderGoodVO::RESOURCE, good));
    // A unit unknown to DataUnits is dropped before parse() would ask for its texture.
    for (const Json good : raw["units"].items())
        if (DataUnits::getUnitByID(good["name"].text()))
            goods.push_back(PhoenicianTraderGoodVO::parse(PhoenicianTraderGoodVO::UNIT, good));
    return goods;
}

}  // namespace korvadia
