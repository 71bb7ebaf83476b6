#pragma once

#include "messages/ViewStates.h"
#include "models/inventory/RewardData.h"
#include "models/inventory/StashablePower.h"
#include "models/map/TargetElementVO.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "server/sync/OverdueNews.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// The mediator of a screen about the island quest at one place of the map. It ignores news of other quests.
template <class View>
class IslandQuestMediator : public WaitingMediator<BaseMediator<View>> {
protected:
    void onRegister() override {  // a subclass adds its listeners before it calls this
        WaitingMediator<BaseMediator<View>>::onRegister();
        _quests->get_updateSignal().add(this, &IslandQuestMediator::onNews);
        _activeTownChanged->add(this, &IslandQuestMediator::showQuest);
        _news.start([this](double now) { return _quests->isAnyWaitOver(now); });
        _rewards->add(RewardsSignalMap::ON_ISLAND_REWARD_CLAIM_SUCCESS, this, [this] {
            if (_isClaiming) _navigation->to(ViewStates::BACK);
        });
        showQuest();
        // the quest has ended while another page was open
        if (get_place() && !get_quest()) _navigation->to(ViewStates::BACK);
    }

    virtual void showQuest() = 0;

    Ref<IslandQuest> get_quest() const {
        const auto place = get_place();
        return place ? _quests->getIslandQuestByCoordinates(*place) : nullptr;
    }

    // A power may be kept for later, so the player is asked what to do with it. Any other reward is taken at once.
    void claim(const Ref<IslandQuestProgressable>& side) {
        if (const auto reward = side->get_powerReward())
            return _navigation->to(ViewStates::CLAIM_REWARD,
                                   make<RewardData>(make<StashablePower>(reward->power), true, side));
        _isClaiming = true;
        _quests->claimReward(RewardData(nullptr, true, side), "use");
    }

    Inject<IslandQuestsModel> _quests;
    Inject<NavigationSignal> _navigation;
    Inject<TownModel> _towns;

private:
    Ref<MapPointVo> get_place() const { return this->_view->get_deeplinkData().template object<MapPointVo>(); }

    void onNews(const IslandQuestUpdateData& news) {
        auto side = _quests->getIslandQuestProgressableById(news.elementId);
        if (!side) side = _quests->getRecentlyDeletedProgressableById(news.elementId);
        const auto place = get_place();
        if (side && place && side->coordinates == *place) showQuest();
    }

    bool _isClaiming = false;
    OverdueNews _news;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<RewardsSignalMap> _rewards;
};

}  // namespace korvadia
