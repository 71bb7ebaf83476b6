/*
 * Connects a town's info tab with the models. `request` asks for the town's data; the answer comes
 * back through `_cityInfoSignal` to `onCityInfoDataHandler`, which sets the view's permissions and
 * reservation before it shows the town. Signals from the view become navigation or reservation
 * requests. Name and reservation are also written into the navigation target, which the window's
 * other tabs read.
 */
#include "messages/SignalNavigation.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/cities/CityInfoModel.h"
#include "models/cities/ReservationModel.h"
#include "models/links/ViewstateNavigator.h"
#include "models/player/PlayerModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "models/town/TownModel.h"
#include "screens/cities/CityInfoScreen.h"
#include "ui/NewsWatch.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

class CityInfoScreenMediator : public TargetMediator<CityInfoScreen> {
    void onRegister() override {
        _cityInfoSignal->add(this, &CityInfoScreenMediator::onCityInfoDataHandler);
        // A refusal leads back only while the view has no data. If an earlier answer is on
        // display, the screen stays open with it.
        _cityInfo->refusedSignal.add(this, [this] {
            if (_view->get_data().isNone()) _navigate->to(ViewStates::BACK, std::string(ViewStates::CITY_DETAIL));
        });
        _reservations->successSignal.add(this, &CityInfoScreenMediator::onReservationRequestSuccess);
        followLinks();
        followReservationButton();
        _news.start([this] { return hasAnswer(); }, [this] { readAfterNews(); });
        _sound->dispatch(SoundVO{.name = SoundNames::CITY_INFO});
        // Runs last, so that whatever the base class starts finds the listeners above in place.
        TargetMediator::onRegister();
    }

    void followLinks() {
        _view->changeToProfileScreenSignal.add(this, [this](int id) { _navigator->openPlayerProfileScreen(id); });
        _view->changeToAllianceProfileSignal.add(this, [this](int id) { _navigator->openAllianceProfileScreen(id); });
        _view->switchToIslandInfoScreenSignal.add(this, [this](int id) { _navigator->openIslandInfoScreen(id); });
        _view->jumpToCoordinatesSignal.add(this, [this](const Coordinates& place) { _navigator->openMap(place); });
        _view->changeToReportScreenSignal.add(this, &CityInfoScreenMediator::changeToReportScreenHandler);
        _view->renameTownSignal.add(this, &CityInfoScreenMediator::renameTownHandler);
    }

    void followReservationButton() {
        // The handlers read the target id when the event fires, not when they are added, so a
        // request concerns the town that is then the target.
        _view->on(CityInfoScreen::ADD_RESERVATION, this,
                  [this] { _reservations->addReservation(get_targetId(), _player->playerId); });
        _view->on(CityInfoScreen::ASSIGN_RESERVATION, this,
                  [this](int id) { _reservations->assignPlayerToReservation(_player->playerId, id, get_targetId()); });
        _view->on(CityInfoScreen::DELETE_RESERVATION, this,
                  [this](int id) { _reservations->deleteReservation(id, get_targetId()); });
    }

    void request() override { _cityInfo->updateCityInfoData(get_targetId()); }

    void onCityInfoDataHandler(Ref<CityInfoVo> town) {
        // Ownership decides both permissions. For player 7 in an alliance, a town of player 7 can
        // be renamed but not reserved, and a town of player 9 can be reserved but not renamed.
        // Without an alliance nothing can be reserved.
        const bool isOwn = town->playerId == _player->playerId;
        get_target()->name = town->name;
        _view->set_isPossibleToReserve(_alliance->get_isInAlliance() && !isOwn);
        _view->set_isPossibleToRename(isOwn);
        // removes the last change from the model, as this answer is newer
        _reservations->currentReservationData(get_targetId());
        showReservation(town->reservationData);
        show(town);
    }

    void onReservationRequestSuccess(int townId) {
        // The signal carries the id of the town that it concerns, which may be another than the
        // one on display.
        if (townId != get_targetId()) return;
        // If the model reports no update for this town, there is no change to show, so the whole
        // town is requested again. Otherwise the change is read once, as reading also removes it
        // from the model.
        if (!_reservations->isUpdated(townId)) return reload();
        showReservation(_reservations->currentReservationData(townId));
    }

    void showReservation(const std::optional<TownReservationData>& reservation) {
        _view->set_reservationData(reservation);
        get_target()->reservationData = reservation;  // the attack tab reads it there
    }

    // Makes the town the active one first, as the pop-up renames that.
    void renameTownHandler(int townId) {
        const auto town = _towns->getTownById(townId);
        // If the id no longer belongs to a town in `_towns`, there is nothing to activate or
        // rename, and fresh data are requested instead.
        if (!town) return reload();
        _navigate->dispatch(make<SignalNavigation<SetActiveTownSignal, Ref<TownVo>>>(town));
        _navigate->to(ViewStates::RENAME_TOWN_SCREEN);
    }

    void changeToReportScreenHandler(Ref<ReportData> report) {
        // Passes this window and its present target along with the report.
        _navigate->dispatch(ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report,
                                                          make<NavigationVO>(ViewStates::CITY_DETAIL, get_target())));
    }

    NewsWatch _news;
    Inject<AllianceModel> _alliance;
    Inject<CityInfoModel> _cityInfo;
    Inject<CityInfoSignal> _cityInfoSignal;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerModel> _player;
    Inject<ReservationModel> _reservations;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
    Inject<ViewstateNavigator> _navigator;
};

// The id "info" must equal the one that `CityScreenHolder` gives its tab.
void wireCityInfoScreen(Wiring& wiring) {
    wiring.holderScreen<CityInfoScreen, CityInfoScreenMediator>(ViewStates::CITY_DETAIL, "info");
}

}  // namespace korvadia
