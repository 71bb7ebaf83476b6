/*
 * Lists the player's own offers, for the active town or for all, and lets the player open or
 * delete them. The check box decides what is fetched: switching it raises
 * LOAD_OWN_OFFERS_FROM_SCRATCH, and the mediator then swaps the empty text and has the pager read
 * again. Pages come back through OWN_OFFER_DATA_UPDATE. Rows take the server time from a heartbeat
 * so that the age keeps moving, and a deletion has to be confirmed first.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/player/ConfirmationPrompts.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/MarketPlaceHelper.h"
#include "models/trade/MarketSignalMap.h"
#include "screens/market/BaseMarketTabScreen.h"
#include "screens/market/MarketNavigationTargets.h"
#include "screens/market/OfferListHeader.h"
#include "server/time/HeartbeatModel.h"
#include "ui/WidgetTools.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/editbars/EditableList.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/LoadingDisplay.h"
#include "ui/lists/PagedList.h"
#include "ui/lists/Pager.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/trade/MarketResource.h"

namespace korvadia {

// An offer of the player: both goods, the ratio, and the offer's age.
class OwnOfferListItemRenderer : public BaseMultiSelectInfiniteItemRenderer<MarketOwnOfferData>,
                                 public IHeartbeatClient {
public:
    OwnOfferListItemRenderer() : BaseMultiSelectInfiniteItemRenderer(OfferListHeader::rowLayout()) {
        set_name("offer");
        _loadingDisplayClass = Factory<LoadingDisplay>::of<KorvaLoadingDisplay>();
        // The shares are the same as in the header: 34 + 16 + 34 + 16 = 100. The arrow has no
        // share and comes on top, which the header's extra room makes up for.
        for (Control* const part : {static_cast<Control*>(_get), static_cast<Control*>(_pay)})
            part->anchor().percentWidth(34);
        _ratio->anchor().percentWidth(16);
        _age->anchor().percentWidth(16);
    }

    void onHeartbeat(double serverTimeMs) override {
        // Milliseconds become seconds, the unit of createdAtSeconds. The time is kept even if the
        // row has no offer, ready for the next show().
        _serverTime = serverTimeMs / 1000;
        if (const auto offer = get_item()) showAge(*offer);
    }

private:
    void show(const MarketOwnOfferData& offer) override {
        // Here the player made the offer, so the demanded goods are the ones to get and the
        // offered ones are paid.
        _get->show(offer.demandType, offer.demandAmount);
        _ratio->set_text(MarketPlaceHelper::createVisibleRatioStringByOffer(offer));
        _pay->show(offer.offerType, offer.offerAmount);
        showAge(offer);
    }
    void showAge(const MarketOwnOfferData& offer) {
        _age->set_text(DateUtils::getRoughDurationWithLabels(difference(_serverTime, offer.createdAtSeconds)));
    }
    // The arrow makes way in the edit mode. The header's room has to change along with it, which
    // the EDITING handler of the screen does.
    void updateEditable() override { setShown(*_arrow, !get_isEditable()); }

    // These initialisers add the children in the order of the fields, so it's also the order of
    // the columns.
    MarketResource* _get = add<MarketResource>(true);
    Label* _ratio = add<Label>("", "BOLD SMALL_TEXT ALIGN_CENTER");
    MarketResource* _pay = add<MarketResource>(true);
    Label* _age = add<Label>("", "BOLD SMALL_TEXT ALIGN_CENTER");
    DisplayObject* _arrow = add<AssetLoadedImage>("arrow_flat_right");
    double _serverTime = 0;
};

class MarketOwnOffersScreen : public BaseMarketTabScreen {
public:
    static constexpr EventId<> LOAD_OWN_OFFERS_FROM_SCRATCH{"LOAD_OWN_OFFERS_FROM_SCRATCH"};

    MarketOwnOffersScreen() : BaseMarketTabScreen(_gettext("Your own offers")) {
        // Created first, because get_emptyText() reads it at the end of this constructor.
        _onlyActiveTown = _content->add<CheckboxWithDescription>(_gettext("Active city only"),
                                                                 CheckboxWithDescription::BACKGROUND_BOX);
        _onlyActiveTown->set_name("activeTown");
        _onlyActiveTown->on(CheckboxWithDescription::CHECKBOX_SELECTION_CHANGED, this,
                            [this] { raise(LOAD_OWN_OFFERS_FROM_SCRATCH); });
        auto* const header = _content->add<OfferListHeader>(std::vector<OfferListHeader::Column>{
            {"market_receive", 34}, {nullptr, 16}, {"market_give", 34}, {"icon_creation_date", 16}});
        // Keeps the header above the rows' columns: the rows have an arrow behind the columns or, in the edit mode, a
        // check box before them.
        auto* const room = header->add<Quad>(scaled(20), 1);
        room->set_visible(false);
        _offers = _content->add<EditableList>(EditableList::Buttons{});
        // header and room are captured by value, since these local pointers are gone when the
        // event comes. The room is 20 wide at the end, for the arrow, or 56 wide at the front, for
        // the check box.
        _offers->on(EditableList::EDITING, this, [header, room](bool isEditing) {
            room->set_width(scaled(isEditing ? 56 : 20));
            header->setChildIndex(room, isEditing ? 0 : header->numChildren());
        });
        _offers->anchor().percentHeight(100);
        PagedList& list = _offers->get_list();
        list.set_layout(column({.gap = 1, .across = Align::stretch}));
        list.set_rowClass<OwnOfferListItemRenderer>();
        list.set_emptyText(get_emptyText());
    }

    EditableList& get_offers() const { return *_offers; }
    bool get_isFilterSetToAllTowns() const { return !_onlyActiveTown->get_isCheckboxSelected(); }
    std::string get_emptyText() const {
        return get_isFilterSetToAllTowns() ? _gettext("No offers are available")
                                           : _gettext("No offers are available in the active city");
    }

private:
    CheckboxWithDescription* _onlyActiveTown;
    EditableList* _offers;
};

class MarketOwnOffersScreenMediator : public MarketTabMediator<MarketOwnOffersScreen> {
    using Self = MarketOwnOffersScreenMediator;

    void onRegister() override {
        EditableList& offers = _view->get_offers();
        _signals->add(MarketSignalMap::OWN_OFFER_DATA_UPDATE, this,
                      [this](const ListPage& page) { _pager.show(page); });
        // A deletion shifts the offsets of the offers behind it, so the list is read again instead
        // of being patched.
        _signals->add(MarketSignalMap::OWN_OFFER_DELETE, this, &Self::read);
        _view->on(MarketOwnOffersScreen::LOAD_OWN_OFFERS_FROM_SCRATCH, this, &Self::read);
        offers.on(OwnOfferListItemRenderer::TAPPED, this, &Self::onOffer);
        offers.on(EditableList::DELETE, this, &Self::onDelete);
        MarketTabMediator::onRegister();
        _pager.start(offers.get_list(), {this, [this](int offset) {
                                             // The check box is asked at each fetch, so later
                                             // pages follow its current setting too.
                                             _market->fetchOwnOffers(offset, _view->get_isFilterSetToAllTowns());
                                         }});
    }
    void read() override {
        // The text depends on the check box, so it has to change before the new list can turn out
        // empty.
        _pager.set_emptyText(_view->get_emptyText());
        _pager.readOther();
    }

    void onOffer(Ref<MarketOwnOfferData> offer) {
        const auto target = make<OwnMarketOfferNavigationTarget>();
        target->ownOfferData = offer;
        _navigation->dispatch(make<NavigationChain>(ViewStates::OWN_OFFER_POPUP, target));
    }

    void onDelete(const EditableList::Items& chosen) {
        // Copies the ids out at once: the deletion runs only after the player confirms, when
        // chosen, a reference, may no longer be there. The lambda holds its own copy for the same
        // reason. The count picks singular or plural for both title and question.
        std::vector<int> ids;
        for (const auto& offer : chosen) ids.push_back(as<MarketOwnOfferData>(offer)->id);
        const int count = static_cast<int>(ids.size());
        _prompts->ask(ConfirmationPromptsSettingsData::DELETE_TRADE_OFFER,
                      _ngettext("Delete offer", "Delete offers", count),
                      _ngettext("Are you sure you want to delete the selected offer?",
                                "Are you sure you want to delete the selected offers?", count),
                      {this, [this, ids] { _market->deleteOffers(ids); }});
    }

    Pager _pager;
    Inject<BuildingMarketModel> _market;
    Inject<MarketSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
    Inject<ConfirmationPrompts> _prompts;
};

void wireMarketOwnOffersScreen(Wiring& wiring) {
    // Ties the rows to the heartbeat through IHeartbeatClient. Without it onHeartbeat() wouldn't
    // be called and the age would stand still.
    wiring.mediator<OwnOfferListItemRenderer, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.screen<MarketOwnOffersScreen, MarketOwnOffersScreenMediator>(ViewStates::MARKETPLACE_TAB_SCREEN /
                                                                        "MarketOwnOffers");
}

}  // namespace korvadia
