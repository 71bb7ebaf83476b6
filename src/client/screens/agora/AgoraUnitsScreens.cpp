/*
 * Lists the units that defend the active town and those that are outside it, each on a screen of
 * its own. A shared mediator base connects the send-back event and the updates of the units model,
 * while the two subclasses choose which data to request, which list to show and how to send units
 * back. The lists themselves stay in the agora model; the loaded signals only tell the mediators
 * to fetch them from there.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/units/UnitsModel.h"
#include "widgets/holder/ReadingMediator.h"
#include "widgets/support/BaseAgoraUnitsScreen.h"
#include "widgets/support/DefendingUnits.h"
#include "widgets/support/ReturnUnitsDialogData.h"

namespace korvadia {

// The two screens differ only in what they hand to their base, but each needs a type of its own
// because the wiring pairs a screen type with a mediator type.
struct AgoraDefenseScreen : BaseAgoraUnitsScreen {
    AgoraDefenseScreen() : BaseAgoraUnitsScreen(_gettext("There are no units in this city."), 10) {}
};

struct AgoraOutsideScreen : BaseAgoraUnitsScreen {
    AgoraOutsideScreen() : BaseAgoraUnitsScreen(_gettext("There are no units outside this city."), 30) {}
};

class AgoraUnitsScreenMediator : public ReadingMediator<Mediator> {
protected:
    virtual void onSendBack(Ref<SupportUnitsCollection> group) = 0;

    void onRegister() override {
        // The pointer names a virtual function, so the event ends up in the subclass's onSendBack.
        screen().on(DefendingUnits::SEND_BACK_UNITS, this, &AgoraUnitsScreenMediator::onSendBack);
        ReadingMediator::onRegister();
        _units->get_updateSignal().add(this, [this] { readQuietly(); });
    }

    void show(const BuildingAgoraModel::Groups& groups) { screen().set_units(groups); }

    Inject<AgoraSignalMap> _signals;
    Inject<BuildingAgoraModel> _agora;

private:
    // The base mediator serves two screen types and so works through their common base. The cast
    // to a reference throws std::bad_cast if a subclass is wired to a view that isn't a
    // BaseAgoraUnitsScreen.
    BaseAgoraUnitsScreen& screen() { return dynamic_cast<BaseAgoraUnitsScreen&>(get_view()); }

    Inject<UnitsModel> _units;
};

class AgoraDefenseScreenMediator : public AgoraUnitsScreenMediator {
    void onRegister() override {
        _signals->add(AgoraSignalMap::DEFENSE_UNITS_LOADED, this, [this] { show(_agora->get_defendingUnits()); });
        AgoraUnitsScreenMediator::onRegister();
    }

    void request() override { _agora->loadDefenseData(); }

    // Defending units go back at once and as a whole group, without a dialog as for units outside.
    void onSendBack(Ref<SupportUnitsCollection> group) override { _agora->sendBack(*group); }
};

class AgoraOutsideScreenMediator : public AgoraUnitsScreenMediator {
    void onRegister() override {
        _signals->add(AgoraSignalMap::OUTSIDE_UNITS_LOADED, this, [this] { show(_agora->get_outsideUnits()); });
        // Once units have been sent back, the list on display is out of date, so it is loaded
        // again.
        _signals->add(AgoraSignalMap::SEND_BACK_SUCCESS, this, [this] { reload(); });
        AgoraUnitsScreenMediator::onRegister();
    }

    void request() override { _agora->loadOutsideData(); }
    void onSendBack(Ref<SupportUnitsCollection> group) override {
        // Nothing is sent from here. The dialog gets the chosen group together with all groups
        // that are outside.
        _showDialog->dispatch(make<ReturnUnitsDialogData>(group, _agora->get_outsideUnits()));
    }

    Inject<ShowDialogSignal> _showDialog;
};

void wireAgoraUnitsScreens(Wiring& wiring) {
    wiring.screen<AgoraDefenseScreen, AgoraDefenseScreenMediator>(ViewStates::AGORA_TAB_SCREEN / "AgoraDefenseScreen");
    wiring.screen<AgoraOutsideScreen, AgoraOutsideScreenMediator>(ViewStates::AGORA_TAB_SCREEN / "AgoraOutsideScreen");
}

}  // namespace korvadia
