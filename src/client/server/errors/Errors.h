#pragma once

#include "core/Callable.h"
#include "core/Json.h"
#include "messages/AError.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// The server was not reached, or its answer was none. The player may send the request again.
class APIError : public AError {
public:
    explicit APIError(ApiRequest request);
    std::string toString() const override { return "APIError"; }
    const ApiRequest& get_request() const { return _request; }

private:
    ApiRequest _request;
};

// Nobody knows yet what has become of an order: the news, or what else would tell, have not come. "Retry" asks again.
class NewsLostError : public AError {
public:
    NewsLostError();
};

// The server refused. Its message has been shown already, as a toast.
class APIResultError : public AError {
public:
    explicit APIResultError(std::string message = {});
    std::string toString() const override;
    void set_navigateBack(bool navigateBack) override;
};

class ReloginUserError : public AError {
public:
    ReloginUserError();
};

class SwitchTownError : public AError {
public:
    explicit SwitchTownError(int townId);
    int get_townID() const { return _townId; }

private:
    int _townId;
};

class VersionOutdatedError : public AError {
public:
    VersionOutdatedError();
};

class ServerMaintenanceError : public AError {
public:
    ServerMaintenanceError();
};

// What the server wants to be confirmed before it carries out a request, in its own words.
struct VerificationErrorData {
    explicit VerificationErrorData(Json raw);

    std::string verificationCode;
    std::string verificationMessage;
    std::string verificationTitle;
    std::string verificationOk;
    std::string verificationCancel;
};

class VerificationError : public AError {
public:
    VerificationError(ApiRequest refused, const VerificationErrorData& data);
    const ApiRequest& get_apiRequest() const { return _apiRequest; }  // carries the confirmation already

private:
    ApiRequest _apiRequest;
};

class NetworkError : public AError {
public:
    explicit NetworkError(Callable<> retry);
    void callCallback() override { _retry(); }

private:
    Callable<> _retry;
};

class LoadRemoteMapDataError : public AError {
public:
    explicit LoadRemoteMapDataError(Callable<> retry);
    void callCallback() override { _retry(); }

private:
    Callable<> _retry;
};

// Nobody caught an error.
class CaughtErrorWhileLoggedIn : public AError {
public:
    explicit CaughtErrorWhileLoggedIn(std::string event);
    std::string toString() const override;

private:
    std::string _event;
};

class CaughtErrorWhileLoggedOut : public AError {
public:
    explicit CaughtErrorWhileLoggedOut(std::string event);
    std::string toString() const override;

private:
    std::string _event;
};

}  // namespace korvadia
