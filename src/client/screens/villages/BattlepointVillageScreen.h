/*
 * Gives the battle point village tabs a shared screen and a mediator template that feeds it.
 * NAVIGATE sets farmtownId, the key of the later lookups, and showVillage() then hands the screen
 * the relation, the village data and the upgrade flag. Later relation and town signals go to the
 * virtual hooks while hasVillage() holds, so a tab adds its own figures by overriding them. A tab
 * that overrides onRegister() has to call this one too.
 */
#pragma once

#include "messages/ToastNotificationSignal.h"
#include "models/town/TownModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "server/sync/CheckedOrders.h"
#include "ui/Kit.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

class OverlayTitle;

// Base of the tabs about a village that costs battle points, with the village's name and level on top.
class BattlepointVillageScreen : public ScrollableOverlayFrameScreen {
public:
    struct Village {
        Ref<FarmtownRelation> farmtownRelationData;
        Ref<UpdatableFarmtownData> farmtownData;
        bool isUpgradeInProgress = false;
    };

    // Either reference may be null, as showVillage() passes on whatever the lookups return.
    virtual void set_village(const Village& village);

protected:
    BattlepointVillageScreen();

private:
    const Ref<OverlayTitle> _villageTitle;
};

// The mediator of such a tab. It keeps the village that the navigation names up to date.
template <class View>
class BattlepointVillageScreenMediator : public Mediator {
protected:
    // Called for another village and for another active town: shows what depends on the town.
    virtual void showForTown() = 0;
    virtual void onFarmtownRelationUpdated() { showVillage(); }

    void onRegister() override {
        _view->on(BaseOverlayFrameScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            // The id comes first, as showVillage() and hasVillage() look the village up by it.
            // showVillage() runs even when the lookup finds nothing; showForTown() doesn't.
            farmtownId = chain->targetAs<BattlepointVillageNavigationTarget>()->selectedFarmTownId;
            showVillage();
            if (hasVillage()) showForTown();
        });
        _view->on(KorvaButtonWithDisabledStateTouchHandler::TRIGGERED_INACTIVE, this, [this](Event& event) {
            _toast->dispatch(_gettext("The farming village is not ready yet."), true);
            event.stop();
        });
        relations->get_updateSignal().add(this, [this] {
            if (hasVillage()) onFarmtownRelationUpdated();
        });
        _activeTownChanged->add(this, [this] {
            if (hasVillage()) showForTown();
        });
    }

    Ref<FarmtownRelation> get_relation() const { return relations->getFarmtownRelationByFarmtownId(farmtownId); }
    // False for an unknown village and for a player without towns, which keeps the hooks from
    // reading a null relation.
    bool hasVillage() const { return get_relation() && towns->get_hasTowns(); }

    int farmtownId = 0;
    Inject<CheckedOrders> _checkedOrders;
    Inject<View> _view;
    Inject<FarmtownRelationsModel> relations;
    Inject<TownModel> towns;

private:
    void showVillage() {
        _view->set_village({get_relation(), _villages->getFarmtownDataByFarmtownId(farmtownId),
                            relations->isFarmtownUpgradeInProgress(farmtownId)});
        // Goes out after set_village(), which may have changed the title.
        _titleUpdated->dispatch();
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<OverlayFrameScreenTitleUpdatedSignal> _titleUpdated;
    Inject<ToastNotificationSignal> _toast;
    Inject<UpdatableFarmtownModel> _villages;
};

}  // namespace korvadia
