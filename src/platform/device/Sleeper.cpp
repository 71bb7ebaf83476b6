#include "device/Sleeper.h"

#include <curl/curl.h>

#include <algorithm>
#include <cmath>

namespace korvadia {

Sleeper::Sleeper(Loop& loop) : _loop(loop) {
    static const auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)started;
    _transfers = curl_multi_init();
    _loop.set_sleeper(this);
}

Sleeper::~Sleeper() {
    _loop.set_sleeper(nullptr);
    curl_multi_cleanup(_transfers);
}

void Sleeper::add(Awaited* awaited) { _awaited.push_back(awaited); }
void Sleeper::remove(Awaited* awaited) { std::erase(_awaited, awaited); }

void Sleeper::wake() { curl_multi_wakeup(_transfers); }

bool Sleeper::take() {
    bool isSomething = false;
    for (std::size_t i = 0; i < _awaited.size(); ++i) isSomething |= _awaited[i]->take();
    return isSomething;
}

void Sleeper::sleep(double milliseconds) {
    // A library may hold events that it has read already: the descriptor would not wake the loop for them.
    if (take() || milliseconds == 0) return;
    constexpr double hour = 3'600'000;  // some weeks would be more than an int holds
    double longest = milliseconds < 0 ? hour : std::min(milliseconds, hour);
    std::vector<curl_waitfd> descriptors;
    for (const auto* awaited : _awaited) {
        if (awaited->patience() >= 0) longest = std::min(longest, awaited->patience());
        if (awaited->descriptor() >= 0) descriptors.push_back({awaited->descriptor(), CURL_WAIT_POLLIN, 0});
    }
    curl_multi_poll(_transfers, descriptors.data(), static_cast<unsigned>(descriptors.size()),
                    static_cast<int>(std::ceil(longest)), nullptr);
    take();
}

}  // namespace korvadia
