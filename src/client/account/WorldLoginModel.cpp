#include "account/WorldLoginModel.h"

namespace korvadia {

void WorldLoginModel::enter(std::string worldUrl, std::string sessionId, int initialTownId) {
    _worldUrl = std::move(worldUrl);
    _sessionId = std::move(sessionId);
    _initialTownId = initialTownId;
    forceSecureWorldUrl();
}

void WorldLoginModel::forceSecureWorldUrl() {
    if (_worldUrl.starts_with("http://")) _worldUrl.replace(0, 7, "https://");
}

}  // namespace korvadia
