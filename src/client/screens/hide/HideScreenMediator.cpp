/*
 * Connects the cave's screen with the model that reads and stores its silver. Data arrives through
 * the signal map and is shown together with the active town's cave level; a confirmed amount goes
 * to the model, and its success empties the choice and reads again. A change of town clears the
 * screen before new data is asked for. A tap on a spy's report opens the report view, with the
 * cave's own view chained after it.
 */
#include "messages/ViewStates.h"
#include "models/hide/BuildingHideModel.h"
#include "models/hide/HideData.h"
#include "models/hide/HideSignalMap.h"
#include "models/player/KeptChoices.h"
#include "models/reports/ReportNavigationTarget.h"
#include "screens/hide/HideScreen.h"
#include "ui/NewsWatch.h"

namespace korvadia {

class HideScreenMediator : public BuildingMediator<HideScreen> {
    void onRegister() override {
        _choices->restore(*_view);
        _signals->add(HideSignalMap::ON_UPDATE_DATA, this, [this](Ref<HideData> hide) {
            // The level in the data is overwritten with the one that levelOf finds, so the screen
            // shows the same level here as after an update of the buildings.
            hide->currentLevel = levelOf("hide");
            show(hide);
        });
        _signals->add(HideSignalMap::ON_RESPONSE_SUCCESS, this, [this] {
            // The amount has been stored, so it must not stay in the picker as the next choice.
            _view->set_choice({});
            reload();
        });
        _buildings->get_updateSignal().add(this, [this] { _view->set_currentHideLevel(levelOf("hide")); });
        _view->on(HideScreen::CONFIRM_BUTTON_TRIGGERED, this, &HideScreenMediator::onConfirm);
        _view->on(HideScreen::CANCEL_BUTTON_TRIGGERED, this,
                  [this] { _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS); });
        _view->on(HideScreen::ESPIONAGE_BUTTON_TRIGGERED, this, &HideScreenMediator::openReport);
        _news.start([this] { return hasAnswer(); }, [this] { readAfterNews(); });
        BuildingMediator::onRegister();
    }
    void onDispose() override {
        // Counterpart of the restore in onRegister: an amount that was chosen but not confirmed
        // outlives this screen.
        _choices->keep(*_view);
        _hide->dispose();
    }
    void request() override { _hide->updateHideData(); }
    void onActiveTownChanged() override {
        _view->clear();
        readAnew();
    }
    void onConfirm(int amount) {
        // While tellsOfConquest() is true, the tap ends here and nothing is stored.
        if (!_towns->tellsOfConquest()) _hide->storeIron(amount);
    }
    void openReport(Ref<EspionageVO> entry) {
        // Set before the navigation starts, so that the model already holds the chosen entry when
        // the view changes.
        _hide->selectedEspionageVO = entry;
        const auto report = make<ReportData>();
        report->id = entry->reportId;
        _navigation->dispatch(ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report,
                                                            make<NavigationVO>(ViewStates::BUILDING_HIDE)));
    }

    NewsWatch _news;
    Inject<KeptChoices> _choices;
    Inject<BuildingHideModel> _hide;
    Inject<HideSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
};

void wireHideScreen(Wiring& wiring) {
    SingleScreenHolder::enter<HideScreen, HideScreenMediator>(wiring, ViewStates::BUILDING_HIDE, "HideScreen");
}

}  // namespace korvadia
