/*
 * Keeps each god's favor as last told by the server and works out the present amount from the
 * server's time.
 */
#include "gods/GodsModel.h"

#include <algorithm>

#include "core/Number.h"
#include "server/HeartbeatModel.h"

namespace korvadia {

int God::get_favor(double serverTimeMs) const {
    // A server time before the record counts as no time passed. With 100 favor and 20 per hour, 90
    // minutes give 130, or maxFavor if that is less.
    const double hours = std::max(0.0, serverTimeMs - toldAtMs) / 3'600'000;
    return toInt(std::min<double>(favor + hours * favorPerHour, maxFavor));
}

void GodsModel::initialize(Json initialData) {
    if (initialData.has("player_gods")) update(initialData["player_gods"]);
}

void GodsModel::update(Json record) {
    for (const auto& [type, overview] : record["production_overview"].members()) {
        auto god = make<God>();
        god->type = type;
        god->favor = overview["current"].number(0);
        god->favorPerHour = overview["production"].number(0);
        // The record has seconds, the model milliseconds.
        god->toldAtMs = record["last_updated_timestamp"].number(0) * 1000;
        god->maxFavor = record["max_favor"].integer();
        // Replaces the god's object, so a reference taken earlier keeps the old numbers.
        _gods.insert_or_assign(type, god);
    }
}

Ref<God> GodsModel::getGod(std::string_view godType) const {
    const auto found = _gods.find(godType);
    // An unknown type gives a new god that isn't stored, never null.
    return found == _gods.end() ? make<God>() : found->second;
}

int GodsModel::getFavor(std::string_view godType) const {
    return getGod(godType)->get_favor(_heartbeat->get_currentServertime());
}

}  // namespace korvadia
