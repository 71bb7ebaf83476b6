#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Config.h"

namespace korvadia {

// Notes when things happen, in groups, to show where time is lost. It does so only while it is enabled.
class ProfilingService {
public:
    void logProfilerEvent(std::string_view group, std::string_view event);

    // A line for each event: its time, group and name, and the ms since the group's previous event.
    std::string get_profilerEventsCsv() const;
    void traceProfilerEventGroups() const;
    void copyEventsToClipboard() const;

    bool isEnabled = Config::IS_PROFILING_ENABLED;

private:
    struct ProfilerEvent {
        std::string event;
        int time;  // ms
    };
    std::map<std::string, std::vector<ProfilerEvent>, std::less<>> _profilerGroups;
};

}  // namespace korvadia
