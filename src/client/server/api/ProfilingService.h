#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Config.h"

namespace korvadia {

// When something happened, in groups, for those who look for lost time. It records only while it is enabled.
class ProfilingService {
public:
    void logProfilerEvent(std::string_view group, std::string_view event);

    // A line for each event: its time, group and name, and the ms since the one before in its group.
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
