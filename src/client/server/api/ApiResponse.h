#pragma once

#include <string>

#include "core/JsonValue.h"

namespace korvadia {

// What a server answered, as far as the client reads it.
class ApiResponse {
public:
    static constexpr std::string_view OK_STATUS = "ok";
    static constexpr std::string_view FATAL_STATUS = "fatal";  // a refusal without a toast
    static constexpr std::string_view INVALID_SESSION_STATUS = "invalid_session";
    static constexpr std::string_view INVALID_TOWN_STATUS = "invalid_town";
    static constexpr std::string_view VERIFICATION_REQUIRED = "verification_required";
    static constexpr std::string_view OUTDATED_APP_VERSION_STATUS = "outdated_app_version";
    static constexpr int TEMPORARY_REDIRECT_STATUS_CODE = 307;

    void parseData(JsonValue rawData);

    Json get_result() const { return _data["result"]; }
    Json get_notifications() const { return _data["notifications"]; }

    // A server that turns a call away has not carried it out.
    bool mayBeCarriedOut() const { return mayHaveArrived && (httpStatus < 300 || httpStatus >= 500); }

    bool mayHaveArrived = true;  // the call
    int httpStatus = 0;
    std::string status;
    bool hasSuccess = false;
    std::string message;  // of a success
    std::string errorMessage;
    bool isHttpsCommunication = false;
    int serverTimeStampInMs = 0;  // whole seconds, whatever the name says; 0: not told
    int nextFetchInSecs = 0;
    std::string serverVersion;
    std::string updateMode;
    std::string appStoreUrl;
    std::string playStoreUrl;

private:
    JsonValue _data;
};

}  // namespace korvadia
