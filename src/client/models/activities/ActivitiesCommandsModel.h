#pragma once

#include "core/Event.h"
#include "models/commands/IngameCommandData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class ActivitiesSignalMap;
class GodsModel;

// The requests about one command. Each success is told on the ActivitiesSignalMap.
class ActivitiesCommandsModel : public ReadingModel {
public:
    void getCommandDetails(Ref<IngameCommandData> command);             // they come in a copy
    void getCommanConquestInformation(Ref<IngameCommandData> command);  // it is filled in
    void castSpellOnCommand(Ref<IngameCommandData> command, const Power& power);
    void cancelCommand(Ref<IngameCommandData> command);

private:
    using OnAnswer = void (ActivitiesCommandsModel::*)(Json, Ref<IngameCommandData>);
    void read(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command);
    void order(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command);
    void tell(EventId<Ref<IngameCommandData>> news, Ref<IngameCommandData> command);

    void onCommandDetailsLoaded(Json result, Ref<IngameCommandData> listed);
    void onCommandGodDataLoaded(Json result, Ref<IngameCommandData> command);
    void onCommandConquestInfosLoaded(Json result, Ref<IngameCommandData> command);
    void onCommandConquestMovementsLoaded(Json result, Ref<IngameCommandData> command);
    void onCastSpellSuccess(Json, Ref<IngameCommandData> command);
    void onCommandCanceled(Json, Ref<IngameCommandData> command);

    Inject<ActivitiesSignalMap> _signals;
    Inject<GodsModel> _gods;
};

}  // namespace korvadia
