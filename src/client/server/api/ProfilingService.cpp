/*
 * Collects timed events by group while enabled, and writes them out as CSV for the trace or the
 * clipboard, sorted by group name.
 */
#include "server/api/ProfilingService.h"

#include "core/Loop.h"
#include "core/Number.h"
#include "device/Window.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

void ProfilingService::logProfilerEvent(std::string_view group, std::string_view event) {
    if (isEnabled)
        _profilerGroups[std::string(group)].push_back({std::string(event), toInt(Loop::current().processTime())});
}

std::string ProfilingService::get_profilerEventsCsv() const {
    std::string text;
    for (const auto& [group, events] : _profilerGroups) {
        // A group is created together with its first event, so `front` exists. Starting from its
        // time, events at 100, 130 and 190 get the differences 0, 30 and 60.
        int before = events.front().time;
        for (const auto& [event, time] : events) {
            text += (text.empty() ? "" : "\n") + std::to_string(time) + "," + group + "," + event + "," +
                    std::to_string(time - std::exchange(before, time));
        }
    }
    return text;
}

void ProfilingService::traceProfilerEventGroups() const { CtraceHelper::addTrace(get_profilerEventsCsv()); }
void ProfilingService::copyEventsToClipboard() const { Window::current().set_clipboard(get_profilerEventsCsv()); }

}  // namespace korvadia
