/*
 * Connects a construction site's layout with the models. The screen hosts the layout and passes
 * its wishes on as signals; the mediator turns these into requests for the screen's island and
 * shows the answers, which may bring another layout. It also asks again by itself: after news,
 * after a countdown has ended, and repeatedly while goods are on the way.
 */
#pragma once

#include "models/town/TownModel.h"
#include "models/wonders/WondersModel.h"
#include "server/time/DoublingPause.h"
#include "widgets/holder/ActionScreen.h"
#include "widgets/holder/TargetMediator.h"
#include "widgets/wonders/WonderLayouts.h"

namespace korvadia {

// Shows a construction site by the layout that fits it.
class WonderSiteScreen : public ActionDetailScreen, public IWonderLayouter {
public:
    WonderSiteScreen();

    virtual int get_wonderIslandId() const = 0;

    BaseWonderLayout* get_wonderLayout() const { return _layout.get(); }
    Ref<WonderDataVo> get_wonderData() const override { return _data.object<WonderDataVo>(); }

private:
    void refreshData() override;
    void offerAction(const std::string& label, const std::string& obstacle, Callable<> action) override;
    void offerAmount(AmountSelection& tile, int most) override;
    // Runs the action of the latest offerAction. The constructor hides the ribbon, as there is no
    // action before the first offer.
    void onBottomButtonTriggered() override { _action(); }

    Ref<BaseWonderLayout> _layout;
    Callable<> _action;
    Timer _settling{this, [this] { _bottomButton->set_touchable(true); }};
};

template <class View>
class WonderSiteMediator : public TargetMediator<View> {
protected:
    void onRegister() override {
        _signals->add(WonderSignalMap::ON_RESPONSE_SUCCESS, this, &WonderSiteMediator::onSite);
        _signals->add(WonderSignalMap::ON_SEND_RESOURCE_SUCCESS, this, [this] {
            if (auto* const layout = this->_view->get_wonderLayout()) layout->forgetAmounts();
            this->reload();
        });
        for (const auto& news : {WonderSignalMap::ON_EXPANSION_SUCCESS, WonderSignalMap::ON_DECREASE_SUCCESS})
            _signals->add(news, this, [this] { this->reload(); });

        View& view = *this->_view;
        view.sendResourceSignal.add(
            this, [this](const ResourcesVo& goods) { _wonders->sendResourcesToWonder(islandId(), goods); });
        view.startExpandingSignal.add(this, [this] { _wonders->startExpansion(islandId()); });
        view.decreaseBuildTimeSignal.add(this, [this] { _wonders->decreaseBuildtime(islandId()); });
        view.cooldownEndedSignal.add(this, [this](int endedAt) {
            // Only a different end resets the pause. If an answer still lists the end 7200 and its
            // countdown reports it again, the pause is started without a reset, so that the
            // waiting isn't begun anew with each answer.
            if (std::exchange(_endedAt, endedAt) != endedAt) _pause.reset();
            _pause.start();
        });
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& town) {
            // Other towns don't count, as the layouts show the capacity of the active one.
            if (town.elementId == _towns->get_activeTownId() && town.get_hasTradeCapacityUpdated())
                this->readAfterNews();
        });
        // Comes last, so that anything the base starts finds the handlers above in place.
        TargetMediator<View>::onRegister();
    }

private:
    int islandId() const { return this->_view->get_wonderIslandId(); }
    void request() override { _wonders->getAllData(islandId()); }

    void onActiveTownChanged() override {
        const auto* const layout = this->_view->get_wonderLayout();
        // Without a layout nothing is known about the town's part, so the site is read anew in
        // that case too.
        if (layout && !layout->dependsOnTown()) return;
        this->_view->stepBack();  // the open footer has the former town's limit
        this->readAnew();
    }

    void onSite(Ref<WonderDataVo> site) {
        // Drops an answer for another island, which would otherwise replace this screen's site.
        if (site->islandId != islandId()) return;
        // The answer makes the waiting request needless. It is stopped before the site is shown,
        // as a countdown shown there may end and start the pause again.
        _pause.stop();
        // Each answer decides anew: the first one without goods on the way ends the repeated
        // requests.
        site->hasGoodsOnTheWay() ? _arrivals.repeat(60'000) : _arrivals.stop();
        this->show(site);
    }

    // the pause before the mediator asks again, as the server may still list what has ended
    DoublingPause _pause{this, [this] { request(); }};
    int _endedAt = 0;
    Timer _arrivals{this, [this] { request(); }};  // the server doesn't say when goods arrive
    Inject<TownModel> _towns;
    Inject<WondersModel> _wonders;
    Inject<WonderSignalMap> _signals;
};

}  // namespace korvadia
