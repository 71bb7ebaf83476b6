/*
 * Builds the gods' records and carries favor forward between the server's reports. parse fills the
 * fixed part; updateDynamicData then sets amount, hourly rate and report time. From there
 * favorTick adds what has been produced since the last tick and moves that time on.
 */
#include "models/gods/God.h"

#include <algorithm>

#include "foundation/CtraceHelper.h"
#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

constexpr double MS_PER_HOUR = 3'600'000;

// Ground units are searched before naval ones. An unknown id is traced and gives null, so parse
// leaves that unit out.
Ref<AUnitVo> sharedUnit(const std::string& id) {
    if (const auto& ground = DataUnits::getGroundUnits(); ground.contains(id)) return ground.at(id);
    if (const auto& naval = DataUnits::getNavalUnits(); naval.contains(id)) return naval.at(id);
    CtraceHelper::addTrace("WARNING: " + id + " is neither in GroundUnits nor in NavalUnits!");
    return nullptr;
}

}  // namespace

Ref<God> God::parse(Json raw) {
    auto god = make<God>();
    god->type = raw["id"].text();
    god->name = raw["name"].text();
    god->description = raw["description"].text();
    for (const Json power : raw["powers"].items()) god->powers.push_back(power.text());
    for (const Json unit : raw["units"].items())
        if (const auto known = sharedUnit(unit["id"].text())) god->units.push_back(known);
    return god;
}

void God::updateDynamicData(Json overview, double lastUpdateTimestamp, bool isWorshipped, int newFury) {
    _favor = overview["current"].number(0);
    _favorPerHour = overview["production"].number(0);
    _lastFavorUpdateMs = lastUpdateTimestamp * 1000;
    fury = std::min(newFury, maxFury);
    worshipped = isWorshipped;
    // With 300 of 500 favor and 20 per hour, 200 / 20 gives 10 hours, so 36,000,000 ms after the
    // report. maxFavor must be set before.
    maxFavorDate = _lastFavorUpdateMs + (maxFavor - _favor) / _favorPerHour * MS_PER_HOUR;
}

bool God::favorTick(double currentTimeMs) {
    const double gain = _favorPerHour * (currentTimeMs - _lastFavorUpdateMs) / MS_PER_HOUR;
    // The negated comparison also holds for NaN, so a god without data yet is skipped like a full
    // one.
    if (!(_favor < maxFavor) || std::isnan(gain)) return false;
    _lastFavorUpdateMs = currentTimeMs;
    return hasFavorAmountIncreased(gain);
}

bool God::hasFavorAmountIncreased(double amount) {
    // From 10.6, a gain of 0.3 gives false, but 0.5 reaches 11.1 and gives true.
    const double before = cutFraction(_favor);
    _favor += amount;
    return cutFraction(_favor) > before;
}

int God::get_favor() const { return hasMaxFavorReached() ? maxFavor : toInt(_favor); }

int Favors::getFavorForGod(std::string_view godId) const {
    const auto found = _favors.find(godId);
    return found == _favors.end() ? 0 : found->second;
}

}  // namespace korvadia
