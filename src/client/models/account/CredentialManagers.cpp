/*
 * Reads and writes a player's credentials in the device's encrypted store and keeps a stored guest
 * in step with his logins. The base class writes them as JSON under the key it was given. The
 * guest's manager reads through an override that first migrates an older file if the mark is
 * missing; guestFor then decides whether given credentials are the guest's, and onLogin and
 * onEntered update him. As each load returns a new record, a change lasts only once it is stored.
 */
#include "models/account/CredentialManagers.h"

#include "core/Amf3.h"
#include "core/JsonValue.h"
#include "device/Files.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

bool CredentialManager::storeCredentials(const Credentials& credentials) {
    return credentials.isValid() && write(credentials);
}

// Doesn't check isValid. migrate relies on this to carry over an old guest even if his credentials
// are incomplete.
bool CredentialManager::write(const Credentials& credentials) {
    return EncryptedLocalStoreService::setProperty(_key, credentials.toJson().view().write());
}

Ref<Credentials> CredentialManager::loadStoredCredentials() {
    const auto stored = EncryptedLocalStoreService::getProperty(_key);
    if (!stored) return nullptr;
    try {
        // Content that can't be parsed counts as nothing stored; other kinds of error reach the
        // caller.
        return Credentials::parse(JsonValue::parse(*stored));
    } catch (const JsonError&) {
        return nullptr;
    }
}

bool CredentialManager::get_hasValidStoredCredentials() {
    // The call is virtual, so for a guest it includes the migration.
    const auto credentials = loadStoredCredentials();
    return credentials && credentials->isValid();
}

void CredentialManager::clearStoredCredentials() { EncryptedLocalStoreService::removeItem(_key); }

Ref<Credentials> DirectPlayCredentialManager::loadStoredCredentials() {
    if (EncryptedLocalStoreService::getProperty(MIGRATION_KEY_DIRECT) != MIGRATION_KEY_VALUE) migrate();
    return CredentialManager::loadStoredCredentials();
}

bool DirectPlayCredentialManager::get_hasPlayableGuest() {
    const auto guest = loadStoredCredentials();
    // The refusal holds only for the login that was refused. Once the stored guest no longer
    // matches it, he is offered again.
    return guest && guest->isValid() && !(_refused && _refused->isSameLogin(*guest));
}

void DirectPlayCredentialManager::onRefused(const Credentials& credentials) {
    // A refusal of some other login leaves the guest playable.
    if (const auto guest = loadStoredCredentials(); guest && guest->isSameLogin(credentials)) _refused = guest;
}

Ref<Credentials> DirectPlayCredentialManager::guestFor(const Credentials& credentials) {
    const auto guest = loadStoredCredentials();
    // The test is isSamePlayer and not isSameLogin, because onLogin must find the guest even when
    // his name or password is new.
    return guest && guest->isValid() && guest->isSamePlayer(credentials) ? guest : nullptr;
}

void DirectPlayCredentialManager::onLogin(const Credentials& credentials) {
    const auto guest = guestFor(credentials);
    if (!guest) return;
    // Only these four fields are taken over. The rest, such as worldId, stays until onEntered
    // stores a whole new record.
    guest->playerName = credentials.playerName;
    guest->namesInDoubt = credentials.namesInDoubt;
    guest->passwordHash = credentials.passwordHash;
    guest->hasPassword = credentials.hasPassword;
    storeCredentials(*guest);
}

void DirectPlayCredentialManager::onEntered(Credentials& credentials) {
    const auto guest = guestFor(credentials);
    if (!guest) return;
    // Must be set before storing, which replaces the guest's worldId. A guest stored with world A
    // who enters world B gets true, and keeps it when he enters B again. The caller's record is
    // changed, too.
    credentials.hasSeveralWorlds = guest->hasSeveralWorlds || guest->worldId != credentials.worldId;
    storeCredentials(credentials);
}

// The old file holds the hash unencrypted. It is deleted as soon as its content is stored safely, and only then. The
// mark is set last, so that a failure on the way is made up for when the guest is next read. A guest who is already
// stored is newer than the file's, and stays.
void DirectPlayCredentialManager::migrate() {
    const File old{File::Storage, std::string(DIRECTPLAY_CREDENTIALS_DATA_PATH)};
    try {
        if (Files::current().exists(old)) {
            const auto earlier = Credentials::parse(readAmf3(Files::current().read(old)));
            // The base class's method is named explicitly here, since the override would find the
            // mark still missing and call migrate again without end.
            if (!CredentialManager::loadStoredCredentials()) write(*earlier);
            // Reading back shows that the guest can really be loaded. If not, the method ends with
            // the file kept and no mark set.
            const auto stored = CredentialManager::loadStoredCredentials();
            if (!stored) return;
            if (stored->isSameLogin(*earlier)) Files::current().remove(old);
        }
    } catch (const std::runtime_error&) {
        return;
    }
    EncryptedLocalStoreService::setProperty(MIGRATION_KEY_DIRECT, MIGRATION_KEY_VALUE);
}

GuestNotStoredError::GuestNotStoredError() {
    headlineTextKey = "ERROR";
    copytextKey = _gettext(
        "Your guest account could not be saved on this device. Without a password it is lost when you close the game.");
    // copytextKey already holds translated text, while the headline is still a key.
    isCopyTextTranslated = true;
}

}  // namespace korvadia
