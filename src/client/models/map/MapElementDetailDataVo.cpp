/*
 * Splits a village's trade text into its two resources, and names the icon of a resource.
 */
#include "models/map/MapElementDetailDataVo.h"

namespace korvadia {

void FarmTownTradeData::setTradeResourcesByString(std::string_view payAndGet) {
    const std::size_t slash = payAndGet.find('/');
    _youPay = payAndGet.substr(0, slash);
    // Without a slash the whole text is what the player pays, and the other side is empty.
    _youGet = slash == payAndGet.npos ? "" : payAndGet.substr(slash + 1);
}

std::string FarmTownTradeData::iconOf(const std::string& resource) {
    return resource == "wood" || resource == "stone" || resource == "iron" ? "phoenician_" + resource : "";
}

}  // namespace korvadia
