/*
 * Works out the market, the master server's address and the world's HTTPS address from the
 * session's fields.
 */
#include "server/Session.h"

#include "foundation/Config.h"
#include "foundation/SecureAddress.h"
#include "foundation/texts/LocaleHelper.h"

namespace korvadia {

std::string Session::get_marketId() const {
    return chosenMarketId.empty() ? LocaleHelper::get_lastLocaleMarket() : chosenMarketId;
}

std::string Session::get_masterUrl() const { return "https://" + get_marketId() + "0." + Config::webDomain; }

void Session::forceSecureWorldUrl(bool alsoThoseHosts) {
    if (alsoThoseHosts || !isSecureAddress(worldUrl)) worldUrl = withHttps(worldUrl);
}

}  // namespace korvadia
