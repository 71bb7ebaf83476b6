/*
 * Shows the stocks, the warehouse's capacity and the protected amount, now and at the next level.
 * Data reaches setStorageData() through one signal, which marks whether it is an answer to a
 * request. In between, each resource update of the town goes into the model's cached storage.
 * Changes that move the time at which the warehouse is full lead to a quiet new request, because
 * only an answer may change the countdowns.
 */
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "models/premium/DataAdvisor.h"
#include "models/warehouse/BuildingStorageModel.h"
#include "models/warehouse/BuildingStorageVO.h"
#include "widgets/buildings/BuildingScreen.h"
#include "widgets/buildings/FigureLine.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {

class StorageScreen : public BuildingScreen {
public:
    StorageScreen() : BuildingScreen("storage") {
        auto* const paper =
            _parts->add<LayoutGroup>(column({.padding = {scaled(8), scaled(18)}, .across = Align::stretch}));
        paper->set_background(ground("quest_bg_tasks"));
        _stocks = paper->add<TripleStorageResourceBar>();
        addHeading(_gettext("Warehouse details"));
        _capacity = addDetail(_gettext("Current warehouse capacity"));
        _safe = addDetail(_gettext("Protected in cave"));
        // Gets no title yet, as the text includes a level that is known only when data comes.
        _nextCapacity = addDetail();
        // Added without addDetail(), so that no dividing line follows the last figure.
        _nextSafe = _parts->add<FigureLine>();
        addPromotionFrame(DataAdvisor::TYPE_TRADER);
    }

    // At the highest level there are no next values, and the present ones are shown.
    void setStorageData(const BuildingStorageVO& storage, bool hasNewCountdowns) {
        // A next value of 0 means that there is none. With currentLevel 20 and nextLevel 21 the
        // titles say 21; with nextLevel 0 they say 20. Each of the three values falls back by
        // itself.
        const auto next = [](int value, int current) { return value != 0 ? value : current; };
        const int level = next(storage.nextLevel, storage.currentLevel);
        // The permission has to be given before set_data(), which brings in the new values.
        if (hasNewCountdowns) _stocks->allowCountdownUpdate();
        _stocks->set_data(storage);
        _capacity->set_amount(storage.currentStorageVolume);
        _safe->set_amount(storage.currentSafeValue);
        _nextCapacity->set_title(_gettext("Warehouse capacity at level %1s", level));
        _nextCapacity->set_amount(next(storage.nextStorageVolume, storage.currentStorageVolume));
        _nextSafe->set_title(_gettext("Protected at level %1s", level));
        _nextSafe->set_amount(next(storage.nextSafeValue, storage.currentSafeValue));
        _parts->set_visible(true);
    }

private:
    FigureLine* addDetail(std::string title = {}) {
        auto* const lined = _parts->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
        auto* const figure = lined->add<FigureLine>(std::move(title));
        lined->add<AssetLoadedScale3Image>("subscreen_h_line")->set_alpha(0.4);
        return figure;
    }

    TripleStorageResourceBar* _stocks;
    FigureLine *_capacity, *_safe, *_nextCapacity, *_nextSafe;
};

class StorageScreenMediator : public BuildingMediator<StorageScreen> {
    void onRegister() override {
        // Every update refreshes the figures, but only an answer also goes through show().
        _storageData->add(this, [this](Ref<BuildingStorageVO> storage, bool isAnswer) {
            _view->setStorageData(*storage, isAnswer);
            if (isAnswer) show(storage);
        });
        _towns->resourceUpdateSignal.add(this, [this] { _storage->updateCachedVo(*_towns->get_activeTown()); });
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& town) {
            // Both the stocks and the production decide when the warehouse is full. Other changes
            // of the town need no request.
            const bool isFullAtOtherTime = town.get_hasResourcesUpdated() || town.get_hasProductionUpdated();
            // Other towns are ignored, and so are updates that come before the first answer.
            if (isFullAtOtherTime && town.elementId == _towns->get_activeTownId() && hasAnswer()) _soon.start(0);
        });
        BuildingMediator::onRegister();
    }
    void request() override { _storage->getStorageData(true); }

    Timer _soon{this, &StorageScreenMediator::readQuietly};  // asks once, however many goods an answer tells of
    Inject<BuildingStorageModel> _storage;
    Inject<StorageDataSignal> _storageData;
};

void wireStorageScreen(Wiring& wiring) {
    SingleScreenHolder::enter<StorageScreen, StorageScreenMediator>(wiring, ViewStates::BUILDING_STORAGE,
                                                                    "StorageScreen");
}

}  // namespace korvadia
