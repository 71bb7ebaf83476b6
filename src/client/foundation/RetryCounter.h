#pragma once

#include <map>
#include <string>

namespace korvadia {

// Counts attempts by name against a maximum.
class RetryCounter {
public:
    static constexpr int DEFAULT_MAX_RETRIES = 5;

    explicit RetryCounter(int maxRetries = DEFAULT_MAX_RETRIES) : _maxRetries(maxRetries) {}

    bool countRetryFor(const std::string& identifier) { return ++_retries[identifier] <= _maxRetries; }
    void flush() { _retries.clear(); }

private:
    std::map<std::string, int> _retries;
    int _maxRetries;
};

}  // namespace korvadia
