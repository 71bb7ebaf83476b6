/*
 * Builds the page with the level table for three resource buildings, with one view and one
 * mediator for all of them. The view state picks the building from MINES, the mediator requests
 * its data by that id, and the answer reaches the view, where refreshData fills the table. The
 * wiring walks the same array, so the registered screens and the ids they resolve to stay in step.
 */
#include "messages/ViewStates.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/mines/ResourceBuildingsModel.h"
#include "models/premium/DataAdvisor.h"
#include "widgets/buildings/BuildingScreen.h"
#include "widgets/buildings/ScrollableTable.h"

namespace korvadia {

namespace {

constexpr BuildingView MINES[] = {
    {"lumber", ViewStates::BUILDING_LUMBER, "lumberScreen"},
    {"stoner", ViewStates::BUILDING_QUARRY, "quarryScreen"},
    {"ironer", ViewStates::BUILDING_MINE, "mineScreen"},
};

}  // namespace

// The yield of a timber camp, quarry or silver mine at each level.
class ResourceBuildingScreen : public BuildingScreen {
    void initializeComponents() override {
        // The mediator's request sends this id, so it has to be set before any data are asked for.
        _buildingId = BuildingView::buildingOf(MINES, _navVO->viewstateId);
        BuildingScreen::initializeComponents();
        addPictureAndDescription();
        auto* const paper =
            _parts->add<LayoutGroup>(column({.padding = {scaled(14), scaled(14)}, .across = Align::stretch}));
        paper->set_background(ground("quest_bg_tasks"));
        paper->anchor().percentHeight(100);
        _table =
            paper->add<ScrollableTable>(std::array{_gettext("Level"), _gettext("Yield"), _gettext("with merchant")});
        _table->anchor().percentHeight(100);
        addPromotionFrame(DataAdvisor::TYPE_TRADER);
    }

    void refreshData() override {
        const auto answer = _data.object<ResourceBuildingVO>();
        // The table is filled only when showParts returns true; a building at level 0 passes
        // false.
        if (showParts(answer->currentLevel > 0)) _table->show(answer->productions, building().maxLevel);
    }

    // The table fills the rest of the page, and scrolls by itself.
    void refreshLayout() override {
        BuildingScreen::refreshLayout();
        // If scaled(20) is 20, a container 600 high leaves 560. The paper and the table ask for
        // 100 percent of their parent's height, so this value is what bounds them.
        _parts->set_height(_contentContainer->get_height() - 2 * scaled(20));
    }

    ScrollableTable* _table = nullptr;
};

class ResourceBuildingMediator : public BuildingMediator<ResourceBuildingScreen> {
    void onRegister() override {
        _answers->add(this, [this](Ref<ResourceBuildingVO> answer) { show(answer); });
        BuildingMediator::onRegister();
    }
    void request() override { _mines->getResourceBuildingData(_view->get_buildingId()); }

    Inject<ResourceBuildingSignal> _answers;
    Inject<ResourceBuildingsModel> _mines;
};

void wireResourceBuildingScreens(Wiring& wiring) {
    for (const auto& mine : MINES)
        SingleScreenHolder::enter<ResourceBuildingScreen, ResourceBuildingMediator>(wiring, mine.viewstateId,
                                                                                    mine.screenId);
}

}  // namespace korvadia
