#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Knows the language of each market, and the market that the player was in last.
struct LocaleHelper {
    static constexpr std::string_view FALLBACK_MARKET = "en";

    static std::string get_lastLocaleMarket();
    static void set_lastLocaleMarket(std::string_view market);
    static std::string get_lastLocale() { return getLocaleByMarket(get_lastLocaleMarket()); }
    static void resetlastLocaleMarket();

    static std::string getLocaleByMarket(std::string_view market);
    static std::string get_defaultLocaleMarket();  // by the device's language
};

struct MarketFlagTextureHelper {
    static std::string getFlagTextureForMarket(std::string_view marketId);
};

}  // namespace korvadia
