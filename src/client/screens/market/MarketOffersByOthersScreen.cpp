/*
 * Lists the offers of other players page by page, with the active filters and the town's trade
 * capacity above. The pager asks the market model for a page by its offset; the answer arrives as
 * OFFERS_BY_OTHERS_DATA_UPDATE and renews filters and rows together. Changed filters, an accepted
 * offer or a change in whether gold can be traded make the pager read again. A tap on a row opens
 * a pop-up or, for an offer of the gold exchange, requests an order there.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/MarketSignalMap.h"
#include "models/trade/PremiumExchangeModel.h"
#include "screens/market/BaseMarketTabScreen.h"
#include "screens/market/FilterPanel.h"
#include "screens/market/MarketNavigationTargets.h"
#include "screens/market/OfferListHeader.h"
#include "screens/market/TradeCapacityBar.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/LoadingDisplay.h"
#include "ui/lists/PagedList.h"
#include "ui/lists/Pager.h"
#include "widgets/trade/MarketResource.h"

namespace korvadia {

// An offer of another player: what the player gets and pays, and the delivery time.
class OfferByOtherItemRenderer : public BaseMultiSelectInfiniteItemRenderer<MarketForeignOfferData> {
public:
    OfferByOtherItemRenderer() : BaseMultiSelectInfiniteItemRenderer(OfferListHeader::rowLayout()) {
        set_name("offer");
        _loadingDisplayClass = Factory<LoadingDisplay>::of<KorvaLoadingDisplay>();
        // The widths must match the header's columns in the screen's constructor: 37 + 37 + 26 =
        // 100.
        for (Control* const part : {static_cast<Control*>(_get), static_cast<Control*>(_pay)})
            part->anchor().percentWidth(37);
        _duration->anchor().percentWidth(26);
    }

private:
    void show(const MarketForeignOfferData& offer) override {
        // The offer is written from the other player's side: what is offered there is what the
        // player gets, and what is demanded is what the player pays.
        _get->show(offer.offerType, offer.offerAmount);
        _pay->show(offer.demandType, offer.demandAmount);
        _duration->set_text(DateUtils::convertDurationIntoDurationWithLabels(offer.duration));
    }

    // The parts are added by their initialisers, so the order of these fields is the order of the
    // columns.
    MarketResource *_get = add<MarketResource>(true), *_pay = add<MarketResource>(true);
    Label* _duration = add<Label>("", "BOLD SMALL_TEXT ALIGN_CENTER MULTILINE");
};

class MarketOffersByOthersScreen : public BaseMarketTabScreen {
public:
    MarketOffersByOthersScreen() : BaseMarketTabScreen(_gettext("Offers by others")) {
        _capacity = _content->add<TradeCapacityBar>();
        _filters = _content->add<FilterPanel>();
        _content->add<OfferListHeader>(std::vector<OfferListHeader::Column>{
            {"market_receive", 37}, {"market_give", 37}, {"subscreen_time_icon", 26}});
        _offers = _content->add<PagedList>();
        _offers->anchor().percentHeight(100);
        _offers->set_layout(column({.gap = 1, .across = Align::stretch}));
        _offers->set_rowClass<OfferByOtherItemRenderer>();
        _offers->set_emptyText(_gettext("No offers are available"));
    }

    PagedList& get_offers() const { return *_offers; }
    FilterPanel& get_filters() const { return *_filters; }
    void showMeans(const TownVo& town) { _capacity->show(town); }

private:
    TradeCapacityBar* _capacity;
    FilterPanel* _filters;
    PagedList* _offers;
};

class MarketOffersByOthersScreenMediator : public MarketTabMediator<MarketOffersByOthersScreen> {
    using Self = MarketOffersByOthersScreenMediator;

    void onRegister() override {
        _signals->add(MarketSignalMap::OFFERS_BY_OTHERS_DATA_UPDATE, this, [this](const ListPage& page) {
            // The panel is renewed with the page, not on FILTERS_CHANGED, so it doesn't run ahead
            // of the rows below it.
            showFilters();
            _pager.show(page);
        });
        for (const auto news : {MarketSignalMap::FILTERS_CHANGED, MarketSignalMap::ACCEPT_OFFER})
            _signals->add(news, this, [this] { _pager.readAnew(); });
        _buildings->get_updateSignal().add(this, &Self::onBuildingsUpdated);
        _view->on(OfferByOtherItemRenderer::TAPPED, this, &Self::onOffer);
        _view->on(FilterPanel::SHOW_FILTER_DETAILS, this, [this] { _navigation->to(ViewStates::OFFER_FILTER_POPUP); });
        // Only tells the model. The plate stays until the next page brings a new showFilters().
        _view->on(FilterPanel::REMOVE_FILTER, this, [this](Ref<FilterData> filter) { _market->removeFilter(*filter); });
        _canTradeForGold = _market->canTradeForGold();
        MarketTabMediator::onRegister();
        // Starts last, when the handlers for the pages it asks for are in place.
        _pager.start(_view->get_offers(), {this, [this](int offset) { _market->fetchOffersByOthers(offset); }});
    }

    void showMeans(const TownVo& town) override { _view->showMeans(town); }
    void read() override {
        // Brings the stored value up to date, so that the next building update doesn't load the
        // same list once more.
        _canTradeForGold = _market->canTradeForGold();
        _pager.readOther();
    }
    void onBuildingsUpdated() {
        const bool canTradeForGold = _market->canTradeForGold();
        // std::exchange stores the new value and returns the old one, so buildings that don't
        // affect the gold trade cause no reading.
        if (std::exchange(_canTradeForGold, canTradeForGold) != canTradeForGold) _pager.readInBackground();
    }
    void showFilters() { _view->get_filters().show(_market->get_activeFilters(), _market->canTradeForGold()); }

    // Opens an offer. An offer of the gold exchange is ordered at the exchange instead.
    void onOffer(Ref<MarketForeignOfferData> offer) {
        if (!offer->get_isFromExchange()) {
            const auto target = make<MarketOfferByOthersNavigationTarget>();
            target->foreignOffer = offer;
            return _navigation->dispatch(make<NavigationChain>(ViewStates::OFFER_BY_OTHERS_POPUP, target));
        }
        // The exchange's offer is also seen from the other side. If it gives 500 of a resource for
        // 7 gold, the player buys: BUY, the resource, 500, 7. If it gives 7 gold for 500 of a
        // resource, the player sells: SELL, the resource, 500, 7. In both orders the goods come
        // before the gold, so offer and demand swap places.
        const bool isBuying = offer->demandType == MarketOfferData::GOLD;
        _exchange->requestOffer(isBuying ? PremiumExchangeOrder{PremiumExchangeOrder::BUY, offer->offerType,
                                                                offer->offerAmount, offer->demandAmount}
                                         : PremiumExchangeOrder{PremiumExchangeOrder::SELL, offer->demandType,
                                                                offer->demandAmount, offer->offerAmount},
                                PremiumExchangeModel::PRESET_SOURCE);
    }

    Pager _pager;
    bool _canTradeForGold = false;
    Inject<BuildingMarketModel> _market;
    Inject<MarketSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumExchangeModel> _exchange;
};

void wireMarketOffersByOthersScreen(Wiring& wiring) {
    wiring.screen<MarketOffersByOthersScreen, MarketOffersByOthersScreenMediator>(ViewStates::MARKETPLACE_TAB_SCREEN /
                                                                                  "MarketOffersByOthers");
}

}  // namespace korvadia
