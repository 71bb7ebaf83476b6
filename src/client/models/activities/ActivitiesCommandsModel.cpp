/*
 * Sends the requests about a single command and turns the answers into events on
 * ActivitiesSignalMap. The command travels with each request to its answer handler, so the model
 * keeps no current command and several requests can be open without mixing up their commands.
 * Details and siege data each take two requests in a row, and the event goes out after the second;
 * casting and cancelling take one.
 */
#include "models/activities/ActivitiesCommandsModel.h"

#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CommandFactory.h"
#include "models/gods/GodsModel.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// For requests that fetch data: the handler and its command go to `ask` as one bundle, whereas
// `order` attaches them to the request and passes that to `give`.
void ActivitiesCommandsModel::read(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command) {
    ask(std::move(request), {this, onAnswer, std::move(command)});
}

void ActivitiesCommandsModel::order(ApiRequest request, OnAnswer onAnswer, Ref<IngameCommandData> command) {
    give(request.onSuccess(this, onAnswer, std::move(command)));
}

void ActivitiesCommandsModel::tell(EventId<Ref<IngameCommandData>> news, Ref<IngameCommandData> command) {
    _signals->dispatch(news, command);
}

// Details

void ActivitiesCommandsModel::getCommandDetails(Ref<IngameCommandData> command) {
    read(ApiRequest("ApiCommands", "getCommandAsArray").withVersion(3).with("command_id", command->id),
         &ActivitiesCommandsModel::onCommandDetailsLoaded, command);
}

void ActivitiesCommandsModel::onCommandDetailsLoaded(Json result, Ref<IngameCommandData> listed) {
    // An empty answer ends the chain here: listeners get the listed command unchanged, and the
    // request for the gods' data is not sent.
    if (!result.flag()) return tell(ActivitiesSignalMap::ON_NO_COMMAND_DETAILS_AVAILABLE, listed);
    // The answers are written into a copy, so the command in the list stays as it was. The copy's
    // id is used for the next request, and the copy is what the listeners receive.
    const auto command = listed->clone();
    command->parseUnits(result["units"]);
    command->parseReports(result["reports"]);
    command->set_isCancelable(result["cancelable"].flag());
    command->isOwnCommand = result["own_command"].flag();

    const Json details = result["command"];
    command->originTownName = details["origin_town_name"].text();
    command->originTownID = details["origin_town_id"].integer();
    command->senderName = details["sender_name"].text();
    command->senderID = details["sender_id"].integer();
    command->destinationTownName = details["destination_town_name"].text();
    command->destinationTownID = details["destination_town_id"].integer();
    command->receiverName = details["receiver_name"].text();
    command->receiverID = details["receiver_id"].integer();
    command->powerID = details["power_id"].text();
    command->parseBooty(details);
    read(ApiRequest("ApiCommands", "god").with("command_id", command->id),
         &ActivitiesCommandsModel::onCommandGodDataLoaded, command);
}

void ActivitiesCommandsModel::onCommandGodDataLoaded(Json result, Ref<IngameCommandData> command) {
    command->parsePowers(result["powers_of_gods"]);
    // The favor comes from GodsModel at this moment and not from the answer.
    command->favors = _gods->getFavorForAllGods();
    tell(ActivitiesSignalMap::ON_COMMAND_DETAILS_AVAILABLE, command);
}

// A siege

void ActivitiesCommandsModel::getCommanConquestInformation(Ref<IngameCommandData> command) {
    read(ApiRequest("ApiCommands", "getConquestInfo").withVersion(2).with("command_id", command->id),
         &ActivitiesCommandsModel::onCommandConquestInfosLoaded, command);
}

void ActivitiesCommandsModel::onCommandConquestInfosLoaded(Json result, Ref<IngameCommandData> command) {
    // Here the caller's own command is changed, without a copy. Its units and publicId are already
    // new while the movements are still on their way, and the event follows only after those.
    command->parseUnits(result["command"]["units"]);
    command->publicId = result["public_id"].text();
    read(ApiRequest("ApiCommands", "getConquestMovements").with("besieged_town_id", command->destinationTownID),
         &ActivitiesCommandsModel::onCommandConquestMovementsLoaded, command);
}

void ActivitiesCommandsModel::onCommandConquestMovementsLoaded(Json result, Ref<IngameCommandData> command) {
    command->takeoverCommands = CommandFactory::parseTakeoverFormatMovements(result["format_movements"]);
    tell(ActivitiesSignalMap::ON_COMMAND_CONQUEST_INFOS_AVAILABLE, command);
}

// Orders

void ActivitiesCommandsModel::castSpellOnCommand(Ref<IngameCommandData> command, const Power& power) {
    order(ApiRequest("ApiCommands", "cast")
              .with("id", command->id)
              .with("power_id", power.powerType)
              .provenBy(_gods->howOftenCast(power.powerType)),
          &ActivitiesCommandsModel::onCastSpellSuccess, command);
}

void ActivitiesCommandsModel::onCastSpellSuccess(Json, Ref<IngameCommandData> command) {
    tell(ActivitiesSignalMap::ON_CAST_SPELL_SUCCESS, command);
}

void ActivitiesCommandsModel::cancelCommand(Ref<IngameCommandData> command) {
    constexpr std::string_view prefix = "espionage_";
    const bool isSpy = command->commandType == IngameCommandData::ATTACK_SPY;
    std::string id = command->id;
    // Cuts the prefix out of a copy of the id wherever it occurs, and only for spies:
    // "espionage_41" becomes "41", while the id of another command is sent as it is. Each pass
    // removes ten characters, so the loop ends. `command->id` keeps its prefix for the listeners.
    for (std::size_t at; isSpy && (at = id.find(prefix)) != id.npos;) id.erase(at, prefix.size());
    order(ApiRequest("ApiCommands", isSpy ? "cancelEspionage" : "cancelCommand").with("id", id),
          &ActivitiesCommandsModel::onCommandCanceled, command);
}

void ActivitiesCommandsModel::onCommandCanceled(Json, Ref<IngameCommandData> command) {
    tell(ActivitiesSignalMap::ON_COMMAND_CANCEL_SUCCESS, command);
}

}  // namespace korvadia
