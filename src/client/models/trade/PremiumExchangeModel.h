#pragma once

#include "server/sync/ReadingModel.h"
#include "ui/dialogs/FlexibleDialogData.h"

namespace korvadia {

class CheckResourceOverflowSignal;
class MarketSignalMap;
class PlayerLedgerModel;
class ShowDialogSignal;
struct DataMarket;

// The stock of one resource at the gold exchange.
struct PremiumExchangeVo {
    std::string resource;
    int stock = 0;
    int capacity = 0;
};

// What the player wants to buy or sell at the exchange.
struct PremiumExchangeOrder {
    static constexpr std::string_view BUY = "buy", SELL = "sell";

    std::string_view type;
    std::string resource;
    int amount = 0;
    int gold = 0;  // the price that the client has calculated
};

// The exchange's offer, together with the order for which it was made. The numbers are kept as texts, as they must be
// sent back unchanged.
struct PremiumExchangeRatesData {
    bool haveRatesChanged = false;
    std::string offerType;
    std::string offerResource;
    std::string offerAmount, offerCost;      // what the player has ordered
    std::string currentAmount, currentCost;  // what the exchange offers
    std::string tradesDuration;
    std::string mac;
    std::string offerSource;
};

struct PremiumExchangeRatesDialogData : FlexibleDialogData {
    Ref<LayoutableDialog> createDialog() const override;
    PremiumExchangeRatesData ratesData;
};

// The exchange of the active town's ocean, where resources are bought and sold for gold.
class PremiumExchangeModel : public ReadingModel {
public:
    // the exchange's card, or the list of offers
    static constexpr std::string_view MAIN_SOURCE = "main", PRESET_SOURCE = "preset";
    using Goods = std::vector<PremiumExchangeVo>;

    void read();
    // first asks the player if the town has no room for what he wants to buy
    void requestOffer(const PremiumExchangeOrder& order, std::string_view offerSource);
    void confirmOffer(const PremiumExchangeRatesData& offer);  // asks the player before gold is spent
    void resetPlayerInputs();                                  // clears what the player has typed on the card

    int getEstimatedPrice(const PremiumExchangeOrder& order) const;

    int get_seaId() const { return _seaId; }
    const Goods& get_premiumExchangeList() const { return _goods; }  // empty before the first answer
    void reset();

private:
    void order(ApiRequest request, const JsonValue& parameters);
    void showOffer(const PremiumExchangeRatesData& offer);
    void parseData(Json exchange);
    PremiumExchangeRatesData ratesOf(Json answer, Json asked) const;
    double calculateMarginalPrice(double stock, double capacity) const;

    int _seaId = 0;
    Goods _goods;

    Inject<DataMarket> _market;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<MarketSignalMap> _signals;
    Inject<PlayerLedgerModel> _ledger;
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
