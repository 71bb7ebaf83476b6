#pragma once

#include <string>

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Json.h"
#include "server/Credentials.h"

namespace korvadia {

class AError;
class APIService;
class ApiCallRespondedSignal;
class ApiRequest;
class AutoLoginCredentialManager;
class DirectPlayCredentialManager;
class ErrorSignal;
class PlayerModel;
class QuestModel;
class ReloadVisibleChunksSignal;

struct GuestEmailPassword {
    std::string email;
    std::string password;
};

// A guest chooses a name, or makes his account a lasting one. The error signals carry the server's objection.
class SetGuestPlayerNameSignal : public Signal<const std::string&> {};
class SetGuestPlayerNameErrorSignal : public Signal<const std::string&> {};
class SetGuestEmailPasswordSignal : public Signal<const GuestEmailPassword&> {};
class SetGuestEmailPasswordErrorSignal : public Signal<const std::string&> {};

// Changes the account on the server, and then the credentials on the device: the old ones no longer open the account.
// So if the answer is lost, the command looks whether the quest that asked for the change is fulfilled.
class GuestAccountCommand : public Command {
protected:
    void send(std::string_view quest, ApiRequest request);
    void keep(Json result);
    bool store(const Credentials& credentials);
    void onAnswer(Json result);
    virtual void onFailed(AError& error);
    virtual void onMadeUnheard() = 0;
    virtual void onRefused(const std::string& error) = 0;
    virtual void onChanged(Json result) = 0;

    Inject<ApiCallRespondedSignal> _answered;
    Inject<APIService> _apiService;
    Inject<PlayerModel> _player;
    Inject<QuestModel> _quests;

private:
    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<ErrorSignal> _errorSignal;
};

class SetGuestPlayerNameCommand : public GuestAccountCommand {
public:
    void execute(const std::string& name);

private:
    void onRefused(const std::string& error) override;
    void onChanged(Json result) override;
    void onMadeUnheard() override;

    std::string _name;
    Inject<ReloadVisibleChunksSignal> _reloadMap;
    Inject<SetGuestPlayerNameErrorSignal> _error;
};

class SetGuestEmailPasswordCommand : public GuestAccountCommand {
public:
    void execute(const GuestEmailPassword& form);

private:
    ApiRequest request() const;
    void lookWhetherMade();
    void askForHash();
    void onFailed(AError& error) override;
    void onRefused(const std::string& error) override;
    void onChanged(Json result) override;
    void onMadeUnheard() override;

    GuestEmailPassword _form;
    std::string _oldHash;
    bool _isInDoubt = false;    // an answer was lost
    bool _isCorrected = false;  // the guest has given another form since, which wasn't refused
    Inject<SetGuestEmailPasswordErrorSignal> _error;
    Inject<SetGuestEmailPasswordSignal> _given;
};

}  // namespace korvadia
