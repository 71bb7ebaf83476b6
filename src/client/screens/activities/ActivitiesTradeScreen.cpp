/*
 * Shows the trades of the active town and lets the player cancel one. The mediator fetches the
 * trades at registration, on each update of the trades model and on each change of town. A cancel
 * goes the other way: from the row through the list and cancelSignal to the model.
 */
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "models/trade/TradesModel.h"
#include "screens/activities/ActivityListScreen.h"
#include "screens/activities/TradesListItemRenderer.h"
#include "server/FeatureModel.h"
#include "ui/BaseMediator.h"

namespace korvadia {

// The goods on their way from the active town and to it.
class ActivitiesTradeScreen : public ActivityListScreen {
public:
    ActivitiesTradeScreen() : ActivityListScreen(_gettext("There are no trade activities at this time.")) {
        // Hands the row's event on as a signal, so the view needs no access to the model.
        _list->on(TradesListItemRenderer::CANCEL, this, [this](Ref<Trade> trade) { cancelSignal.dispatch(trade); });
    }

    void set_isPremiumExchangeActive(bool hasGold) {  // set it before the first trades
        hasGold ? _list->set_rowClass<TradesListItemRendererWithGold>() : _list->set_rowClass<TradesListItemRenderer>();
    }
    void set_trades(const std::vector<Ref<Trade>>& trades) { _list->refresh(trades); }

    Signal<Ref<Trade>> cancelSignal;
};

class ActivitiesTradesScreenMediator : public BaseMediator<ActivitiesTradeScreen> {
    void onRegister() override {
        // The row class is chosen before showTrades runs at the end of this method, since the
        // first rows are made from it.
        _view->set_isPremiumExchangeActive(_features->isPremiumExchangeActive);
        // The list is left alone here; it is redrawn when showTrades next reads the model.
        _view->cancelSignal.add(this, [this](Ref<Trade> trade) { _trades->cancelTrade(*trade); });
        _trades->get_updateSignal().add(this, &ActivitiesTradesScreenMediator::showTrades);
        _townChanged->add(this, &ActivitiesTradesScreenMediator::showTrades);
        showTrades();
    }

    void showTrades() { _view->set_trades(_trades->getTradesForTown(_towns->get_activeTownId())); }

    Inject<ActiveTownChangedSignal> _townChanged;
    Inject<FeatureModel> _features;
    Inject<TownModel> _towns;
    Inject<TradesModel> _trades;
};

void wireActivitiesTradeScreen(Wiring& wiring) {
    wiring.holderScreen<ActivitiesTradeScreen, ActivitiesTradesScreenMediator>(ViewStates::ACTIVITIES,
                                                                               "ActivitiesTradeScreen");
}

}  // namespace korvadia
