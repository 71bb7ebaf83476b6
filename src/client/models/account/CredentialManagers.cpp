#include "models/account/CredentialManagers.h"

#include "core/Amf3.h"
#include "core/JsonValue.h"
#include "device/Files.h"
#include "foundation/device/EncryptedLocalStoreService.h"

namespace korvadia {

void CredentialManager::storeCredentials(const Credentials& credentials) {
    if (credentials.isValid()) write(credentials);
}

bool CredentialManager::write(const Credentials& credentials) {
    return EncryptedLocalStoreService::setProperty(_key, credentials.toJson().view().write());
}

Ref<Credentials> CredentialManager::loadStoredCredentials() {
    const auto stored = EncryptedLocalStoreService::getProperty(_key);
    if (!stored) return nullptr;
    try {
        return Credentials::parse(JsonValue::parse(*stored));
    } catch (const JsonError&) {
        return nullptr;
    }
}

bool CredentialManager::get_hasValidStoredCredentials() {
    const auto credentials = loadStoredCredentials();
    return credentials && credentials->isValid();
}

void CredentialManager::clearStoredCredentials() { EncryptedLocalStoreService::removeItem(_key); }

Ref<Credentials> DirectPlayCredentialManager::loadStoredCredentials() {
    if (EncryptedLocalStoreService::getProperty(MIGRATION_KEY_DIRECT) != MIGRATION_KEY_VALUE) migrate();
    return CredentialManager::loadStoredCredentials();
}

// The old file holds the hash in the clear, so it goes as soon as its content is safe. Whatever fails on the way is
// tried again the next time: the mark comes last. A guest who is stored already is the later one.
void DirectPlayCredentialManager::migrate() {
    const File old{File::Storage, std::string(DIRECTPLAY_CREDENTIALS_DATA_PATH)};
    try {
        if (Files::current().exists(old)) {
            if (!CredentialManager::loadStoredCredentials())
                write(*Credentials::parse(readAmf3(Files::current().read(old))));
            if (!CredentialManager::loadStoredCredentials()) return;
            Files::current().remove(old);
        }
    } catch (const std::runtime_error&) {
        return;
    }
    EncryptedLocalStoreService::setProperty(MIGRATION_KEY_DIRECT, MIGRATION_KEY_VALUE);
}

}  // namespace korvadia
