#pragma once

#include "messages/ViewStates.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "widgets/units/UnitList.h"

namespace korvadia {

class PowerInfoDisplay;

// Base of the screens about the bandits' camp: the camp's level, and below a line the actions that are possible now.
class BaseBanditsCampScreen : public ScrollableOverlayFrameScreen {
public:
    void setTitleText(int level, int maxLevel);  // levels count from 0

protected:
    BaseBanditsCampScreen();

    template <class List = UnitList>
    List* addUnits(const std::string& title, const char* banner) {
        auto* const units = _scrollContainer->add<List>(std::string(UnitList::BACKGROUND_BOX) + " " + banner);
        units->set_title(title);
        units->get_scroller().set_verticalScrollPolicy(Scroller::Policy::off);
        return units;
    }
    PowerInfoDisplay* addReward(const std::string& introduction);

    Label* _challenge;
    LayoutGroup* _bottom;  // a column that doesn't scroll
};

// A picture on a plate, and a warning.
class CampHint : public LayoutGroup {
public:
    CampHint(const std::string& textureName, const std::string& text);

protected:
    LayoutGroup* _plate = add<LayoutGroup>(make<AnchorLayout>());
};

// The mediator of a screen about the bandits' camp. It shows each change of the camp, until another screen opens.
template <class View>
class BanditsCampMediator : public WaitingMediator<Mediator> {
protected:
    virtual void show(const Ref<AttackSpotData>& camp) = 0;
    virtual void setChallengeText(const AttackSpotData& camp) {
        _view->setTitleText(camp.level, _rules->maxAttackSpotLevel);
    }

    void onRegister() override {
        WaitingMediator::onRegister();
        _viewChanges->add(this, [this](const Ref<INavigationObject>& next) {
            const std::string id = next->get_viewstateId();
            const bool staysBelow = id.starts_with(NavigationPath::POPUP) || id.ends_with(_view->get_screenID());
            if (!staysBelow) stopListening();
        });
        camps->get_updateSignal().add(this, &BanditsCampMediator::onAttackSpotUpdated);
        onAttackSpotUpdated();
    }

    void onAttackSpotUpdated() {
        const auto camp = camps->get_attackSpotData();
        if (!camp) return closeAllWindows();
        setChallengeText(*camp);
        show(camp);
    }

    void closeAllWindows() { navigation->to(ViewStates::CLOSE_ALL_OVERLAYS); }

    Inject<View> _view;
    Inject<AttackSpotModel> camps;
    Inject<NavigationSignal> navigation;

private:
    Inject<StaticAttackSpotDataModel> _rules;
    Inject<ScreenInitializedSignal> _viewChanges;
};

}  // namespace korvadia
