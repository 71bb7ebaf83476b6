#pragma once

#include <string>

#include "core/JsonValue.h"

namespace korvadia {

// A server's answer: the parts that the client reads.
class ApiResponse {
public:
    static constexpr std::string_view OK_STATUS = "ok";
    static constexpr std::string_view FATAL_STATUS = "fatal";  // a refusal for which no toast is shown
    static constexpr std::string_view INVALID_SESSION_STATUS = "invalid_session";
    static constexpr std::string_view INVALID_TOWN_STATUS = "invalid_town";
    static constexpr std::string_view VERIFICATION_REQUIRED = "verification_required";
    static constexpr std::string_view OUTDATED_APP_VERSION_STATUS = "outdated_app_version";
    static constexpr int TEMPORARY_REDIRECT_STATUS_CODE = 307;

    void parseData(JsonValue rawData);

    Json get_result() const { return _data["result"]; }
    Json get_notifications() const { return _data["notifications"]; }

    // Whether the server may have carried out the call. With a status from 300 to 499 it has turned the call away.
    bool mayBeCarriedOut() const { return mayHaveArrived && (httpStatus < 300 || httpStatus >= 500); }

    bool mayHaveArrived = true;  // false: the call has certainly not reached the server
    int httpStatus = 0;
    std::string fault;  // why no JSON has come; empty if some has, whatever it says
    std::string status;
    bool hasSuccess = false;
    std::string message;  // what to tell the player after a success
    std::string errorMessage;
    bool isHttpsCommunication = false;
    int serverTimeStampInMs = 0;  // in seconds, despite the name; 0: the server hasn't told it
    int nextFetchInSecs = 0;
    std::string serverVersion;
    std::string updateMode;
    std::string appStoreUrl;
    std::string playStoreUrl;

private:
    JsonValue _data;
};

}  // namespace korvadia
