#pragma once

#include <string>
#include <vector>

#include "server/Session.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ChangeLanguageSignal;

// A country or a language with servers of its own.
struct Market {
    explicit Market(std::string id);
    bool get_isTestMarket() const;
    bool operator==(const Market& other) const { return id == other.id; }

    std::string id;  // the ids of the market's worlds begin with it
    std::string locale;
    std::string label;
};

// The player's market, and the markets that he can choose.
class MarketModel : public BaseModel {
public:
    Market get_currentMarket() const { return Market(_session->get_marketId()); }
    void set_currentMarket(const Market& market);
    void setMarketById(const std::string& marketId) { set_currentMarket(Market(marketId)); }

    void loadMarketList();
    const std::vector<Market>& get_markets() const { return _markets; }
    bool get_isMarketListUpToDate() const { return _isMarketListUpToDate; }

    std::string get_protocol() const { return "https:"; }
    std::string get_masterUrl() const { return _session->get_masterUrl(); }
    std::string get_marketUrl() const;  // the address of the market's web site

    Signal<> updateSignal;

private:
    void onMarketList(Json markets);
    void onMarketListFailed();
    void showMarkets(std::vector<Market> markets);

    std::vector<Market> _markets;
    bool _isMarketListUpToDate = false;
    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<Session> _session;
};

}  // namespace korvadia
