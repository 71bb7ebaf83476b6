/*
 * Turns the world's benefits into timed events and tells which of them run at a given time.
 * initialize fills _activeHappenings through parseHappening, the queries read that list, and reset
 * empties it. Despite its name the list also holds events that are over or still to come, so the
 * queries have to test the time themselves.
 */
#include "models/happenings/HappeningModel.h"

#include <algorithm>

#include "models/benefits/Benefit.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void HappeningModel::initialize(Json initialData) {
    reset();
    for (const Json entry : initialData["events"].items()) {
        const auto happening = parseHappening(entry);
        if (!happening) continue;
        // Time, type and skin must be set before this call; parseHappening has done so.
        happening->initialize();
        _activeHappenings.push_back(happening);
    }
    // Sent once, after the list is full, so that listeners see all the events; an empty list sends
    // nothing.
    if (!_activeHappenings.empty()) _updateSignal.dispatch();
}

void HappeningModel::reset() {
    // The list is emptied before the first dispose(), so a query made meanwhile finds no event
    // that is half gone.
    for (const auto& happening : std::exchange(_activeHappenings, {})) happening->dispose();
}

bool HappeningModel::announce() {
    const auto event = get_activeHappening();
    return event && event->hasBeenStarted() && event->announce();
}

Ref<ILargeIconHappening> HappeningModel::parseHappening(Json entry) const {
    const auto benefit = Benefit::parse(entry);
    if (!benefit || !benefit->isLargeIcon()) return nullptr;
    const Json params = benefit->params;
    // An empty text drops the event, but a skin that isn't text at all doesn't.
    if (params["skin"].isText() && params["skin"].text().empty()) return nullptr;
    const auto happening = _factory->createHappening(params["type"].text());
    if (!happening) return nullptr;
    // Benefits count in seconds, events in ms: a start of 100 and an end of 160 give 100000 and a
    // duration of 60000.
    happening->setHappeningTime(benefit->start * 1000, (benefit->endTimeSec - benefit->start) * 1000);
    happening->skin = params["skin"].text();
    happening->type = params["type"].text();
    return happening;
}

Ref<ILargeIconHappening> HappeningModel::get_activeHappening() const {
    const double now = _heartbeat->get_currentServertime();
    Ref<ILargeIconHappening> first;
    for (const auto& happening : _activeHappenings) {
        if (!happening->isRunning(now)) continue;
        // A started event wins over earlier ones in the list: if A runs unstarted and B has been
        // started, the answer is B.
        if (happening->hasBeenStarted()) return happening;
        if (!first) first = happening;
    }
    return first;
}

Ref<ILargeIconHappening> HappeningModel::getLatestHappening(std::string_view eventType) const {
    const double now = _heartbeat->get_currentServertime();
    Ref<ILargeIconHappening> latest;
    for (const auto& happening : _activeHappenings) {
        if (happening->type != eventType) continue;
        if (happening->isRunning(now)) return happening;
        // Events to come aren't running either, so they must be kept out here. Of two that ended
        // at 100 and 300, the one of 300 is kept.
        const bool isOver = happening->get_endsAtMs() < now;
        if (isOver && (!latest || latest->get_endsAtMs() < happening->get_endsAtMs())) latest = happening;
    }
    return latest;
}

bool HappeningModel::isEventRunning(double currentTimeMs, std::string_view eventType) const {
    return std::ranges::any_of(_activeHappenings, [&](const auto& happening) {
        return happening->type == eventType && happening->isRunning(currentTimeMs);
    });
}

bool HappeningModel::isRunningNow(std::string_view eventType) const {
    return isEventRunning(_heartbeat->get_currentServertime(), eventType);
}

bool HappeningModel::isHappeningActive(double currentTimeMs) const {
    const auto active = get_activeHappening();
    // The event is picked by the server's present time and only then tested at currentTimeMs. For
    // another moment the answer is still about the event that is active now.
    return active && active->isRunning(currentTimeMs);
}

double HappeningModel::getRemainingHappeningTime(double currentTimeMs) const {
    const auto active = get_activeHappening();
    return active ? active->getRemainingTime(currentTimeMs) : 0;
}

bool HappeningModel::isSummerWheelActive() const {
    return isRunningNow(DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL_NWOT);
}
bool HappeningModel::isChristmasWheelActive() const {
    return isRunningNow(DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL);
}
bool HappeningModel::isKorvathlonActive() const {
    return isRunningNow(DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_KORVATHLON);
}

bool HappeningModel::isFullKorvathlonHappeningActive() const {
    return std::ranges::any_of(_activeHappenings, [this](const auto& happening) {
        return happening->type == DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_KORVATHLON &&
               happening->skin == "korvathlon_worldcup" && happening->isRunning(_heartbeat->get_currentServertime());
    });
}

}  // namespace korvadia
