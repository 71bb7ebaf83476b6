/*
 * Reads the last stand, and the domination status if it is due, when the domination window's
 * signal asks for it. Each call raises a counter and each success lowers it, and the caller hears
 * true when it reaches 0. The first failure reports false instead.
 */
#include "core/Command.h"
#include "foundation/Wiring.h"
#include "models/domination/AllianceDominationStatusCollection.h"
#include "models/domination/DominationOpenSignal.h"
#include "models/domination/DominationStatusModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

class ReadDominationModelsCommand : public Command {
public:
    void execute(const Callable<bool>& onEnd) {
        stay();
        _onEnd = onEnd;
        read(*_lastStand, "ApiAllianceStatusDominations", &AllianceDominationStatusCollection::onRead);
        // If the status isn't due, the last stand alone decides the result.
        if (_status->isReadDue()) read(*_status, "ApiDominationStatus", &DominationStatusModel::initialize);
    }

private:
    template <class Model>
    void read(Model& model, std::string_view apiClass, void (Model::*take)(Json)) {
        ++_awaited;
        _api->doApiCall(ApiRequest(apiClass, "read")
                            .inBackgroundUnlessAwaited()
                            .onSuccess(this,
                                       [=, this, &model](Json answer) {
                                           (model.*take)(answer);
                                           // With two calls out, the first success leaves 1 and
                                           // the second 0. A failure doesn't lower the count, so a
                                           // success of the other call stops at 1 and can't report
                                           // true afterwards.
                                           if (--_awaited == 0) end(true);
                                       })
                            .onFailure(this, [=, this, &model](AError& error) {
                                model.onApiRequestFail(error);
                                end(false);
                            }));
    }

    void end(bool hasAllCome) {
        leave();
        // The callable is taken out before it is called, so if both calls fail, the second failure
        // finds an empty one.
        std::exchange(_onEnd, {})(hasAllCome);
    }

    int _awaited = 0;
    Callable<bool> _onEnd;
    Inject<AllianceDominationStatusCollection> _lastStand;
    Inject<APIService> _api;
    Inject<DominationStatusModel> _status;
};

void wireReadDominationModels(Wiring& wiring) { wiring.command<DominationOpenSignal, ReadDominationModelsCommand>(); }

}  // namespace korvadia
