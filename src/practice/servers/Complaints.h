#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "practice/servers/Shape.h"

namespace korvadia::practice {

// Collects mistakes of the client and of the servers' own answers. They are also printed to stderr.
class Complaints {
public:
    void add(const std::string& complaint);
    // Complains if the value, which the servers are about to send, doesn't have the agreed shape.
    void check(const std::string& own, const Shape& shape, const json::value& value);
    std::vector<std::string> all() const;
    void clear();

private:
    mutable std::mutex _mutex;
    std::vector<std::string> _all;
};

}  // namespace korvadia::practice
