#include "server/Session.h"

#include <algorithm>

#include "foundation/Config.h"
#include "foundation/texts/LocaleHelper.h"

namespace korvadia {

std::string Session::get_marketId() const {
    return chosenMarketId.empty() ? LocaleHelper::get_lastLocaleMarket() : chosenMarketId;
}

std::string Session::get_masterUrl() const { return "https://" + get_marketId() + "0." + Config::webDomain; }

void Session::forceSecureWorldUrl(bool alsoThoseHosts) {
    constexpr std::string_view plain = "http://";
    if (!worldUrl.starts_with(plain)) return;
    const std::string host = worldUrl.substr(plain.size(), worldUrl.find_first_of(":/", plain.size()) - plain.size());
    const auto& kept = Config::PLAIN_HTTP_HOSTS;
    if (alsoThoseHosts || std::find(kept.begin(), kept.end(), host) == kept.end())
        worldUrl.replace(0, plain.size(), "https://");
}

}  // namespace korvadia
