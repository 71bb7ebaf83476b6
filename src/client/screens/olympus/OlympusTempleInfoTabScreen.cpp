/*
 * Shows one temple in a window with an info tab and a defence tab, and keeps its data current.
 * Both mediators work on the injected OlympusTempleInfoModel: the window's mediator makes it read,
 * and the defence tab's mediator copies its units into the list when readSuccessSignal fires. A
 * read starts on navigation to another temple, when the look made each second finds that something
 * has ended, or on ReadAgainSignal.
 */
#include "messages/ErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "server/time/EndWatch.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"
#include "widgets/support/BaseAgoraUnitsScreen.h"
#include "widgets/support/DefendingUnits.h"
#include "widgets/support/ReturnUnitsDialogData.h"

namespace korvadia {

// One temple: the troops there, and those on their way.
class OlympusTempleInfoTabScreen : public TabScreen {
public:
    static constexpr bool IS_KEPT_WITH_FRAME = true;

    OlympusTempleInfoTabScreen() {
        addTab(make<TabData>("OlympusTempleInfoScreen", "", "temple_UI_mobile_tab_icons_info_2"));
        addTab(make<TabData>("OlympusTempleInfoDefenseScreen", _gettext("Defense"), "tab_icon_support"));
    }

    std::string getTitleBarTextureName() const override { return "overlay_title_bar_purple"; }
};

// Reads the temple again when something there has ended, and reads the right one when the player goes back from another
// temple.
class OlympusTempleInfoTabScreenMediator : public WaitingMediator<TabScreenMediator> {
    void onRegister() override {
        WaitingMediator::onRegister();
        // Id 0 names no temple, and the temple already held needs no new read. With temple 7 held,
        // a chain for 7 does nothing, while one for 9 waits for the reading of 9.
        get_view().on(TabScreen::REQUEST_DATA, this, [this](const Ref<NavigationChain>& chain) {
            const int id = chain->targetAs<OlympusInfoNavigationTarget>()->templeId;
            if (id == 0 || id == _temple->templeId) return;
            // The lambda copies id, because the local variable is gone if waitFor runs it after
            // this handler has returned.
            waitFor([=, this] { _temple->read(id); });
        });
        // While the model holds id 0 there is nothing to watch, so the beat passes without a look
        // and no refresh is asked for.
        _heartbeat->beatPerSecond->add(this, [this] {
            if (_temple->templeId != 0) _ends.look();
        });
        _readAgain->add(this, [this] { _temple->refresh(); });
    }

    // The watch gets a test and a reaction. The reaction moves onEnd into refresh, so it must not
    // use onEnd after that.
    EndWatch _ends{[this] { return _temple->hasSomethingEnded(); },
                   [this](Callable<> onEnd) { _temple->refresh(std::move(onEnd)); }};

    Inject<HeartbeatModel> _heartbeat;
    Inject<OlympusTempleInfoModel> _temple;
    Inject<ReadAgainSignal> _readAgain;
};

struct OlympusTempleInfoDefenseScreen : BaseAgoraUnitsScreen {
    OlympusTempleInfoDefenseScreen() : BaseAgoraUnitsScreen(_gettext("There are no units in this temple."), 10) {
        set_title(_gettext("Olympus"));
    }
};

class OlympusTempleInfoDefenseScreenMediator : public Mediator {
    void onRegister() override {
        _temple->readSuccessSignal.add(this, &OlympusTempleInfoDefenseScreenMediator::setData);
        _view->on(DefendingUnits::SEND_BACK_UNITS, this, [this](Ref<SupportUnitsCollection> support) {
            // Reads the model's units at the moment of the request, so the dialog gets those of
            // the latest read.
            _showDialog->dispatch(make<ReturnUnitsDialogData>(support, _temple->defendingUnits, true));
        });
        // The signal tells only of reads that finish from now on. This call fills the list with
        // what the model holds already, in case the tab opens after the read.
        setData();
    }
    void setData() { _view->set_units(_temple->defendingUnits); }

    Inject<OlympusTempleInfoDefenseScreen> _view;
    Inject<OlympusTempleInfoModel> _temple;
    Inject<ShowDialogSignal> _showDialog;
};

void wireOlympusTempleInfoTabScreen(Wiring& wiring) {
    constexpr NavigationPath window = ViewStates::OLYMPUS_TEMPLE_INFO_SCREEN;
    wiring.screen<OlympusTempleInfoTabScreen, OlympusTempleInfoTabScreenMediator>(window);
    wiring.screen<OlympusTempleInfoDefenseScreen, OlympusTempleInfoDefenseScreenMediator>(
        window / "OlympusTempleInfoDefenseScreen");
}

}  // namespace korvadia
