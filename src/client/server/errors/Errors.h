#pragma once

#include "core/Callable.h"
#include "core/Json.h"
#include "messages/AError.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// The server was not reached, or its answer could not be read. The player may send the request again.
class APIError : public AError {
public:
    explicit APIError(ApiRequest request);
    std::string toString() const override { return "APIError"; }
    const ApiRequest& get_request() const { return _request; }

private:
    ApiRequest _request;
};

// It isn't known yet whether an order was carried out, as the news or answers that would show it were lost, too.
// "Retry" asks for them again.
class NewsLostError : public AError {
public:
    NewsLostError();
};

// The server refused a request. The server's message was already shown as a toast.
class APIResultError : public AError {
public:
    explicit APIResultError(std::string message = {});
    std::string toString() const override;
    void set_navigateBack(bool navigateBack) override;
};

class ReloginUserError : public AError {
public:
    explicit ReloginUserError(const std::string& reason = {});  // in the server's words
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

// What the player has to confirm before the server carries out a request, in the server's words.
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
    const ApiRequest& get_apiRequest() const { return _apiRequest; }  // already contains the confirmation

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

// Tells the player of an error that no code has caught, despite the name.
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
