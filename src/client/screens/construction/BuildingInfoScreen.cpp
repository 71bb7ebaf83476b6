/*
 * Shows one building's picture and text, and under them a yield table when the building produces
 * resources. Picture and text come from _targetBuilding in refreshData(), while the table waits
 * for the yields, which the mediator requests and receives through a signal. Until they arrive, a
 * null hides the table, so both halves can turn up at different times.
 */
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "screens/construction/BaseOverlayBuildingScreen.h"
#include "ui/WaitingMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/buildings/ScrollableTable.h"

namespace korvadia {

// A building's picture and description, and for a building that yields resources a table of the yield.
class BuildingInfoScreen : public BaseOverlayBuildingScreen {
public:
    BuildingInfoScreen() {
        _scrollContainer->set_visible(false);  // this page doesn't scroll, as the table does
        auto* content = add<LayoutGroup>(column({.gap = scaled(20),
                                                 .padding = {scaled(30), scaled(20), scaled(16), scaled(20)},
                                                 .across = Align::stretch}));
        content->anchor().fill();
        auto* head = content->add<LayoutGroup>(row({.gap = scaled(24), .across = Align::center}));
        _picture = head->add<AssetLoadedImage>("");
        _description = head->add<Label>("", "CALIBRI MULTILINE NO_GLOW MEDIUM_TEXT");
        _description->anchor().percentWidth(100);
        _table =
            content->add<ScrollableTable>(std::array{_gettext("Level"), _gettext("Yield"), _gettext("with merchant")});
        _table->anchor().percentHeight(100);
    }

    void set_resourceData(const Ref<ResourceBuildingVO>& yields) {
        // Null yields, no target or a building without yields hide the table; in the next line,
        // visibility thus means that both pointers can be followed.
        _table->set_visible(yields && _targetBuilding && _targetBuilding->isResourceBuilding);
        if (_table->get_visible()) _table->show(yields->productions, _targetBuilding->maxLevel);
    }

private:
    void refreshData() override {
        if (!_targetBuilding) return;
        showPicture(*_picture, _targetBuilding->iconTextureId);
        _description->set_text(_targetBuilding->description);
    }

    AssetLoadedImage* _picture;
    Label* _description;
    ScrollableTable* _table;
};

class BuildingInfoScreenMediator : public WaitingMediator<BaseOverlayBuildingScreenMediator> {
    void onRegister() override {
        WaitingMediator::onRegister();
        _view->set_resourceData(nullptr);
        _yields->add(this, [this](Ref<ResourceBuildingVO> yields) { _view->set_resourceData(yields); });
        // An update for another town than the active one asks for nothing new.
        _buildings->get_updateSignal().add(this, [this](int townId) {
            if (townId == _towns->get_activeTownId()) askForYields();
        });
    }

    void onRequestData() override {
        // Hides the table first, so that the yields of the building shown before don't stand
        // beside the new one while the answer is on its way.
        _view->set_resourceData(nullptr);
        waitFor([this] { askForYields(); });
    }

    // The answer doesn't come back here but through _yields, which onRegister() listens to.
    void askForYields() { _resourceBuildings->getResourceBuildingData(_view->get_currentBuildingType()); }

    Inject<BuildingInfoScreen> _view;
    Inject<ResourceBuildingSignal> _yields;
    Inject<ResourceBuildingsModel> _resourceBuildings;
};

void wireBuildingInfoScreen(Wiring& wiring) {
    wiring.screen<BuildingInfoScreen, BuildingInfoScreenMediator>(ViewStates::BUILDING_INFO);
}

}  // namespace korvadia
