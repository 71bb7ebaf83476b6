/*
 * Sells packages of gold through the device's store. The mediator turns the store's products and
 * the present bonus offer into BuyGoldVo records, gives them to the list, and requests a purchase
 * when a row is tapped. Answers of the store end in showProducts, which ends the wait and fills
 * the screen again. Beside this, a beat each second renews the time left and refills the screen
 * when the offer changes, but leaves a running wait alone.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/store/CrmIconModel.h"
#include "models/store/PaymentService.h"
#include "models/store/PaymentSignals.h"
#include "models/store/ProductsModel.h"
#include "server/api/Waiting.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "widgets/boxes/BannerBox.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

// A package of gold, with texts and pictures that advertise it.
struct BuyGoldVo : Counted {
    // Compares the store's id alone, so a package whose badge or bonus has changed still counts as
    // the same one.
    bool isSameAs(const BuyGoldVo& other) const {
        return product->externalProductId == other.product->externalProductId;
    }

    // Must be set before the record reaches the list, as both the comparison and the row read it
    // without a check.
    Ref<GoldProduct> product;
    std::string heapTextureName;
    std::string badgeText;
    int additionalGold = 0;  // the extra gold of the present offer
    bool bestSeller = false;
};

using GoldPackages = std::vector<Ref<BuyGoldVo>>;

// How much more gold this package gives for the same money than the smallest one.
static std::string badgeFor(const GoldProduct& product, const GoldProduct& smallest) {
    // The smallest package has nothing to be compared with, and is recognised by its address, so
    // it must be the very object from the list. A price of 0 would spoil the division.
    if (&product == &smallest || product.priceInCents == 0 || smallest.priceInCents == 0) return {};
    // Ratio of the amounts divided by the ratio of the prices. 250 gold for 1000 cents against 100
    // gold for 500 cents is 2.5 / 2 = 1.25, which gives "+25%". The casts keep the division from
    // dropping the fraction.
    const double value = (double(product.productAmount) / smallest.productAmount) /
                         (double(product.priceInCents) / smallest.priceInCents);
    return value < 1 ? "" : "+" + toText(roundNearest((value - 1) * 100)) + "%";
}

// Expects the smallest product first: it is the measure for the badges, and the heaps grow with
// the place in the list. An empty list gives no packages, and without an offer the extra gold is
// 0.
static GoldPackages packagesOf(const std::vector<Ref<GoldProduct>>& products, const OneTimeBonus* offer) {
    // Places count from 0, so the best seller is the third package. Places 0 to 3 get heaps 1 to
    // 4, and later ones stay at heap 4.
    constexpr std::size_t heaps = 4, bestSeller = 2;
    GoldPackages packages;
    for (const auto& product : products) {
        // Read before the new package is added, so the first one has place 0.
        const std::size_t place = packages.size();
        const auto& package = packages.emplace_back(make<BuyGoldVo>());
        package->product = product;
        package->heapTextureName = "gold_heap_" + std::to_string(std::min(place + 1, heaps));
        package->badgeText = badgeFor(*product, *products.front());
        package->additionalGold = offer ? offer->bonusOn(product->productAmount) : 0;
        package->bestSeller = place == bestSeller;
    }
    return packages;
}

class Ribbon : public LayoutGroup {
public:
    explicit Ribbon(const char* textColor)
        : LayoutGroup(row({.padding = {scaled(4), scaled(22)}})),
          _label(add<Label>("", std::string("CALIBRI BOLD SMALL_TEXT NO_GLOW ") + textColor)) {
        set_background(make<AssetLoadedScale3Image>("text_banner_blue"));
        set_touchable(false);
    }
    void set_text(const std::string& text) {
        _label->set_text(text);
        // Hides the whole ribbon, as its blue ground would otherwise remain as an empty strip.
        setShown(*this, !text.empty());
    }

private:
    Label* _label;
};

class ProductListItemRenderer : public BaseSingleSelectItemRenderer<BuyGoldVo> {
public:
    ProductListItemRenderer()
        : BaseSingleSelectItemRenderer(
              row({.gap = scaled(16), .padding = {scaled(16), scaled(24)}, .across = Align::center})) {
        set_background(ground("quest_bg_tasks"));
        _heap = add<AssetLoadedImage>("gold_heap_1");
        auto* const texts = add<LayoutGroup>(column({.gap = scaled(4), .across = Align::start}));
        texts->anchor().percentWidth(100);
        _ribbons = texts->add<LayoutGroup>(row(scaled(4)));
        _bestSeller = _ribbons->add<Ribbon>("YELLOW_TEXT");
        _badge = _ribbons->add<Ribbon>("WHITE_TEXT");
        auto* const amounts = texts->add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
        _amount = amounts->add<Label>("", "TRAJAN BOLD HEADER_TEXT NO_GLOW");
        _additional = amounts->add<Label>("", "CALIBRI BOLD LARGE_TEXT DARK_GREEN_TEXT NO_GLOW");
        _title = texts->add<Label>("", "CALIBRI SMALL_TEXT MULTILINE NO_GLOW");
        _title->anchor().percentWidth(100);
        _price = add<KorvaButton>("", "BACKGROUND_GOLD BORDER_GOLD_THIN TEXT_COLOR_WHITE");
        _price->set_width(scaled(210));
        _price->on(TRIGGERED, this, &ProductListItemRenderer::onButtonTriggeredHandler);
    }

private:
    // Sets each part on every call, with empty texts where there is nothing to tell, so nothing is
    // left of a package the row showed before.
    void show(const BuyGoldVo& package) override {
        const GoldProduct& product = *package.product;
        _heap->set_textureName(package.heapTextureName);
        _bestSeller->set_text(package.bestSeller ? _gettext("Best seller") : "");
        _badge->set_text(package.badgeText);
        // The ribbons hide themselves when empty, but the row around them doesn't, so it is hidden
        // here if neither has a text.
        setShown(*_ribbons, package.bestSeller || !package.badgeText.empty());
        _amount->set_text(std::to_string(product.productAmount));
        _additional->set_text(package.additionalGold > 0 ? "+" + std::to_string(package.additionalGold) : "");
        _title->set_text(product.localizedTitle);
        _price->set_label(product.localizedPrice);
    }

    AssetLoadedImage* _heap;
    LayoutGroup* _ribbons;
    Ribbon *_bestSeller, *_badge;
    Label *_amount, *_additional, *_title;
    KorvaButton* _price;
};

class GoldBonusBanner : public BannerBox {
public:
    GoldBonusBanner() : BannerBox("units_banner_red") {}

    void set_bonus(int percent) { set_title(_gettext("%1s% more gold with your first purchase", percent)); }
    void set_timeLeft(std::string text) { _timeLeft->set_text(std::move(text)); }

private:
    Label* _timeLeft = add<Label>("", "CALIBRI BOLD HEADER_TEXT NO_GLOW");
};

class BuyGoldScreen : public ListScreen<BaseSingleScreen> {
public:
    static constexpr std::string_view SCREEN_ID = "com.dravenholt.korvadia.mvcs.view.premium.BuyGoldScreen";
    static constexpr EventId<> RETRY_CONNECTION{"RETRY_CONNECTION"};

    BuyGoldScreen() {
        _banner = _head->add<GoldBonusBanner>();
        // Hides the banner until the mediator brings an offer.
        set_goldBonus(nullptr);
        _list->set_rowClass<ProductListItemRenderer>();
        _list->set_layout(column({.gap = scaled(12), .padding = scaled(16), .across = Align::stretch}));

        _notice = _page->add<LayoutGroup>(column({.gap = scaled(30), .across = Align::center}));
        _notice->anchor().sides(scaled(40)).centerY();
        std::string why = _gettext("In-app purchases not available.");
        if (KorvaDeviceCapabilities::isAndroid)
            why += "\n " + _gettext(
                               "Please check that you have installed the latest version of Google Play Store and "
                               "are logged in there.");
        _notice->add<Label>(why, "BEIGE_TEXT MULTILINE ALIGN_CENTER")->anchor().percentWidth(100);
        auto* const retry =
            _notice->add<KorvaButton>(_gettext("Retry"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        retry->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        // The mediator listens on the screen for this event, so the screen needs no handler of its
        // own.
        retry->set_customTriggered(RETRY_CONNECTION);
        // Keeps the notice from being seen before the first set_packages has decided between it
        // and the list.
        _notice->set_visible(false);
    }

    // Without packages it shows the text that the store isn't available.
    void set_packages(const GoldPackages& packages) {
        _list->refresh(packages);
        _list->set_visible(!packages.empty());
        _notice->set_visible(packages.empty());
    }
    // Null hides the banner. Its old title stays in it unseen and is replaced with the next offer.
    void set_goldBonus(const OneTimeBonus* offer) {
        setShown(*_banner, offer);
        if (offer) _banner->set_bonus(offer->bonus);
    }
    void set_bonusTimeLeft(std::string text) { _banner->set_timeLeft(std::move(text)); }
    // Dims and locks the list while a purchase runs. The call with false takes back all three
    // changes.
    void set_arePurchasesInProgress(bool areInProgress) {
        _list->set_alpha(areInProgress ? 0.4 : 1);
        _list->set_touchable(!areInProgress);
        _list->set_isEnabled(!areInProgress);
    }

private:
    void initializeComponents() override { onChangeHeaderTitleSignal.dispatch(_gettext("Buy gold")); }

    GoldBonusBanner* _banner;
    LayoutGroup* _notice;
};

class BuyGoldMediator : public BaseMediator<BuyGoldScreen> {
    void onRegister() override {
        _view->on(ProductListItemRenderer::TAPPED, this, &BuyGoldMediator::buy);
        _view->on(BuyGoldScreen::RETRY_CONNECTION, this, [this] {
            // Begins before connect, so that a failure reported at once still ends it.
            _waiting.begin(0);
            _payment->connect();
        });
        _payment->purchasesInProgressChangedSignal.add(this, &BuyGoldMediator::onPurchaseChanged);
        _payment->serviceConnectedStatusChangedSignal.add(this, [this](bool isConnected) {
            // Handles the loss of the connection only: the packages give way to the notice. After
            // a connection succeeds, the products are shown when productsLoaded fires.
            if (!isConnected) showProducts();
        });
        _products->productsLoaded.add(this, &BuyGoldMediator::showProducts);
        _products->productsLoadFailed.add(this, &BuyGoldMediator::showProducts);
        _heartbeat->add(this, &BuyGoldMediator::onSecond);

        _track->dispatch(ShopOpenEvent(_payment->get_paymentSessionId(), ShopOpenEvent::GOLD_SCREEN_INFO));
        showProducts();
        // Comes after showProducts, so the notice is already in place when the message appears.
        if (!canBuy()) _toast->dispatch(_gettext("Products could not be loaded."), true);
        // Asked for last, when all listeners are in place, so that signals caused by an old
        // purchase are heard.
        _payment->requestPendingPurchases();
    }
    void onRemove() override {
        _track->dispatch(JsonTrackingEvent("shop-close"));
        BaseMediator::onRemove();
    }

    void buy(const Ref<BuyGoldVo>& package) {
        // The wait also begins if a purchase is running already. No second one is requested then,
        // and the end of the first ends the wait.
        _waiting.begin(0);
        if (!_payment->get_isPurchaseInProgress()) _payment->requestPurchase(*package->product);
    }
    void onPurchaseChanged() {
        _view->set_arePurchasesInProgress(_payment->get_isPurchaseInProgress());
        // At the start of a purchase the list is only locked. showProducts would end the wait that
        // buy has just begun.
        if (!_payment->get_isPurchaseInProgress()) showProducts();
    }

    // Products that are still known from a lost connection to the store can't be bought.
    bool canBuy() const { return _payment->isServiceConnected() && !_products->get_goldProducts().empty(); }
    void showProducts() {
        _waiting.end();
        fill();
    }
    void fill() {
        // Remembered so that onSecond can notice a change. Packages, banner and time left are all
        // taken from this one offer, so they agree.
        _offer = _offers->getBonus();
        // When nothing can be bought the list is empty, which makes the screen show the notice
        // with the "Retry" button.
        _view->set_packages(canBuy() ? packagesOf(_products->get_goldProducts(), _offer.get()) : GoldPackages());
        _view->set_goldBonus(_offer.get());
        showTimeLeft();
    }

    void onSecond() {
        // Calls fill, not showProducts, because a new offer is no answer from the store and must
        // not end the wait.
        if (_offer != _offers->getBonus()) fill();  // an offer may also begin or end during a purchase
        showTimeLeft();
    }
    void showTimeLeft() {
        // Measured by the server's clock, so a wrong clock on the device doesn't shift the time
        // left. An end at 90000 and a server time of 30000 leave 60000.
        if (_offer)
            _view->set_bonusTimeLeft(DateUtils::getDuration(_offer->endsAtMs - _clock->get_currentServertime()));
    }

    // The offer last shown, null while there is none. The time left is then not touched, as the
    // banner is hidden.
    Ref<OneTimeBonus> _offer;
    Waiting _waiting;
    Inject<CrmIconModel> _offers;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<PaymentService> _payment;
    Inject<ProductsModel> _products;
    Inject<ToastNotificationSignal> _toast;
    Inject<TrackJsonEventSignal> _track;
};

void wireBuyGold(Wiring& wiring) {
    SingleScreenHolder::enter<BuyGoldScreen, BuyGoldMediator>(wiring, ViewStates::BUY_GOLD_VIEW,
                                                              BuyGoldScreen::SCREEN_ID);
}

}  // namespace korvadia
