/*
 * Passes a world's initial data to the entered receivers in the order of their `Place`, and logs a
 * profiler event after each of them.
 */
#include "server/sync/InitialDataReceivers.h"

#include "server/api/ProfilingService.h"

namespace korvadia {

void InitialDataReceivers::injected(Injector& injector, ProfilingService& profiling) {
    _injector = &injector;
    _profiling = &profiling;
}

void InitialDataReceivers::initialize(Json initialData) {
    _profiling->logProfilerEvent("GameInitializer", "start");
    // Receivers that share a place run in the order in which they were added, as a multimap keeps
    // it for equal keys.
    for (const auto& [place, receiver] : _receivers) {
        const bool isTold = place != STATIC_DATA || initialData.has("feature_flags");
        receiver.take(*_injector, isTold ? initialData : Json());
        _profiling->logProfilerEvent("GameInitializer", receiver.name);
    }
}

}  // namespace korvadia
