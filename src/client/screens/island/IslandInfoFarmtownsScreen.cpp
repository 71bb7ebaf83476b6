/*
 * Lists the farming villages of an island and opens the tapped one. A feature flag decides between
 * two kinds of village, and with it both the class of the rows and the way a tap is handled. The
 * mediator reads the flag, tells the view which rows to make, and listens for their taps. The rows
 * draw themselves from the village record; the classic ones add mood and trade to the common part.
 */
#include <algorithm>
#include <cmath>

#include "foundation/texts/StringUtils.h"
#include "messages/ToastNotificationSignal.h"
#include "models/links/ViewstateNavigator.h"
#include "models/town/TownModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "screens/island/IslandInfoTabs.h"
#include "server/FeatureModel.h"
#include "ui/BaseMediator.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

class BaseIslandInfoFarmtownItemRenderer : public PlaceRow<FarmTownVo> {
public:
    BaseIslandInfoFarmtownItemRenderer() {
        // Index 0 puts the picture in front of what the base class has already added to the body,
        // while the arrow goes to its end.
        _body->addChildAt(_picture, 0);
        _body->add<AssetLoadedImage>("arrow_detailview_right");
    }

protected:
    void show(const FarmTownVo& village) override {
        // Revolt is tested first, so a conquered village in revolt shows the revolt picture.
        _picture->set_textureName(village.get_isRevolting()   ? "ringmenu_icon_farmtown_revolt"
                                  : village.get_isConquered() ? "ringmenu_icon_farmtown_conquered"
                                                              : "ringmenu_icon_farmtown_unconquered");
        _picture->resize(scaled(84), scaled(84));
        _name->set_text(village.name);
        _level->set_text(_gettext("Level %1s", village.level));
    }

private:
    const Ref<AssetLoadedImage> _picture = make<AssetLoadedImage>("");
    Label* _level = _figures->add<Label>("", "BEIGE_TEXT");
};

// A classic village also has a mood, and trades at its own rate.
class IslandInfoFarmtownItemRenderer : public BaseIslandInfoFarmtownItemRenderer {
    void show(const FarmTownVo& village) override {
        BaseIslandInfoFarmtownItemRenderer::show(village);
        // The percent sign belongs to the argument and not to the translated text: a mood of 75
        // reads "Mood: 75%".
        _mood->set_text(_gettext("Mood: %1s", std::to_string(village.moodPercentage) + "%"));
        _pay->set_icon(village.youPayTextureId);
        // The trade is stated per unit paid, so this side is fixed at 1 and the other side carries
        // the ratio. A ratio of 1.25 reads as 1 for 1.25, and a ratio that is not a number as 1
        // for "?".
        _pay->set_number(1);
        _get->set_icon(village.youGetTextureId);
        _get->set_text(std::isnan(village.ratio) ? "?" : StringUtils::toRoundedString(village.ratio, 2));
    }

    Label* _mood = _figures->add<Label>("", "BEIGE_TEXT");
    // The initialisers fill the line from left to right: what is paid, the arrow, what is
    // received. Moving a declaration would move its part on the screen.
    LayoutGroup* _trade = addLine();
    Figure* _pay = _trade->add<Figure>("");
    DisplayObject* _arrow = _trade->add<AssetLoadedImage>("arrow_outgoing");
    Figure* _get = _trade->add<Figure>("");
};

class IslandInfoFarmtownsScreen : public ListScreen<> {
public:
    IslandInfoFarmtownsScreen() {
        _list->set_emptyText(_gettext("No details on farming villages on this island available."));
    }

    void set_isBattlepointVillagesEnabled(bool isEnabled) {
        // The plain row is for battlepoint villages. The classic row derives from it and overrides
        // show().
        isEnabled ? _list->set_rowClass<BaseIslandInfoFarmtownItemRenderer>()
                  : _list->set_rowClass<IslandInfoFarmtownItemRenderer>();
    }

private:
    void refreshData() override { _list->refresh(_data.object<IslandInfoVo>()->farmtowns); }
};

class IslandInfoFarmtownsMediator : public BaseMediator<IslandInfoFarmtownsScreen> {
    void preRegister() override {
        BaseMediator::preRegister();
        _view->set_isBattlepointVillagesEnabled(_features->isBattlepointVillagesEnabled);
        // Both row classes share this event, so one listener serves either kind of list.
        _view->on(BaseIslandInfoFarmtownItemRenderer::TAPPED, this, &IslandInfoFarmtownsMediator::openVillage);
    }
    // Classic villages open directly. A battlepoint village opens only if the player has a town on
    // its island: with towns on islands 7, 9 and 7, a village on island 7 counts 2 and opens, one
    // on island 8 counts 0 and brings up the toast.
    void openVillage(Ref<FarmTownVo> village) {
        if (!_features->isBattlepointVillagesEnabled)
            _navigator->openFarmtownScreen(*village);
        else if (std::ranges::count(_towns->get_townList(), village->islandId, &TownVo::islandId))
            openBattlepointVillage(village->id);
        else
            _toast->dispatch(_gettext("You need a city on this island."), true);
    }
    void openBattlepointVillage(int id) {
        const auto way = BattlepointVillageNavigationTarget::chain(id);
        // The way back gets a copy, so it doesn't share the view's own navigation object.
        way->backNavigationObject = _view->get_navVo()->clone();
        _navigation->dispatch(way);
    }

    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
    Inject<ViewstateNavigator> _navigator;
};

void wireIslandInfoFarmtownsScreen(Wiring& wiring) {
    wiring.holderScreen<IslandInfoFarmtownsScreen, IslandInfoFarmtownsMediator>(ViewStates::ISLAND_INFO,
                                                                                IslandInfoTabs::FARMTOWNS);
}

}  // namespace korvadia
