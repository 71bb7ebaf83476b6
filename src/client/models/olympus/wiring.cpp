/*
 * Registers the Olympus models, signals and command, and tells the update holder which model takes
 * which kind of server record. OlympusTempleInfoOpenSignal starts the command, which reads one
 * temple's data and then opens its screen. The command outlasts execute(): it ends either in
 * onEnd(), after a successful read, or as soon as another screen is initialized.
 */
#include "foundation/Wiring.h"

#include "core/Command.h"
#include "messages/ViewStates.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusRankingModel.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "models/olympus/OlympusTemples.h"
#include "server/api/Waiting.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

// Reads the temple's data, and shows them when the answer has come, unless the player has gone to another screen.
class OpenOlympusTempleInfoWindowCommand : public Command {
public:
    void execute(int templeId, bool fromTempleScreen, Ref<NavigationChain> page) {
        // Without a given page, the way back leads to the tab screen or the map, depending on
        // where the player came from.
        if (!page) page = make<NavigationChain>(fromTempleScreen ? ViewStates::OLYMPUS_TAB_SCREEN : ViewStates::MAP);
        // Comes before the request, because the answer needs this command after execute() has
        // returned.
        stay();
        _screenChanged->add(this, [this] { leave(); });
        _waiting.ask(
            [=, this] { _temple->read(templeId, {this, &OpenOlympusTempleInfoWindowCommand::onEnd, templeId, page}); });
    }

private:
    void onEnd(bool isRead, int templeId, Ref<NavigationChain> page) {
        if (!isRead) return;  // the player can still tap "Retry"
        const auto target = make<OlympusInfoNavigationTarget>();
        target->templeId = templeId;
        const auto chain = make<NavigationChain>(ViewStates::OLYMPUS_TEMPLE_INFO_SCREEN, target);
        // The page travels with the request as a bound argument, so that "back" on the new screen
        // returns to it.
        chain->backNavigationObject = page;
        _navigation->dispatch(chain);
        leave();
    }

    Waiting _waiting;
    Inject<NavigationSignal> _navigation;
    Inject<OlympusTempleInfoModel> _temple;
    Inject<ScreenInitializedSignal> _screenChanged;
};

void wireOlympus(Wiring& wiring) {
    wiring.signal<OlympusMassNotificationHandledSignal>();
    wiring.signal<OlympusTempleInfoOpenSignal>();
    wiring.model<AllianceCommands>();
    wiring.model<OlympusRankingModel>();
    wiring.model<OlympusStatusModel>();
    wiring.model<OlympusTempleInfoModel>();
    wiring.model<OlympusTemples>();
    wiring.command<OlympusTempleInfoOpenSignal, OpenOlympusTempleInfoWindowCommand>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("OlympusStatus", classOf<OlympusStatusModel>);
        // Both names lead to the same collection, so records under "Temples" and "Temple" end up
        // in one place. AllianceCommands likewise takes records under two names.
        models.add("Temples", classOf<OlympusTemples>);
        models.add("Temple", classOf<OlympusTemples>);
        models.add("AllianceCommands", classOf<AllianceCommands>);
        models.add("TempleCommand", classOf<AllianceCommands>);
    });
}

}  // namespace korvadia
