#pragma once

#include <map>
#include <string>
#include <vector>

#include "shell/Config.h"

namespace korvadia {

// When something happened, in groups, for those who look for lost time. It records only while it is enabled.
class ProfilingService {
public:
    void logProfilerEvent(const std::string& group, const std::string& event);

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
    std::map<std::string, std::vector<ProfilerEvent>> _profilerGroups;
};

}  // namespace korvadia
