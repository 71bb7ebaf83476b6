#pragma once

#include "messages/ViewStates.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelHappeningModels.h"
#include "models/wheel/WheelTexts.h"
#include "screens/wheel/CalendarFooter.h"
#include "server/sync/NotificationPollingService.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

// The calendar, or the wheel of one of its doors: a landscape with the shards at its foot.
class WheelHappeningBaseScreen : public BaseSingleScreen {
public:
    static constexpr int PAGE_OF_SHARDS = 4;

    WheelHappeningBaseScreen();

    CalendarFooter& get_footer() const { return *_footer; }
    Signal<int> infoSignal;  // he wants this page of the help, from 0

protected:
    void initializeComponents() override;
    void refreshLayout() override;

    static constexpr int FREE_BELOW = 122;  // of what the footer covers, in design pixels

    LayoutGroup* _page;  // below the header; nothing scrolls there by itself
    CalendarFooter* _footer;

private:
    AssetLoadedImage* _background;
};

template <class Screen>
class WheelHappeningMediator : public WaitingMediator<BaseMediator<Screen>> {
protected:
    void preRegister() override {
        BaseMediator<Screen>::preRegister();
        this->_view->get_footer().set_shardReward(_calendar->get_shardReward());
    }
    void onRegister() override {
        WaitingMediator<BaseMediator<Screen>>::onRegister();
        this->_view->infoSignal.add(this, [this](int page) { _navigation->to(ViewStates::WHEEL_INFO_SCREEN, page); });
        _spots->get_updateSignal().add(this, [this] { show(); });
        _collection->get_updateSignal().add(this, [this] { show(); });
        show();
        if (!_spots->get_areKnown()) return this->waitFor([this] { _calendar->loadData(); });
        _fetch->dispatch();  // another device may have turned a wheel
    }
    virtual void show() = 0;  // what the models hold

    Inject<CalendarModel> _calendar;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<NavigationSignal> _navigation;
    Inject<WheelCollectionModel> _collection;
    Inject<WheelHappeningSpotsModel> _spots;
};

}  // namespace korvadia
