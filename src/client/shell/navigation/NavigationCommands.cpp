#include "core/Command.h"
#include "foundation/Wiring.h"
#include "messages/ViewStates.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/LoginCompletion.h"
#include "models/alliance/AllianceModel.h"
#include "models/map/MapSignals.h"
#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

class OnChangeNavigationCommand : public Command {
public:
    void execute(Ref<INavigationObject> target) {
        _closeRingMenu->dispatch();
        if (const auto signal = as<SignalNavigationVO>(target)) return signal->dispatch(*_injector);
        if (const auto navigation = as<NavigationVO>(target))
            return open(navigation->clone());  // a copy, as the holder changes the navigation
        _viewManager->changeViewState(target);
    }

private:
    static constexpr std::string_view CREATE_ALLIANCE_SCREEN =
        "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.CreateAllianceScreen;";

    // Opens a holder or a pop-up, or goes back. The way back never leads from the alliance to the finder, nor the other
    // way round.
    void open(const Ref<NavigationVO>& navigation) {
        std::string& id = navigation->viewstateId;
        if (id == ViewStates::ALLIANCE_SWITCH) {
            id = _alliance->get_isInAlliance() ? ViewStates::ALLIANCE : ViewStates::ALLIANCE_FINDER;
            if (id == ViewStates::ALLIANCE && navigation->get_topmostViewstackItem() == CREATE_ALLIANCE_SCREEN)
                navigation->resetViewStack();
        }
        _viewManager->changeViewState(navigation);
        if (id == ViewStates::ALLIANCE) _viewManager->removeNavVOWithViewstateId(ViewStates::ALLIANCE_FINDER);
        if (id == ViewStates::ALLIANCE_FINDER) _viewManager->removeNavVOWithViewstateId(ViewStates::ALLIANCE);
    }

    Inject<AllianceModel> _alliance;
    Inject<CloseRingMenuSignal> _closeRingMenu;
    Inject<Injector> _injector;
    Inject<ViewstateManager> _viewManager;
};

// Forgets the finder when the player is a member of an alliance, and the alliance's window when he is not. He may have
// joined in another window, such as an alliance's profile.
class ForgetAllianceWindowCommand : public Command {
public:
    void execute() {
        _viewManager->removeNavVOWithViewstateId(_alliance->get_isInAlliance() ? ViewStates::ALLIANCE_FINDER
                                                                               : ViewStates::ALLIANCE);
    }

private:
    Inject<AllianceModel> _alliance;
    Inject<ViewstateManager> _viewManager;
};

template <void (ViewstateManager::*step)()>
class TellViewstateManagerCommand : public Command {
public:
    void execute() { (*_viewManager.*step)(); }

private:
    Inject<ViewstateManager> _viewManager;
};

void wireNavigationCommands(Wiring& wiring) {
    wiring.command<NavigationSignal, OnChangeNavigationCommand>();
    wiring.command<UpdateAllianceInformationSignal, ForgetAllianceWindowCommand>();
    wiring
        .command<GameDataInitializedSignal, TellViewstateManagerCommand<&ViewstateManager::initializeMultiStateUis>>();
    wiring.command<WorldEnteredSignal, TellViewstateManagerCommand<&ViewstateManager::onWorldLogin>>();
}

}  // namespace korvadia
