/*
 * Shows the markets as rows with a flag, a label and a mark on the selected one. The mediator
 * fills the list from MarketModel, at once if the model is up to date, otherwise when its update
 * signal comes. set_markets has to run before set_selectedMarket, because the selection is an
 * index into the markets stored there. A tap on a row changes nothing here; it bubbles the market
 * for others to act on.
 */
#include "screens/login/MarketListUi.h"

#include "foundation/texts/LocaleHelper.h"
#include "server/api/Waiting.h"
#include "ui/WidgetTools.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

namespace {

// Before scaling. draw computes the scroll position from it as well, so rows of another height or
// a gap between them would need a change there too.
constexpr int MARKET_ROW_HEIGHT = 76;

struct MarketVo : Counted {
    explicit MarketVo(Market market) : market(std::move(market)) {}

    Market market;
};

class MarketSelectionItemRenderer : public BaseSingleSelectItemRenderer<MarketVo> {
public:
    MarketSelectionItemRenderer() : BaseSingleSelectItemRenderer(make<AnchorLayout>()) {
        set_height(scaled(MARKET_ROW_HEIGHT));
        _flag->anchor().left(scaled(30)).centerY();
        _label->anchor().left(scaled(110)).centerY();
        _mark->anchor().right(scaled(30)).centerY();
        add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().sides(0).bottom(0);
    }

private:
    void show(const MarketVo& item) override {
        showPicture(*_flag, MarketFlagTextureHelper::getFlagTextureForMarket(item.market.id));
        _label->set_text(item.market.label);
    }
    void updateSelection() override { _mark->set_visible(get_selected()); }

    AssetLoadedImage* _flag = add<AssetLoadedImage>("");
    Label* _label = add<Label>("", "CALIBRI LARGE_TEXT BOLD NO_GLOW");
    AssetLoadedImage* _mark = add<AssetLoadedImage>("checkbox_02");
};

}  // namespace

MarketListUi::MarketListUi() {
    set_layout(column({.across = Align::stretch}));
    set_padding({0, scaled(11), 0, scaled(11)});
    set_gradients(make<SimpleScrollerGradients>());
    set_rowClass<MarketSelectionItemRenderer>();
    on(MarketSelectionItemRenderer::TAPPED, this,
       [this](Ref<MarketVo> item) { bubble(MARKET_SELECTED, item->market); });
}

void MarketListUi::set_markets(const std::vector<Market>& markets) {
    // The mediator calls this at each update of the model; an equal list keeps its rows.
    if (markets == _markets) return;
    _markets = markets;
    std::vector<Ref<MarketVo>> items;
    for (const Market& market : markets) items.push_back(make<MarketVo>(market));
    show(items);
}

void MarketListUi::set_selectedMarket(const Market& market) {
    const auto found = std::ranges::find(_markets, market);
    // An unknown market gives -1, no selection. The third market gives 2.
    set_selectedIndex(found == _markets.end() ? -1 : static_cast<int>(found - _markets.begin()));
    _isSelectionNew = true;
    invalidate(LAYOUT);
}

// Scrolls to the selected market when drawing, as the list only gets its height from the panel then.
void MarketListUi::draw() {
    BaseList::draw();
    // The order of the two conditions matters: without a height the exchange isn't reached, so the
    // flag survives until a later draw.
    if (!(get_givenHeight() > 0) || !std::exchange(_isSelectionNew, false)) return;
    // Puts the middle of the row in the middle of the view. With a scale of 1, index 4 and a
    // height of 300, that is 4.5 * 76 - 150 = 192. Index 0 gives -112, which is clamped to 0, and
    // so is the result for index -1.
    const double middle = (get_selectedIndex() + 0.5) * scaled(MARKET_ROW_HEIGHT) - get_height() / 2;
    set_verticalScrollPosition(std::clamp(std::trunc(middle), 0.0, get_maxVerticalScrollPosition()));
}

class MarketListUiMediator : public Mediator {
public:
    void onRegister() override {
        // Added before the list is asked for, so that the answer finds its listener.
        _markets->updateSignal.add(this, &MarketListUiMediator::showMarkets);
        if (_markets->get_isMarketListUpToDate()) return showMarkets();
        _waiting.ask([this] { _markets->loadMarketList(); });
    }

private:
    void showMarkets() {
        _view->set_markets(_markets->get_markets());
        _view->set_selectedMarket(_markets->get_currentMarket());
    }

    Waiting _waiting;
    Inject<MarketListUi> _view;
    Inject<MarketModel> _markets;
};

void wireMarketListUi(Wiring& wiring) { wiring.mediator<MarketListUi, MarketListUiMediator>(); }

}  // namespace korvadia
