#pragma once

#include <deque>
#include <string>

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// The last things that the app did, for the developers' reports.
class AppActivityLogModel : public Listener {
public:
    static constexpr int DEFAULT_BUFFER_SIZE = 10;

    void initialize(Json initialData);
    void reset() { _activities.clear(); }  // the next world's reports may go to another address
    void addActivityToBuffer(const std::string& line);
    const std::deque<std::string>& get_activities() const { return _activities; }  // the oldest first
    void set_logSize(int size);                                                    // below 1: as before

private:
    std::deque<std::string> _activities;
    std::size_t _size = DEFAULT_BUFFER_SIZE;
};

}  // namespace korvadia
