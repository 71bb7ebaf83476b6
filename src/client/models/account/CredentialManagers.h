#pragma once

#include <string_view>

#include "messages/AError.h"
#include "server/Credentials.h"

namespace korvadia {

// Keeps one player's credentials in the device's encrypted store. Each read returns a new record.
class CredentialManager {
public:
    virtual ~CredentialManager() = default;

    // Stores only complete credentials. False: the old ones are still stored.
    bool storeCredentials(const Credentials& credentials);
    virtual Ref<Credentials> loadStoredCredentials();  // null if none are stored
    Ref<Credentials> get_storedCredentials() { return loadStoredCredentials(); }
    bool get_hasValidStoredCredentials();
    void clearStoredCredentials();

protected:
    explicit CredentialManager(std::string_view key) : _key(key) {}
    bool write(const Credentials& credentials);

private:
    const std::string_view _key;
};

// The player who was last in a world on this device. The next start logs him in by itself.
class AutoLoginCredentialManager : public CredentialManager {
public:
    static constexpr std::string_view AUTO_LOGIN_CREDENTIALS_KEY = "autologin";
    AutoLoginCredentialManager() : CredentialManager(AUTO_LOGIN_CREDENTIALS_KEY) {}
};

// The guest who plays on this device. These credentials are the only way back into his account.
class DirectPlayCredentialManager : public CredentialManager {
public:
    static constexpr std::string_view DIRECTPLAY_CREDENTIALS_KEY = "directplay_credentials_key";
    static constexpr std::string_view DIRECTPLAY_CREDENTIALS_DATA_PATH = "data/login/directplay_cred_data.amf";
    static constexpr std::string_view MIGRATION_KEY_DIRECT = "_migration_key_direct";
    static constexpr std::string_view MIGRATION_KEY_VALUE = "MIGRATION_KEY_VALUE";
    DirectPlayCredentialManager() : CredentialManager(DIRECTPLAY_CREDENTIALS_KEY) {}

    Ref<Credentials> loadStoredCredentials() override;

    // False for a guest whom the server has refused. He stays stored, but isn't offered again until the next start.
    bool get_hasPlayableGuest();
    void onRefused(const Credentials& credentials);
    Ref<Credentials> guestFor(const Credentials& credentials);  // null if they are another player's
    void onLogin(const Credentials& credentials);               // the guest may have a new name and password
    void onEntered(Credentials& credentials);                   // the guest's next login leads into this world, too

private:
    void migrate();  // takes the guest from the file in which earlier versions kept him

    Ref<Credentials> _refused;
};

struct GuestNotStoredError : AError {
    GuestNotStoredError();
};

}  // namespace korvadia
