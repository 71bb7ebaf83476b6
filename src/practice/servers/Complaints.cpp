/*
 * Keeps complaints in a list that several threads may use, as each access holds the mutex, and all
 * returns a copy.
 */
#include "practice/servers/Complaints.h"

#include <cstdio>

namespace korvadia::practice {

void Complaints::add(const std::string& complaint) {
    const std::lock_guard lock(_mutex);
    _all.push_back(complaint);
    std::fprintf(stderr, "practice: %s\n", complaint.c_str());
}

// Must not lock, as add locks for each complaint and the mutex isn't recursive.
void Complaints::check(const std::string& own, const Shape& shape, const json::value& value) {
    for (const std::string& wrong : shape.complaints(value)) add("the practice servers' own " + own + ": " + wrong);
}

std::vector<std::string> Complaints::all() const {
    const std::lock_guard lock(_mutex);
    return _all;
}

void Complaints::clear() {
    const std::lock_guard lock(_mutex);
    _all.clear();
}

}  // namespace korvadia::practice
