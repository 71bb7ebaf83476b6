/*
 * Maps markets to locales and flag names through one fixed table, and settles which market the
 * player is in. The stored market counts only while its row has a locale; otherwise the device's
 * locale decides, and "en" is the last resort. Storing doesn't check the market, since reading
 * does. Flags are looked up apart from locales, so a market without a locale can still have its
 * own flag.
 */
#include "foundation/texts/LocaleHelper.h"

#include <algorithm>

#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "device/Files.h"
#include "device/ObjectStore.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

struct MarketRow {
    std::string_view market;
    std::string_view locale;  // empty: none
    // Rows that leave this out have a flag; those with false are shown with that of "zz".
    bool hasFlag = true;
};
// Searches take the first match, so "en" must stay ahead of the other rows with "en_DK" to be the
// market for that locale.
constexpr MarketRow markets[] = {{"ar", "es_AR"},
                                 {"br", "pt_BR"},
                                 {"cz", "cs_CZ"},
                                 {"de", "de_DE"},
                                 {"dk", "da_DK"},
                                 {"en", "en_DK"},
                                 {"es", "es_ES"},
                                 {"fi", "fi_FI"},
                                 {"fr", "fr_FR"},
                                 {"gr", "el_GR"},
                                 {"hu", "hu_HU"},
                                 {"it", "it_IT"},
                                 {"jp", ""},
                                 {"kr", ""},
                                 {"mx", ""},
                                 {"nl", "nl_NL"},
                                 {"no", "nb_NO"},
                                 {"pl", "pl_PL"},
                                 {"pt", "pt_PT"},
                                 {"ro", "ro_RO"},
                                 {"ru", "ru_RU"},
                                 {"se", "sv_SE"},
                                 {"sk", "sk_SK"},
                                 {"tr", "tr_TR"},
                                 {"us", "en_US"},
                                 {"xx", "en_DK", false},
                                 {"xh", "en_DK", false},
                                 {"yy", "en_DK", false},
                                 {"zz", "en_DK", false}};

const MarketRow* rowOf(std::string_view market) {
    const auto found =
        std::find_if(std::begin(markets), std::end(markets), [&](auto& row) { return row.market == market; });
    return found == std::end(markets) ? nullptr : found;
}

// False both for an unknown market and for a known one without a locale, such as "jp".
bool hasLocale(std::string_view market) {
    const auto* row = rowOf(market);
    return row && !row->locale.empty();
}

}  // namespace

std::string LocaleHelper::get_lastLocaleMarket() {
    const auto stored = ObjectStore::current().get("locale", "market");
    return stored && hasLocale(*stored) ? *stored : get_defaultLocaleMarket();
}

void LocaleHelper::set_lastLocaleMarket(std::string_view market) {
    try {
        ObjectStore::current().set("locale", "market", market);
    } catch (const FileError& error) {
        // A failed write only leaves a trace, so the change of market goes on without being
        // remembered.
        CtraceHelper::addTrace(std::string("The market is not remembered: ") + error.what());
    }
}
void LocaleHelper::resetlastLocaleMarket() { ObjectStore::current().clear("locale"); }

std::string LocaleHelper::getLocaleByMarket(std::string_view market) {
    // The fallback's row is used without a check, so the table must keep a row for
    // FALLBACK_MARKET.
    return std::string(rowOf(hasLocale(market) ? market : FALLBACK_MARKET)->locale);
}

std::string LocaleHelper::get_defaultLocaleMarket() {
    const std::string& name = DeviceProfile::current().locale;
    const auto byLocale =
        std::find_if(std::begin(markets), std::end(markets), [&](auto& row) { return row.locale == name; });
    // An empty device locale would equal the empty one of "jp", hence the second condition.
    if (byLocale != std::end(markets) && !name.empty()) return std::string(byLocale->market);
    const auto dash = name.find('-');
    // Without a dash this is the whole name. "de-AT" gives "de" at once; "sv-SE" finds no market
    // "sv" and goes on to the region "se".
    const std::string language = name.substr(0, dash);
    if (hasLocale(language)) return language;
    const std::string region = dash == name.npos ? "" : lowerCase(name.substr(dash + 1));
    return hasLocale(region) ? region : std::string(FALLBACK_MARKET);
}

std::string MarketFlagTextureHelper::getFlagTextureForMarket(std::string_view marketId) {
    const auto* row = rowOf(marketId);
    // "de" gives "flag_de", while "xx" and unknown markets give "flag_zz".
    return "flag_" + std::string(row && row->hasFlag ? marketId : "zz");
}

}  // namespace korvadia
