#pragma once

#include <deque>
#include <string>

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// The latest actions of the app, for the developers' reports.
class AppActivityLogModel : public Listener {
public:
    static constexpr int DEFAULT_BUFFER_SIZE = 10;

    void initialize(Json initialData);
    void reset() { _activities.clear(); }  // the next world's reports may go to another address
    void addActivityToBuffer(const std::string& line);
    const std::deque<std::string>& get_activities() const { return _activities; }  // the oldest first
    void set_logSize(int size);                                                    // ignored if it is below 1

private:
    std::deque<std::string> _activities;
    std::size_t _size = DEFAULT_BUFFER_SIZE;
};

}  // namespace korvadia
