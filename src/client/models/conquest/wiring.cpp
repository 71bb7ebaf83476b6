/*
 * Registers the signals, models and commands for sieges, and defines those commands. The two show
 * commands request a siege from ConquestModel through BaseConquestCommand::load, and onEnd opens
 * the screen. TakeOverUpdatedCommand turns a reported takeover into SHOW or HIDE.
 */
#include "foundation/Wiring.h"
#include "core/Command.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/conquest/ConquestModel.h"
#include "models/conquest/ConquestSignals.h"
#include "models/map/TakeoversModel.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "server/api/Waiting.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

// Loads a siege, and shows it when the answer has come, unless the player has gone to another screen.
class BaseConquestCommand : public Command {
protected:
    void load(const std::function<void(ConquestModel::OnEnd)>& load, bool isShared, Ref<NavigationChain> back = {}) {
        // Pairs with leave(): the answer comes later, so the command has to remain until onEnd or
        // a screen change releases it.
        stay();
        _screenChanged->add(this, [this] { leave(); });
        // Inside this lambda `load` is the parameter, which hides the method of the same name.
        _waiting.ask([&] { load({this, &BaseConquestCommand::onEnd, isShared, std::move(back)}); });
    }

    Inject<ConquestModel> _conquestModel;

private:
    void onEnd(bool isLoaded, bool isShared, Ref<NavigationChain> back) {
        // Returns without leave(), so the command is still there when a retry succeeds.
        if (!isLoaded) return;  // the player can still tap "Retry"
        // if the siege has ended meanwhile, the answer has no values
        if (_conquestModel->get_lastConquestData()->conquerorUnitsId != 0) {
            // Set before the navigation, so that the new screen already finds the right value.
            _conquestModel->sharedConquest = isShared;
            const auto chain = make<NavigationChain>(ViewStates::CONQUEST_SCREEN);
            chain->backNavigationObject = std::move(back);
            _navigationSignal->dispatch(chain);
        }
        leave();
    }

    Waiting _waiting;
    Inject<NavigationSignal> _navigationSignal;
    Inject<ScreenInitializedSignal> _screenChanged;
};

class ShowConquestDetailsCommand : public BaseConquestCommand {
public:
    void execute(int townId) {
        // Town id 0 stands for no town, and nothing is requested.
        if (townId != 0) load([=, this](auto onEnd) { _conquestModel->getAllData(townId, onEnd); }, false);
    }
};

class ShowConquestByPublicIdCommand : public BaseConquestCommand {
public:
    void execute(const std::string& publicId, const Ref<NavigationChain>& backNavigationChain) {
        load([&](auto onEnd) { _conquestModel->getSharedConquestByPublicId(publicId, onEnd); }, true,
             backNavigationChain);
    }
};

class TakeOverUpdatedCommand : public Command {
public:
    void execute() {
        using Told = ConquestNotificationSignals;
        // The signal carries no data, so the state is read from TakeoversModel, which must be up
        // to date by then.
        _notifications->dispatch(_takeovers->hasOngoingConquest() ? Told::SHOW : Told::HIDE);
    }

private:
    Inject<ConquestNotificationSignals> _notifications;
    Inject<TakeoversModel> _takeovers;
};

void wireConquest(Wiring& wiring) {
    wiring.signal<ConquestNotificationSignals>();
    wiring.signal<TakeOverUpdateSingal>();
    wiring.signal<ConquestDataSignal>();
    wiring.model<ConquestModel>();
    wiring.model<TakeoversModel>();
    wiring.command<ShowConquestDetailsSignal, ShowConquestDetailsCommand>();
    wiring.command<ShowConquestDetailByPublicIdSignal, ShowConquestByPublicIdCommand>();
    wiring.command<TakeOverUpdateSingal, TakeOverUpdatedCommand>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("Takeover", classOf<TakeoversModel>); });
}

}  // namespace korvadia
