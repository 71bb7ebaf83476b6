#pragma once

#include <string>

#include "core/Ref.h"
#include "server/BaseModel.h"

namespace korvadia {

// A country's or language's part of the game, with accounts and worlds of its own.
struct Market : Counted {
    explicit Market(std::string id) : id(std::move(id)) {}
    std::string id;
};

class MarketModel : public BaseModel {
public:
    Ref<Market> get_currentMarket() const { return _currentMarket; }
    void set_currentMarket(Ref<Market> market) { _currentMarket = std::move(market); }

    const std::string& get_masterUrl() const { return _masterUrl; }  // the server that holds the market's accounts
    void set_masterUrl(std::string masterUrl) { _masterUrl = std::move(masterUrl); }

private:
    Ref<Market> _currentMarket = make<Market>("en");
    std::string _masterUrl;
};

}  // namespace korvadia
