/*
 * Holds the state of one temple and replaces it as a whole with each accepted answer. read()
 * switches to a temple, while refresh() reloads the current one in the background and drops
 * answers that have become outdated. Sending troops home first applies the units from the answer
 * and then refreshes, and the cancelling of a listed movement refreshes too. Times in the records
 * are in seconds, while the heartbeat's server time is in milliseconds and is divided by 1000
 * before a comparison.
 */
#include "models/olympus/OlympusTempleInfoModel.h"

#include <algorithm>

#include "models/activities/ActivitiesSignalMap.h"
#include "models/alliance/AllianceModel.h"
#include "models/units/UnitsHelper.h"
#include "server/api/APIService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

ApiRequest templeRequest(std::string_view method, int templeId) {
    return ApiRequest("ApiTempleInfo", method).with("target_id", templeId);
}

}  // namespace

void OlympusTempleInfoModel::injected(ActivitiesSignalMap& activities) {
    activities.add(ActivitiesSignalMap::ON_COMMAND_CANCEL_SUCCESS, this, [this](const Ref<IngameCommandData>& command) {
        // Commands that aren't listed at this temple cause no request.
        if (std::ranges::any_of(movements, [&](auto& movement) { return movement->isSameAs(*command); })) refresh();
    });
}

void OlympusTempleInfoModel::reset() {
    ReadingModel::reset();
    // Parsing empty data clears everything the same way as an answer fills it: the id becomes 0,
    // and defendingUnits keeps its first collection, without guests.
    parseData({});
}

// Reading

void OlympusTempleInfoModel::read(int id, Callable<bool> onEnd) {
    auto request = templeRequest("read", id).onFailure(this, [this, onEnd](AError& error) {
        onApiRequestFail(error);
        onEnd(false);
    });
    ask(request, {this, [this, onEnd](Json temple) {
                      // The data are stored and announced before `onEnd` hears of the success, so
                      // it can already use them.
                      parseData(temple);
                      readSuccessSignal.dispatch();
                      onEnd(true);
                  }});
}

void OlympusTempleInfoModel::refresh(Callable<> onEnd) {
    // Remembers the temple and the request's number. If refreshes 4 and 5 are under way, the
    // answer to 4 is ignored because _latestRefresh is 5; an answer for a temple that has been
    // left is ignored too.
    const auto onAnswer = [this, id = templeId, number = ++_latestRefresh, onEnd](Json temple) {
        if (id == templeId && number == _latestRefresh) {
            parseData(temple);
            readSuccessSignal.dispatch();
        }
        // Called even for an ignored answer, and also on failure, so a caller that waits for the
        // end isn't left waiting.
        onEnd();
    };
    apiService->doApiCall(
        templeRequest("read", templeId).inBackground().onSuccess(this, onAnswer).onFailure(this, [onEnd] { onEnd(); }));
}

void OlympusTempleInfoModel::parseData(Json temple) {
    templeId = temple["id"].integer();
    state = temple["state"].text();
    movements = IngameCommandData::parseList(temple["movements"], _heartbeat->get_currentServertime());
    std::ranges::stable_sort(movements, IngameCommandData::sortByFinishTimes);
    const Json siege = temple["takeover"];
    takeover_end = siege["end"].integer();
    takeover_alliance_id = siege["alliance_id"].integer();
    takeover_alliance_name = siege["alliance_name"].text();
    parseRevolts(temple["revolts"]);
    parseUnits(temple["units"]);
}

void OlympusTempleInfoModel::parseRevolts(Json records) {
    revolts.clear();
    for (const Json record : records.items()) {
        TempleRevoltVO revolt;
        revolt.starts_at = record["starts_at"].integer();
        revolt.finishes_at = record["finishes_at"].integer();
        revolt.alliance_id = record["alliance_id"].integer();
        revolt.alliance_name = record["alliance_name"].text();
        // Decided once, at parsing. At second 1000 a revolt that starts at 1001 is arising, and
        // one that starts at 1000 is running.
        revolt.isArising = revolt.starts_at > toInt(_heartbeat->get_currentServertime() / 1000);
        // Without the first check, a player without an alliance could match a revolt by an equal
        // id.
        revolt.is_own_alliance = _alliance->get_isInAlliance() && revolt.alliance_id == _alliance->get_allianceId();
        revolts.push_back(revolt);
    }
    // Moves the arising revolts to the front and keeps the server's order within both groups.
    std::ranges::stable_partition(revolts, &TempleRevoltVO::isArising);
}

void OlympusTempleInfoModel::parseUnits(Json units) {
    const auto all = make<SupportUnitsCollection>(SupportUnitsCollection::ALL, true);
    all->parseUnits(units["all_units"], true);
    // Starts a new list, so the total of all units is at index 0 and the supports follow from
    // index 1.
    defendingUnits = {all};
    for (const Json guest : units["support_array"].items()) {
        const auto support = make<SupportUnitsCollection>(SupportUnitsCollection::SUPPORT, true);
        support->homeTownName = guest["home_town_name"].text();
        support->collectionId = guest["id"].integer();
        support->parseUnits(guest["units"]);
        defendingUnits.push_back(support);
    }
}

bool OlympusTempleInfoModel::hasSomethingEnded() const {
    const int now = toInt(_heartbeat->get_currentServertime() / 1000);
    // The comparisons are strict: what ends at second 1000 counts from 1001 on. For an arising
    // revolt the start counts, since its flag stays as it was parsed.
    return (isUnderSiege() && takeover_end < now) ||
           std::ranges::any_of(movements, [now](auto& movement) { return movement->finishAt < now; }) ||
           std::ranges::any_of(revolts, [now](auto& revolt) { return revolt.getTime() < now; });
}

// Sending home

void OlympusTempleInfoModel::sendBack(const SupportUnitsCollection& support) {
    sendHome(templeRequest("sendBack", templeId).with("support_id", support.collectionId));
}

// The collection's id goes as "units_id" here, but as "support_id" when the whole support is sent
// back.
void OlympusTempleInfoModel::sendBackPart(const SupportUnitsCollection& support) {
    sendHome(templeRequest("sendBackPart", templeId)
                 .with("units_id", support.collectionId)
                 .with("params", UnitsHelper::convertUnitVectorToParamsObject(support.units)));
}

void OlympusTempleInfoModel::sendHome(ApiRequest request) {
    // The temple's id is captured because another temple may be open when the answer comes. The
    // sending is still announced then, but the units of the new temple stay untouched.
    give(request.onSuccess(this, [this, id = templeId](Json answer) {
        sentBackSignal.dispatch();
        if (id != templeId) return;
        parseUnits(answer["units"]);
        readSuccessSignal.dispatch();
        refresh();  // to show the troops on their way home
    }));
}

}  // namespace korvadia
