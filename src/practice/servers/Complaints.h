#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "practice/servers/Shape.h"

namespace korvadia::practice {

// What the servers hold against the client, or against their own answers. Said aloud on stderr too.
class Complaints {
public:
    void add(const std::string& complaint);
    // Holds what the servers are about to send against what was agreed.
    void check(const std::string& own, const Shape& shape, const json::value& value);
    std::vector<std::string> all() const;
    void clear();

private:
    mutable std::mutex _mutex;
    std::vector<std::string> _all;
};

}  // namespace korvadia::practice
