/*
 * Keeps one pattern for each kind of power in the world and hands out copies of it. setWorld must
 * run first, since until then every id is unknown.
 */
#include "models/gods/DataPowers.h"

#include <algorithm>
#include <map>

#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

std::map<std::string, Ref<Power>, std::less<>> powerKinds;

Ref<Power> noPower(std::string_view powerId, std::string_view reason) {
    CtraceHelper::addTrace(std::string(reason).append(" (").append(powerId).append(")"));
    return nullptr;
}

}  // namespace

void DataPowers::setWorld(Json initialData) {
    reset();
    for (const auto& [id, record] : initialData["data_powers"].members())
        (powerKinds[id] = make<Power>())->setStaticData(JsonValue(record));
    int position = 0;
    for (const Json id : initialData["powers_map"].items()) {
        // An id without data still uses up a position: if the second of three is unknown, the
        // third gets index 2.
        if (const auto kind = powerKinds.find(id.text()); kind != powerKinds.end()) kind->second->sortIndex = position;
        ++position;
    }
}

void DataPowers::reset() { powerKinds.clear(); }

bool DataPowers::exists(std::string_view powerId) { return powerKinds.contains(powerId); }

Ref<Power> DataPowers::getNewInstance(std::string_view powerId, Json dynamicData) {
    const auto kind = powerKinds.find(powerId);
    if (kind == powerKinds.end()) return noPower(powerId, "Unknown power");
    // Cloned, so that dynamic data and later changes don't reach the shared pattern.
    const auto power = kind->second->clone();
    if (!dynamicData || power->setDynamicData(dynamicData)) return power;
    return noPower(powerId, "No configuration found in the given power data!");
}

int DataPowers::calculateFuryCost(int furyPercentage, int currentFury) {
    // Computed as a double, so the product can't overflow an int.
    const double share = double(furyPercentage) * currentFury / 100;
    // 30% of 250 fury costs 75. 10% of 4 is 0.4 and is raised to 1, while a share of 0 stays free.
    return share == 0 ? 0 : boundedInt(roundNearest(std::max(share, 1.0)));
}

}  // namespace korvadia
