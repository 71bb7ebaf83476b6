/*
 * Runs the screen where advisors are activated and extended, with one card to swipe for each entry
 * of APPEARANCES. Changes in the advisor, settings, quest and store models lead to refresh, which
 * describes each advisor anew and hands the record to its card; onAnswer does this too and also
 * ends the wait. A tap bubbles from the card to the mediator, which starts a free trial, buys
 * through the store on iOS, or asks for gold elsewhere. Titles, cards and pages share the index of
 * the table, so they must be filled in the same order.
 */
#include <algorithm>
#include <cmath>

#include "controls/Scroller.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ErrorSignals.h"
#include "messages/SelectedAdvisorNavigationTarget.h"
#include "messages/SoundSignal.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/premium/GoldQuestions.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "models/quests/QuestModel.h"
#include "models/store/PaymentService.h"
#include "models/store/PaymentSignals.h"
#include "models/store/ProductsModel.h"
#include "screens/premium/AdvisorCard.h"
#include "server/api/Waiting.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/scroll/SwipeablePageContainer.h"

namespace korvadia {

namespace {

// The position in this table is the page number, so the trader is page 1. Titles and phrases stand
// here untranslated, and the screen's constructor passes them through _gettext.
constexpr struct AdvisorAppearance {
    std::string_view type, title, catchPhrase;
    const char* greeting;
} APPEARANCES[]{
    {DataAdvisor::TYPE_CURATOR, _id("Administrator"), _id("Manage your empire!"), SoundNames::PREMIUM_CURATOR},
    {DataAdvisor::TYPE_TRADER, _id("Merchant"), _id("Increase production!"), SoundNames::PREMIUM_TRADER},
    {DataAdvisor::TYPE_PRIEST, _id("High Priestess"), _id("The power of the gods!"), SoundNames::PREMIUM_PRIEST},
    {DataAdvisor::TYPE_COMMANDER, _id("Commander"), _id("Strengthen your land units!"), SoundNames::PREMIUM_COMMANDER},
    {DataAdvisor::TYPE_CAPTAIN, _id("Captain"), _id("Rule the seas!"), SoundNames::PREMIUM_CAPTAIN},
};

// An unknown type gives 0, the first page, so callers can use the result as an index without a
// check.
int placeOf(std::string_view advisorType) {
    const auto* const found = std::ranges::find(APPEARANCES, advisorType, &AdvisorAppearance::type);
    return found == std::end(APPEARANCES) ? 0 : int(found - APPEARANCES);
}

}  // namespace

// The five advisors as cards to swipe, below the title of the visible one.
class AdvisorOverlayScreen : public BaseOverlayFrameScreen {
public:
    AdvisorOverlayScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(6), .padding = {scaled(12), 0}, .across = Align::stretch})) {
        set_title(_gettext("Select advisor"));
        auto* const strip = add<LayoutGroup>(make<AnchorLayout>());
        strip->set_touchable(false);
        _pager = add<SwipeablePageContainer>(KorvaPageIndicator::OVERLAY_STYLE);
        _pager->anchor().percentHeight(100);
        _pager->set_clipsContent(true);
        _pager->on(Scroller::SCROLL, this, &AdvisorOverlayScreen::showTitle);
        for (const auto& [type, title, catchPhrase, greeting] : APPEARANCES) {
            _titles.push_back(strip->add<Label>(_gettext(title), "HEADER_TEXT BOLD ALIGN_CENTER"));
            // All titles lie on the same spot, one over the other. Their opacity decides which one
            // can be read.
            _titles.back()->anchor().sides(0);
            _pager->addPage(_cards.emplace_back(make<AdvisorCard>(_gettext(catchPhrase))));
            // Stays hidden until show brings a record. The page exists nevertheless, so the
            // indices keep matching.
            _cards.back()->set_visible(false);
        }
        // Anchored to the first title, which serves for all, as they share one place.
        strip->add<AssetLoadedScale3Image>("ornament_scale3")->anchor().top(scaled(4), _titles.front()).centerX();
        // No scroll event has come yet. Without this call all titles would be seen at once, on top
        // of each other.
        showTitle();
    }

    void show(const Ref<AdvisorData>& advisor) {
        AdvisorCard& card = *_cards[placeOf(advisor->advisorType)];
        card.show(advisor);
        card.set_visible(true);
    }
    // Only notes the page and asks for a refresh of the data. The scrolling is done in
    // refreshData, and a second call before that replaces the first.
    void turnTo(std::string_view advisorType) {
        _wantedPage = placeOf(advisorType);
        invalidate(DATA);
    }

private:
    void refreshData() override {
        // Takes the wish and clears it in one step. If it stayed, a later refresh of the data
        // would pull the player back to this page after a swipe.
        if (const auto page = std::exchange(_wantedPage, {})) _pager->scrollToPage(*page);
    }

    void showTitle() {
        // Opacity falls with the distance from the visible page. At 1.25 title 1 has 0.75, title 2
        // has 0.25, and the others are cut off at 0.
        for (std::size_t i = 0; i < _titles.size(); ++i)
            _titles[i]->set_alpha(std::max(0.0, 1 - std::abs(_pager->get_relativePageIndex() - double(i))));
    }

    SwipeablePageContainer* _pager;
    std::vector<Label*> _titles;
    std::vector<Ref<AdvisorCard>> _cards;
    std::optional<int> _wantedPage;
};

class AdvisorOverlayScreenMediator : public Mediator {
    using Self = AdvisorOverlayScreenMediator;

    void onRegister() override {
        _frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, OverlayFrameOffsets::getTopOffsetDefault());
        _frame->dispatch(OverlayFrameSignalMap::SET_PAPER_HEIGHT, scaled(840));
        _view->on(AdvisorCard::EXTEND_BUTTON_TRIGGERED, this, &Self::onExtend);
        // Changes nothing on the card itself. The card is filled again when the settings model
        // reports success or failure.
        _view->on(AdvisorCard::CHECKBOX_TRIGGERED, this,
                  [this](const std::string& type) { _settings->toggleAdvisorAutoExtension(type); });
        _view->on(BaseOverlayFrameScreen::NAVIGATE, this, &Self::onNavigate);
        _advisors->get_updateSignal().add(this, &Self::onAdvisorsChanged);
        // A failure needs the same handling as a success: the cards must show the setting that
        // really holds, and the wait must end.
        for (auto* answer : {&_settings->advisorToggleAutoExtendSuccess, &_settings->advisorToggleAutoExtendFailed})
            answer->add(this, &Self::onAnswer);
        _settingsSignals->add(PlayerSettingsSignalMap::SETTINGS_AVAILABLE, this, &Self::refresh);
        _quests->questSignalMap->add(QuestSignalMap::QUEST_DATA_UPDATED, this, &Self::refresh);
        _readAgain->add(this, [this] { _settings->getPlayerSettings(); });
        // The cards word the end date in a colloquial way, which can change with the day even if
        // no data does.
        _midnight->add(this, &Self::refresh);
        if (KorvaDeviceCapabilities::isIOS) enterStore();
        // Fills the cards with what the models know already. The settings asked for next fill them
        // again when they arrive.
        onAnswer();
        _settings->getPlayerSettings();
    }
    void onRemove() override {
        stopListening();
        // Counterpart of the ShopOpenEvent in enterStore, and so bound to the same condition.
        if (KorvaDeviceCapabilities::isIOS) _track->dispatch(JsonTrackingEvent("shop-close"));
    }

    void onNavigate(const Ref<NavigationChain>& chain) {
        const auto target = chain->targetAs<SelectedAdvisorNavigationTarget>();
        // A target without an advisor leaves the present page as it is.
        if (!target->selectedAdvisorId.empty()) _view->turnTo(target->selectedAdvisorId);
    }

    void onAnswer() {
        refresh();
        _waiting.end();
    }
    void refresh() {
        // A type without a known description gives null, and its card stays hidden.
        for (const auto type : DataAdvisor::ADVISOR_TYPES)
            if (const auto advisor = describe(type)) _view->show(advisor);
    }
    // Fills a copy of the known description, so that price, duration and state don't leak into the
    // shared one. The order counts: the gold price comes first, the store may replace it on iOS,
    // and the free trial has the last word on whether the advisor can be ordered.
    Ref<AdvisorData> describe(std::string_view type) {
        const auto known = DataAdvisor::getByType(type);
        if (!known) return nullptr;
        const auto advisor = make<AdvisorData>(*known);
        advisor->endTime = _advisors->getEndTimeFor(type);
        advisor->activated = _advisors->isAdvisorCurrentlyActive(type);
        advisor->autoextend = _settings->get_advisorAutoExtendSettings().isAutoExtendActiveFor(type);
        advisor->isFreeTrial = _quests->get_freeTrialAdvisorData().contains(std::string(type));
        advisor->price = _gettext("%1s gold", advisor->cost);
        if (KorvaDeviceCapabilities::isIOS) offerByStore(*advisor);
        // A trial isn't bought, so the state of the store doesn't matter for it, only whether it
        // has been started.
        if (advisor->isFreeTrial) advisor->isOrderable = !_advisors->isTrialStarted(type);
        return advisor;
    }

    // On iOS the advisors are sold by the device's store.
    void enterStore() {
        _payment->purchasesInProgressChangedSignal.add(this, [this] {
            // The cards change at both the start and the end of a purchase, as it decides whether
            // they can be ordered. The wait ends only once no purchase is running.
            refresh();
            if (!_payment->get_isPurchaseInProgress()) _waiting.end();
        });
        _payment->serviceConnectedStatusChangedSignal.add(this, [this](bool isConnected) {
            // A connection that succeeds doesn't end the wait here. It goes on until another
            // signal, such as productsLoaded, ends it.
            if (!isConnected) onAnswer();
        });
        _products->productsLoaded.add(this, &Self::onAnswer);
        _products->productsLoadFailed.add(this, &Self::onAnswer);
        _purchased->add(this, &Self::onAnswer);
        _track->dispatch(ShopOpenEvent(_payment->get_paymentSessionId(), ShopOpenEvent::ADVISOR_SCREEN_INFO));
    }
    void offerByStore(AdvisorData& advisor) {
        const auto product = _products->getProductForAdvisor(advisor.advisorType);
        // Removes the gold price before the first return, so that an advisor the store can't sell
        // shows no price in gold.
        advisor.price.clear();
        if (!product || !product->get_hasValidPaymentInformation() || !_payment->isServiceConnected()) return;
        advisor.price = product->localizedPrice;
        advisor.duration = product->duration;
        advisor.isOrderable = !_payment->get_isPurchaseInProgress();
    }
    void buy(const AdvisorData& advisor) {
        // Begins before the calls below, so that an answer that comes at once still finds a wait
        // to end.
        _waiting.begin(0);
        // Without a valid offer the button reads "Retry", and the tap tries to reach the store
        // again.
        if (!advisor.isForSale()) return _payment->connect();
        // A purchase already running gets no second request. The wait then ends together with that
        // purchase.
        if (!_payment->get_isPurchaseInProgress())
            _payment->requestPurchase(*_products->getProductForAdvisor(advisor.advisorType));
    }

    void onExtend(const Ref<AdvisorData>& advisor) {
        const std::string& type = advisor->advisorType;
        // Tested before the platform, because a trial goes the same way on all devices and needs
        // no store.
        if (advisor->isFreeTrial) return startTrial(*advisor);
        if (KorvaDeviceCapabilities::isIOS) return buy(*advisor);
        // Passes a function, not a finished question, so the offer can be made from the data of
        // the moment it is needed. The lambda holds its own copy of the type.
        _gold->ask([this, type] { return makeOffer(type); });
    }
    // Starts the free trial. Only while it is still free: afterwards the same order would cost gold.
    void startTrial(const AdvisorData& advisor) {
        const std::string type = advisor.advisorType;
        const auto order = make<PremiumDialogData>(GoldSpending::BUY_OR_EXTEND_ADVISOR);
        order->callback = {this, [this, type] {
                               _advisors->startTrial(type);
                               refresh();
                           }};
        // Compares the present state with that at the tap. If the trial has been used or the end
        // time has moved in the meantime, the order is no longer due.
        order->isDue = [this, type, end = advisor.endTime] {
            const auto now = describe(type);
            return now->isFreeTrial && now->endTime == end;
        };
        // Offers the purchase for gold in place of a trial that is no longer free. On iOS this is
        // left out, as advisors are sold by the store there.
        if (!KorvaDeviceCapabilities::isIOS) order->makeAnew = [this, type] { return makeOffer(type); };
        _gold->order(order);
    }
    Ref<PremiumDialogData> makeOffer(const std::string& type) {
        const auto advisor = describe(type);
        // No gold question while the trial is free. Null tells the caller that there is nothing to
        // ask.
        if (advisor->isFreeTrial) return nullptr;
        const int gold = advisor->cost;
        // Names the end date, as the services may have been extended already: on another device, or automatically.
        const auto question = make<PremiumDialogData>(
            GoldSpending::BUY_OR_EXTEND_ADVISOR,
            advisor->activated ? _gettext("Extend advisor's services") : _gettext("Activate advisor"),
            advisor->activated
                ? _ngettext("Extend the advisor for %s gold?", "Extend the advisor for %s gold?", gold) + "\n" +
                      _gettext("Serves you until: %1s", DateUtils::getColloquialDate(advisor->endTime))
                : _ngettext("Activate the advisor for %s gold?", "Activate the advisor for %s gold?", gold),
            Callable<>(this, [this, type] { _advisors->extendAdvisor(type); }));
        // The same number as in the question's text, so the player is asked about the amount that
        // is named.
        question->goldAmount = gold;
        // Leads back to this advisor's card, and takes over the view's own way back, so the player
        // can still return to where they came from.
        question->page = SelectedAdvisorNavigationTarget::chain(type);
        question->page->backNavigationObject = _view->get_backNavigationObject();
        return question;
    }

    // Comes with the type of the advisor just extended, or TYPE_NONE if the data changed for
    // another reason. The cards are filled in both cases, but only an extension is greeted.
    void onAdvisorsChanged(const std::string& extended) {
        onAnswer();
        if (extended == DataAdvisor::TYPE_NONE) return;
        _sound->dispatch({.name = APPEARANCES[placeOf(extended)].greeting, .ignoreSoundToggle = true});
    }

    Inject<AdvisorOverlayScreen> _view;
    Waiting _waiting;
    Inject<GoldQuestions> _gold;
    Inject<LocalMidnightSignal> _midnight;
    Inject<OverlayFrameSignalMap> _frame;
    // Used on iOS only, as are _products, _purchased and _track.
    Inject<PaymentService> _payment;
    Inject<PlayerSettingsModel> _settings;
    Inject<PlayerSettingsSignalMap> _settingsSignals;
    Inject<PremiumFeaturesModel> _advisors;
    Inject<ProductsModel> _products;
    Inject<PurchaseSuccessSignal> _purchased;
    Inject<QuestModel> _quests;
    Inject<ReadAgainSignal> _readAgain;
    Inject<SoundSignal> _sound;
    Inject<TrackJsonEventSignal> _track;
};

void wireAdvisorOverlayScreen(Wiring& wiring) {
    wiring.screen<AdvisorOverlayScreen, AdvisorOverlayScreenMediator>(ViewStates::ADVISORS);
}

}  // namespace korvadia
