/*
 * Unpacks a server's JSON answer into plain members; the result and the notifications aren't
 * copied out but read from the kept JSON when asked for.
 */
#include "server/api/ApiResponse.h"

namespace korvadia {

void ApiResponse::parseData(JsonValue rawData) {
    // Must come first, since each read below goes through `_data`.
    _data = std::move(rawData);
    status = _data["status"].text();
    hasSuccess = static_cast<bool>(_data["success"]);
    message = _data["message"].text();
    errorMessage = _data["error_message"].text();
    isHttpsCommunication = _data["https"].flag();
    serverTimeStampInMs = _data["t"].integer();
    nextFetchInSecs = _data["next_fetch_in"].integer();
    serverVersion = _data["version"].text();
    updateMode = _data["update"].text();
    appStoreUrl = _data["appstore_url"].text();
    playStoreUrl = _data["playstore_url"].text();
}

}  // namespace korvadia
