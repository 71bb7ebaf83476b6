/*
 * Lets the player choose amounts of three resources and sends them from the active town to the
 * target. The mediator requests the trading data and shows each answer; `refreshData` then derives
 * the limits, the capacity bar and a possible obstacle from it. The bottom button dispatches the
 * chosen amounts to the mediator, which passes them to the model. Once they are sent, the amounts
 * are cleared and the data read again, since stock and capacity have changed.
 */
#include "messages/ViewStates.h"
#include "models/cities/SendResourcesModel.h"
#include "models/player/KeptChoices.h"
#include "models/town/TownModel.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/times/TravelTimes.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/ResourceAmounts.h"
#include "widgets/holder/ActionScreen.h"
#include "widgets/holder/TargetMediator.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {

// Sends wood, stone and silver from the active town.
class CitySendResourcesScreen : public ActionScreen {
public:
    CitySendResourcesScreen() : ActionScreen(_gettext("Send resources")) {
        _goods = addSection(*_parts, _gettext("Capacity"));
        _capacity = _goods->add<ProgressBarWithText>("barracks-progress-bar-name");
        _capacity->set_touchable(false);
        _amounts = _goods->add<ResourceAmounts>();
        // The tile that was pressed is the event's target. It is remembered so that `refreshData`
        // can renew the footer's limit while the footer is open.
        _amounts->on(TRIGGERED, this, [this](Ref<Counted>, Event& event) {
            _openTile = static_cast<AmountSelection*>(event.target);
            chooseAmount(*_openTile, _openTile->get_imageTextureId(), mostOf(_openTile->get_name()));
        });
        _times = _goods->add<TravelTimes>();
        // This section lies inside `_goods`, so hiding `_goods` hides it too.
        _target = addSection(*_goods, _gettext("Available resources"));
        auto* const paper =
            _target->add<LayoutGroup>(column({.padding = {scaled(8), scaled(18)}, .across = Align::stretch}));
        paper->set_background(ground("quest_bg_tasks"));
        _stocks = paper->add<TripleResourceBar>();
        _error = _parts->add<Label>("", "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW");

        // Goods and bottom bar stay hidden until `refreshData` has data to fill them.
        setShown(*_goods, false);
        _bottom->set_visible(false);
        _footer->set_steps(100);
    }

    void set_isItsOwnTarget(bool isItsOwnTarget) { _isItsOwnTarget = isItsOwnTarget; }  // set it before the data
    ResourcesVo get_choice() const { return _amounts->get_resources(); }
    void set_choice(const ResourcesVo& goods) { _amounts->set_resources(goods); }
    // The footer is closed and loses its selection as well, or it would go on offering an amount
    // for a tile that has just been reset.
    void cleanAmounts() {
        _amounts->set_resources({});
        _footer->set_selection(nullptr);
        _footer->hide();
    }

    Signal<const ResourcesVo&> sendResourcesToCitySignal;

private:
    static LayoutGroup* addSection(LayoutGroup& parts, std::string title) {
        auto* const section = parts.add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
        section->add<SectionHeading>(std::move(title));
        return section;
    }

    // Needs data of this type to be set, as the result is dereferenced without a check. The tiles
    // whose handler leads here are hidden until the first `refreshData`.
    const CitySendResourcesVO& trading() const { return *_data.object<CitySendResourcesVO>(); }

    // The town's stock of the resource, as far as the merchants have room for it beside the other two resources.
    int mostOf(std::string_view resource) const {
        // With 1000 free and 300 wood and 200 stone chosen, silver has room for 500; a stock of
        // 400 lowers that to 400. If the other two exceed the capacity, the room is negative and
        // the result is 0. The resource's own amount isn't subtracted, because the limit is for
        // its total.
        double room = trading().availableCapacity;
        for (const std::string_view other : Resource::ALL)
            if (other != resource) room -= _amounts->get_resources().getResourceAmount(other);
        return std::max(0,
                        std::min(trading().get_currentTownResources().getResourceAmount(resource), boundedInt(room)));
    }

    std::string obstacle() const {
        // The first reason that applies wins, and an empty string means that sending is possible.
        // The marketplace is checked before the island, so a town on the same island still needs
        // level 1. If level 10 is needed, level 5 serves the same island but gives the last
        // message for another one.
        if (_isItsOwnTarget) return _gettext("A city cannot be its own target.");
        const int needed = trading().requiredTradeLevelForIslandTrade;
        if (trading().marketLevel == 0) return _gettext("You need a marketplace to send resources.");
        if (trading().isOnSameIsland || trading().marketLevel >= needed) return {};
        return _gettext("You need a level %1s marketplace to be able to send resources to other islands.", needed);
    }

    void refreshData() override {
        // With a maximum of 2500 and 1000 available, 1500 are used and the text reads "1500/2500".
        const int most = trading().maxCapacity, used = difference(most, trading().availableCapacity);
        _capacity->set_maximum(most);
        _capacity->set_value(used);
        _capacity->set_text(std::to_string(used) + "/" + std::to_string(most));
        _times->set_duration(trading().tradeDuration);
        _stocks->set_data(trading());
        // `mostOf` reads the amounts afresh in each round, so an amount that `limit` changes
        // counts for the resources after it.
        for (const std::string_view resource : Resource::ALL) _amounts->limit(resource, mostOf(resource));
        // `_openTile` is null until a tile is pressed. The footer is opened from that handler,
        // which sets the tile first, so the check also guards the pointer.
        if (!_footer->get_isClosingOrClosed()) _footer->set_maxAmount(mostOf(_openTile->get_name()));
        setShown(*_target, trading().get_isOwnTown());

        // The label's text doubles as the state: if it is empty, the goods are shown and the
        // button is enabled.
        _error->set_text(obstacle());
        const bool canSend = _error->get_text().empty();
        setShown(*_error, !canSend);
        setShown(*_goods, canSend);
        _bottomButton->set_isEnabled(canSend);
        // The bar is turned on here but not off again: an obstacle that arises later disables the
        // button and leaves the bar in place.
        if (canSend) _bottom->set_visible(true);
    }

    void onBottomButtonTriggered() override { sendResourcesToCitySignal.dispatch(_amounts->get_resources()); }

    LayoutGroup *_goods, *_target;
    ProgressBarWithText* _capacity;
    ResourceAmounts* _amounts;
    AmountSelection* _openTile = nullptr;  // the tile for which `_footer` was opened last
    TravelTimes* _times;
    TripleResourceBar* _stocks;
    Label* _error;
    bool _isItsOwnTarget = false;
};

class CitySendResourcesScreenMediator : public TargetMediator<CitySendResourcesScreen> {
    void onRegister() override {
        // The kept amounts are put back before any data arrive; the limits are applied to them
        // with the first answer.
        _choices->restore(*_view, get_targetId());
        _signals->add(SendResourcesSignalMap::DATA_UPDATED, this, [this](Ref<CitySendResourcesVO> trading) {
            // `obstacle` reads this flag during the refresh, so a value set after `show` would
            // count only from the next data on.
            _view->set_isItsOwnTarget(get_targetId() == _towns->get_activeTownId());
            show(trading);
        });
        // Clearing comes before the reload, so that the new limits are reckoned without the goods
        // that have already left.
        _signals->add(SendResourcesSignalMap::RESOURCES_SENT, this, [this] {
            _view->cleanAmounts();
            reload();
        });
        // The active town is the sender, so a change of another town's trade capacity doesn't
        // matter here.
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& town) {
            if (town.elementId == _towns->get_activeTownId() && town.get_hasTradeCapacityUpdated()) readAfterNews();
        });
        _view->sendResourcesToCitySignal.add(
            this, [this](const ResourcesVo& goods) { _trading->sendResourcesToTown(get_targetId(), goods); });
        TargetMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }
    void request() override { _trading->getTownTrading(get_targetId()); }
    // The amounts were chosen against the stock and merchants of the former town, so they are
    // dropped before the new one is read.
    void onActiveTownChanged() override {
        _view->cleanAmounts();
        readAnew();
    }

    Inject<KeptChoices> _choices;
    Inject<SendResourcesModel> _trading;
    Inject<SendResourcesSignalMap> _signals;
    Inject<TownModel> _towns;
};

void wireCitySendResourcesScreen(Wiring& wiring) {
    wiring.holderScreen<CitySendResourcesScreen, CitySendResourcesScreenMediator>(ViewStates::CITY_DETAIL,
                                                                                  "sendResources");
}

}  // namespace korvadia
