/*
 * Registers the contest's signals, models and skin factory, and ties the open signal to a command
 * that reads three of the models again. The command listens to all three, starts their reads and
 * strikes each one off a set as it succeeds. It reports true when the set is empty, or false at
 * the first failure.
 */
#include <set>

#include "core/Command.h"
#include "foundation/Wiring.h"
#include "models/contest/KorvathlonAthleteModel.h"
#include "models/contest/KorvathlonModel.h"
#include "models/contest/KorvathlonOpenSignal.h"
#include "models/contest/KorvathlonSkinData.h"
#include "models/contest/KorvathlonTrainingOrders.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

class ReadAllKorvathlonModelsCommand : public Command {
public:
    void execute(Callable<bool> onEnd) {
        stay();
        _onEnd = std::move(onEnd);
        const std::initializer_list<IForceReadable*> models{&*_contest, &*_athlete, &*_rankings};
        // The set is full before the first read starts. If it were filled one by one, a model that
        // answers at once could empty it and end the command too early.
        _unread = models;
        for (auto* const model : models) {
            // Listeners are added before the read, so that even an immediate answer is heard.
            model->get_readSuccessSignal().add(this, &ReadAllKorvathlonModelsCommand::onModelReadSuccess);
            model->get_readFailSignal().add(this, [this] { end(false); });
            model->read();
        }
    }

private:
    void onModelReadSuccess(IForceReadable& model) {
        // Models are struck off by address, so a second success of the same model changes nothing.
        _unread.erase(&model);
        if (_unread.empty()) end(true);
    }
    void end(bool isAllRead) {
        // Without this, a model that finishes after another has failed could still report to the
        // caller a second time.
        stopListening();
        leave();
        _onEnd(isAllRead);
    }

    Callable<bool> _onEnd;
    std::set<IForceReadable*> _unread;
    Inject<KorvathlonAthleteModel> _athlete;
    Inject<KorvathlonModel> _contest;
    Inject<KorvathlonRankingsModel> _rankings;
};

void wireContest(Wiring& wiring) {
    wiring.signal<KorvathlonOpenSignal>();
    wiring.signal<KorvathlonParticipationSuccessSignal>();
    wiring.model<KorvathlonAthleteModel>();
    wiring.model<KorvathlonDisciplineModel>();
    wiring.model<KorvathlonModel>();
    wiring.model<KorvathlonRankingsModel>();
    wiring.model<KorvathlonTrainingOrders>();
    wiring.factory<KorvathlonSkinDataFactory>();
    wiring.command<KorvathlonOpenSignal, ReadAllKorvathlonModelsCommand>();

    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // "Korvathlon" and "KorvathlonRanking" are also the names that these models hand to their
        // base class, so change them in both places.
        models.add("Korvathlon", classOf<KorvathlonModel>);
        models.add("KorvathlonAthlete", classOf<KorvathlonAthleteModel>);
        models.add("KorvathlonRanking", classOf<KorvathlonRankingsModel>);
        models.add("TrainingOrder", classOf<KorvathlonTrainingOrders>);
    });
}

}  // namespace korvadia
