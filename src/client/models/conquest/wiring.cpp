#include "foundation/Wiring.h"
#include "core/Command.h"
#include "models/conquest/ConquestSignals.h"
#include "models/map/TakeoversModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

class TakeOverUpdatedCommand : public Command {
public:
    void execute() {
        using Told = ConquestNotificationSignals;
        _notifications->dispatch(_takeovers->hasOngoingConquest() ? Told::SHOW : Told::HIDE);
    }

private:
    Inject<ConquestNotificationSignals> _notifications;
    Inject<TakeoversModel> _takeovers;
};

void wireConquest(Wiring& wiring) {
    wiring.signal<ConquestNotificationSignals>();
    wiring.signal<TakeOverUpdateSingal>();
    wiring.model<TakeoversModel>();
    wiring.command<TakeOverUpdateSingal, TakeOverUpdatedCommand>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("Takeover", classOf<TakeoversModel>); });
}

}  // namespace korvadia
