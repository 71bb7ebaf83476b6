#include <libsecret/secret.h>
#include <sodium.h>

#include <cstring>
#include <memory>

#include "device/EncryptedStore.h"

namespace korvadia {

namespace {

const SecretSchema SCHEMA{"org.korvadia.store", SECRET_SCHEMA_NONE, {{"use", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

void check(GError* error) {
    if (!error) return;
    const std::string message = error->message;
    g_error_free(error);
    throw StoreError("The desktop's secret service: " + message);
}

}  // namespace

// The service tells "locked" from "nothing there" only in a search. The player is asked to unlock it once: every access
// to the store comes here until there is a key.
std::optional<SealKey> SecretService::find() {
    if (_isLocked) throw StoreError("The desktop's secret service is locked");
    GError* error = nullptr;
    const std::unique_ptr<char, void (*)(char*)> text(
        secret_password_lookup_sync(&SCHEMA, nullptr, &error, "use", "store", nullptr), secret_password_free);
    check(error);
    if (!text) {
        GList* const locked =
            secret_password_search_sync(&SCHEMA, SECRET_SEARCH_NONE, nullptr, &error, "use", "store", nullptr);
        _isLocked = locked;
        g_list_free_full(locked, g_object_unref);
        check(error);
        return _isLocked ? find() : std::nullopt;
    }
    SealKey key;
    std::size_t size = 0;
    if (sodium_hex2bin(key.data(), key.size(), text.get(), std::strlen(text.get()), nullptr, &size, nullptr) != 0 ||
        size != key.size())
        throw StoreError("The desktop's secret service holds a damaged key");
    return key;
}

void SecretService::keep(const SealKey& key) {
    char text[2 * std::tuple_size_v<SealKey> + 1];
    sodium_bin2hex(text, sizeof text, key.data(), key.size());
    GError* error = nullptr;
    secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, "Korvadia", text, nullptr, &error, "use", "store",
                               nullptr);
    sodium_memzero(text, sizeof text);
    check(error);
}

}  // namespace korvadia
