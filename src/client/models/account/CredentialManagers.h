#pragma once

#include <string_view>

#include "messages/AError.h"
#include "server/Credentials.h"

namespace korvadia {

// Keeps one player's credentials in the device's encrypted store. Each read gives a record of its own.
class CredentialManager {
public:
    virtual ~CredentialManager() = default;

    // Only complete ones. False: what was there is still there.
    bool storeCredentials(const Credentials& credentials);
    virtual Ref<Credentials> loadStoredCredentials();  // none: there are none
    Ref<Credentials> get_storedCredentials() { return loadStoredCredentials(); }
    bool get_hasValidStoredCredentials();
    void clearStoredCredentials();

protected:
    explicit CredentialManager(std::string_view key) : _key(key) {}
    bool write(const Credentials& credentials);

private:
    const std::string_view _key;
};

// Who was in a world last: logs in by itself at the next start.
class AutoLoginCredentialManager : public CredentialManager {
public:
    static constexpr std::string_view AUTO_LOGIN_CREDENTIALS_KEY = "autologin";
    AutoLoginCredentialManager() : CredentialManager(AUTO_LOGIN_CREDENTIALS_KEY) {}
};

// The guest who plays on this device: the only way back into his account.
class DirectPlayCredentialManager : public CredentialManager {
public:
    static constexpr std::string_view DIRECTPLAY_CREDENTIALS_KEY = "directplay_credentials_key";
    static constexpr std::string_view DIRECTPLAY_CREDENTIALS_DATA_PATH = "data/login/directplay_cred_data.amf";
    static constexpr std::string_view MIGRATION_KEY_DIRECT = "_migration_key_direct";
    static constexpr std::string_view MIGRATION_KEY_VALUE = "MIGRATION_KEY_VALUE";
    DirectPlayCredentialManager() : CredentialManager(DIRECTPLAY_CREDENTIALS_KEY) {}

    Ref<Credentials> loadStoredCredentials() override;

    // A guest whom the server has refused stays stored, but is offered no more until the game starts anew.
    bool get_hasPlayableGuest();
    void onRefused(const Credentials& credentials);

private:
    void migrate();  // from the file in which earlier versions kept them

    Ref<Credentials> _refused;
};

struct GuestNotStoredError : AError {
    GuestNotStoredError();
};

}  // namespace korvadia
