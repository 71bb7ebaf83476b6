/*
 * Declares the model that asks for the details of a command or its siege, casts a power on it, or
 * cancels it. The public methods return nothing: they start a request, and the result reaches the
 * caller as an event that carries the command.
 */
#pragma once

#include "core/Event.h"
#include "models/commands/IngameCommandData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class ActivitiesSignalMap;
class GodsModel;

// The requests about one command. ActivitiesSignalMap tells of each success.
class ActivitiesCommandsModel : public ReadingModel {
public:
    void getCommandDetails(Ref<IngameCommandData> command);             // the details come in a copy of `command`
    void getCommanConquestInformation(Ref<IngameCommandData> command);  // writes into `command` itself
    void castSpellOnCommand(Ref<IngameCommandData> command, const Power& power);
    void cancelCommand(Ref<IngameCommandData> command);

private:
    using OnAnswer = void (ActivitiesCommandsModel::*)(Json, Ref<IngameCommandData>);
    // Both helpers take a handler with the OnAnswer signature, so every answer handler must accept
    // the answer and the command, even if it ignores the answer.
    void read(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command);
    void order(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command);
    void tell(EventId<Ref<IngameCommandData>> news, Ref<IngameCommandData> command);

    // `listed` is the caller's command; the handler passes its filled copy on to
    // onCommandGodDataLoaded.
    void onCommandDetailsLoaded(Json result, Ref<IngameCommandData> listed);
    void onCommandGodDataLoaded(Json result, Ref<IngameCommandData> command);
    void onCommandConquestInfosLoaded(Json result, Ref<IngameCommandData> command);
    void onCommandConquestMovementsLoaded(Json result, Ref<IngameCommandData> command);
    void onCastSpellSuccess(Json, Ref<IngameCommandData> command);
    void onCommandCanceled(Json, Ref<IngameCommandData> command);

    Inject<ActivitiesSignalMap> _signals;
    // Supplies the favor for the details and the cast count for castSpellOnCommand.
    Inject<GodsModel> _gods;
};

}  // namespace korvadia
