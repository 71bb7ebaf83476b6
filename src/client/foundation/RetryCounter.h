/*
 * Counts attempts for each name in a map until flush forgets them all.
 */
#pragma once

#include <map>
#include <string>

namespace korvadia {

// Counts attempts by name against a maximum.
class RetryCounter {
public:
    static constexpr int DEFAULT_MAX_RETRIES = 5;

    explicit RetryCounter(int maxRetries = DEFAULT_MAX_RETRIES) : _maxRetries(maxRetries) {}

    // Counts first, then compares: with a maximum of 5 the fifth call is true and the sixth false.
    bool countRetryFor(const std::string& identifier) { return ++_retries[identifier] <= _maxRetries; }
    // Asks without counting: after five counted attempts, 5 < 5 is false.
    bool shouldRetry(const std::string& identifier) const { return previousRetriesFor(identifier) < _maxRetries; }
    int previousRetriesFor(const std::string& identifier) const {
        const auto found = _retries.find(identifier);
        return found == _retries.end() ? 0 : found->second;
    }
    void flush() { _retries.clear(); }

private:
    std::map<std::string, int> _retries;
    int _maxRetries;
};

}  // namespace korvadia
