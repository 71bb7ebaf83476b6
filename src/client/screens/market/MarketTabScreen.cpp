/*
 * Builds the tabbed market screen and picks the tab it opens with. In preRegister the mediator has
 * the screen add its tabs, the gold exchange among them if that feature is active. It then checks
 * the market level of the active town against the trading rules and sets the initial tab.
 */
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/DataMarket.h"
#include "server/FeatureModel.h"
#include "ui/Kit.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class MarketTabScreen : public TabScreen {
public:
    static constexpr std::string_view EXCHANGE = "MarketPremiumExchange", OTHERS = "MarketOffersByOthers";

    MarketTabScreen() { allowTownChange(); }

    void addTabs(bool hasExchange) {
        if (hasExchange)
            addTab(make<TabData>(EXCHANGE, _gettext("Gold exchange"), "tab_premium_exchange_small",
                                 "tab_premium_exchange_small"));
        addOfferTab(OTHERS, _gettext("Offers by others"), "others");
        addOfferTab("MarketOwnOffers", _gettext("Your own offers"), "yours");
        addOfferTab("MarketCreateOfferScreen", _gettext("Create offer"), "create");
    }

private:
    // Both icon names are built from one word: "others" gives "tab_offer_others_small" and
    // "tab_offer_others_pressed_small", so a new offer tab needs textures that follow this
    // pattern.
    void addOfferTab(std::string_view id, std::string label, const std::string& icon) {
        addTab(make<TabData>(id, std::move(label), "tab_offer_" + icon + "_small",
                             "tab_offer_" + icon + "_pressed_small"));
    }
};

class MarketTabScreenMediator : public TabScreenMediator {
    void preRegister() override {
        _view->addTabs(_features->isPremiumExchangeActive);
        const int level = _buildings->getBuildingLevelFor(_towns->get_activeTownId(), "market");
        // Both level checks must pass. With a required level of 10, a market at level 9 opens on
        // the offers by others even if the model already allows gold trading.
        const bool isExchangeOpen = _market->isMarketLevelHighEnoughForGoldTrading(level) &&
                                    level >= _rules->neededMarketLevelForPremiumExchange;
        _view->initialTabId = isExchangeOpen ? MarketTabScreen::EXCHANGE : MarketTabScreen::OTHERS;
    }

    Inject<MarketTabScreen> _view;
    Inject<BuildingMarketModel> _market;
    Inject<BuildingsModel> _buildings;
    Inject<DataMarket> _rules;
    Inject<FeatureModel> _features;
    Inject<TownModel> _towns;
};

void wireMarketTabScreen(Wiring& wiring) {
    wiring.screen<MarketTabScreen, MarketTabScreenMediator>(ViewStates::MARKETPLACE_TAB_SCREEN);
}

}  // namespace korvadia
