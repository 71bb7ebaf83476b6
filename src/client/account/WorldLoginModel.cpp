/*
 * Sets address, session and first town together, and moves an http address to https unless its
 * host is excepted. Leaving a world passes through the same method with empty values.
 */
#include "account/WorldLoginModel.h"

#include <algorithm>

#include "shell/Config.h"

namespace korvadia {

void WorldLoginModel::enter(std::string worldUrl, std::string sessionId, int initialTownId) {
    _worldUrl = std::move(worldUrl);
    _sessionId = std::move(sessionId);
    _initialTownId = initialTownId;
    forceSecureWorldUrl();
}

void WorldLoginModel::forceSecureWorldUrl(bool alsoThoseHosts) {
    constexpr std::string_view plain = "http://";
    if (!_worldUrl.starts_with(plain)) return;
    const std::string host = _worldUrl.substr(plain.size(), _worldUrl.find_first_of(":/", plain.size()) - plain.size());
    const auto& kept = Config::PLAIN_HTTP_HOSTS;
    if (alsoThoseHosts || std::find(kept.begin(), kept.end(), host) == kept.end())
        _worldUrl.replace(0, plain.size(), "https://");
}

}  // namespace korvadia
