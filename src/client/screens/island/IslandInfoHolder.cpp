/*
 * Holds the three tabs on an island and supplies them all with one island record. The mediator
 * asks the model for the record by island id; the answer comes back through a signal and goes to
 * the holder, which passes it on to the tabs and puts the id in the header. When the active town
 * changes, the id is replaced and the data are loaded again.
 */
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "screens/island/IslandInfoTabs.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

class IslandInfoHolder : public BaseScreenHolder {
public:
    // Also gives the record to tabs that don't exist yet, so that they are filled before they slide in.
    void updateData(const Ref<IslandInfoVo>& island) {
        _navVO->deeplinkData = make<TargetElementVO>(0, island->islandId);  // the way back leads to the island on show
        for (const char* tab : {IslandInfoTabs::INFO, IslandInfoTabs::CITIES, IslandInfoTabs::FARMTOWNS})
            _navigator->setScreenProperty(tab, "data", island);
        onChangeHeaderTitle(_gettext("Island Info:") + " " + std::to_string(island->islandId));
        updateScreenData(island);
    }

private:
    void preinitialize() override {
        _headerTitle = _gettext("Island Info:");
        addTabbarScreen(IslandInfoTabs::INFO, _gettext("Info"));
        addTabbarScreen(IslandInfoTabs::CITIES, _gettext("Cities"));
        addTabbarScreen(IslandInfoTabs::FARMTOWNS, _gettext("Farming villages"));
    }
};

class IslandInfoHolderMediator : public TargetMediator<IslandInfoHolder> {
    void onRegister() override {
        _islandData->add(this, [this](Ref<IslandInfoVo> island) {
            _view->updateData(island);
            _hasShownAny = true;
        });
        _islands->refusedSignal.add(this, [this] {
            // A refusal only leads back while there is nothing to show. Once a record has arrived,
            // the island on show stays.
            if (!_hasShownAny) _navigate->to(ViewStates::BACK, std::string(ViewStates::ISLAND_INFO));
        });
        // request() reads this id, so it is set, and both listeners are added, before the base
        // class takes over.
        _islandId = get_target()->islandId;
        TargetMediator::onRegister();
    }
    void request() override { _islands->getIslandInfoData(_islandId); }
    void onActiveTownChanged() override {
        // From here on the active town decides which island is requested, no longer the target the
        // screen was opened with.
        _islandId = _towns->get_activeTown()->islandId;
        reload();
    }

    int _islandId = 0;
    bool _hasShownAny = false;
    Inject<IslandInfoDataSignal> _islandData;
    Inject<IslandInfoModel> _islands;
    Inject<NavigationSignal> _navigate;
    Inject<TownModel> _towns;
};

void wireIslandInfoHolder(Wiring& wiring) {
    wiring.holder<IslandInfoHolder, IslandInfoHolderMediator>(ViewStates::ISLAND_INFO);
}

}  // namespace korvadia
