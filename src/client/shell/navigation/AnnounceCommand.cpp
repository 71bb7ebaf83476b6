#include "core/Command.h"
#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "messages/LoadingUISignal.h"
#include "models/quests/QuestModel.h"
#include "server/time/HeartbeatSignal.h"
#include "shell/navigation/ViewstateManager.h"
#include "ui/guidance/GuidanceSignals.h"

namespace korvadia {

// Looks once a second, and when a pop-up screen has opened or closed, whether something can be announced to the player.
// A quest's pop-up closes no page, so it may come anywhere. Everything else waits until the player is in the town or on
// the map, and has finished the tutorial.
class AnnounceCommand : public Command {
public:
    void execute() {
        if (!_views->isPlayerFree() || _views->isGoingBack() || _waits->get_isShown()) return;
        const auto view = _views->get_currentViewstateAffiliation();
        if (view.empty()) return;  // the player is still entering the world
        const bool isOnPage = view == VIEW_AFFILIATION_SCREEN;
        _announcements->announceNext(isOnPage || _quests->get_isTutorialGuidanceActive() ? Announcements::QUESTS
                                                                                         : Announcements::FROM_OUTSIDE);
        if (!_views->isPlayerFree() || _views->get_currentViewstateAffiliation() != view) _unasked->dispatch();
    }

private:
    Inject<Announcements> _announcements;
    Inject<LoadingUISignal> _waits;
    Inject<QuestModel> _quests;
    Inject<UnaskedSignal> _unasked;
    Inject<ViewstateManager> _views;
};

class NowOrNeverCommand : public Command {
public:
    void execute(const Ref<INavigationObject>& popUp) {
        if (!_views->isPlayerFree()) return;
        _navigate->dispatch(popUp);
        _unasked->dispatch();
    }

private:
    Inject<NavigationSignal> _navigate;
    Inject<UnaskedSignal> _unasked;
    Inject<ViewstateManager> _views;
};

void wireAnnouncements(Wiring& wiring) {
    wiring.manager<Announcements>();
    wiring.command<HeartbeatSignal, AnnounceCommand>();
    wiring.command<PopUpScreensRestSignal, AnnounceCommand>();
    wiring.command<NowOrNeverSignal, NowOrNeverCommand>();
}

}  // namespace korvadia
