#pragma once

#include "messages/ViewStates.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelHappeningModels.h"
#include "models/wheel/WheelTexts.h"
#include "screens/wheel/CalendarFooter.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

// Base of the calendar and of the wheel behind one of its doors: a landscape, with the shards at the foot.
class WheelHappeningBaseScreen : public BaseSingleScreen {
public:
    static constexpr int PAGE_OF_SHARDS = 4;

    WheelHappeningBaseScreen();

    CalendarFooter& get_footer() const { return *_footer; }
    Signal<int> infoSignal;  // the player asks for this page of the help, counted from 0

protected:
    void initializeComponents() override;
    void refreshLayout() override;

    // the height at the page's foot that the content leaves to the footer, in design pixels
    static constexpr int FREE_BELOW = 122;

    LayoutGroup* _page;  // the area below the header; it doesn't scroll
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
        _calendar->loadData();  // a prize may have been taken, or a wheel turned on another device
    }
    virtual void show() = 0;  // shows what the models hold

    Inject<CalendarModel> _calendar;
    Inject<NavigationSignal> _navigation;
    Inject<WheelCollectionModel> _collection;
    Inject<WheelHappeningSpotsModel> _spots;
};

}  // namespace korvadia
