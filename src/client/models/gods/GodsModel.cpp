#include "models/gods/GodsModel.h"

#include <algorithm>

#include "core/Number.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

int God::get_favor(double serverTimeMs) const {
    const double hours = std::max(0.0, serverTimeMs - toldAtMs) / 3'600'000;
    return toInt(std::min<double>(favor + hours * favorPerHour, maxFavor));
}

void GodsModel::initialize(Json initialData) {
    if (initialData.has("player_gods")) update(initialData["player_gods"]);
}

void GodsModel::update(Json record) {
    _maxFavor = record["max_favor"].integer();
    for (const auto& [type, overview] : record["production_overview"].members()) {
        auto god = make<God>();
        god->type = type;
        god->favor = overview["current"].number(0);
        god->favorPerHour = overview["production"].number(0);
        god->toldAtMs = record["last_updated_timestamp"].number(0) * 1000;
        god->maxFavor = _maxFavor;
        _gods.insert_or_assign(type, god);
    }
}

void GodsModel::reset() {
    _gods.clear();
    _maxFavor = 0;
}

Ref<God> GodsModel::getGod(std::string_view godType) const {
    const auto found = _gods.find(godType);
    if (found != _gods.end()) return found->second;
    const auto none = make<God>();
    none->maxFavor = _maxFavor;
    return none;
}

int GodsModel::getFavor(std::string_view godType) const {
    return getGod(godType)->get_favor(_heartbeat->get_currentServertime());
}

}  // namespace korvadia
