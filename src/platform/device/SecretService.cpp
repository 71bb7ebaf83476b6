#include <libsecret/secret.h>
#include <sodium.h>

#include <chrono>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <thread>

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

// Cancels the calls if this object lives for 5 s.
class Patience {
public:
    explicit Patience(GCancellable* calls)
        : _watch([this, calls](const std::stop_token& ending) {
              std::unique_lock lock(_mutex);
              const auto isOver = [&] { return ending.stop_requested(); };
              if (!_over.wait_for(lock, ending, std::chrono::seconds(5), isOver)) g_cancellable_cancel(calls);
          }) {}

private:
    std::mutex _mutex;
    std::condition_variable_any _over;
    std::jthread _watch;
};

template <class T>
using Held = std::unique_ptr<T, void (*)(void*)>;

struct Keyrings {
    Held<SecretCollection> standard{nullptr, g_object_unref};  // the one for new keys, if there is one
    GList* all = nullptr;

    ~Keyrings() { g_list_free_full(all, g_object_unref); }
    bool isAnyOpen() const {
        for (const GList* at = all; at; at = at->next)
            if (!secret_collection_get_locked(SECRET_COLLECTION(at->data))) return true;
        return false;
    }
};

Keyrings findKeyrings(GCancellable* calls) {
    const Patience patience(calls);
    GError* error = nullptr;
    const Held<::SecretService> service(secret_service_get_sync(SECRET_SERVICE_LOAD_COLLECTIONS, calls, &error),
                                        g_object_unref);
    check(error);
    Held<SecretCollection> standard(secret_collection_for_alias_sync(service.get(), SECRET_COLLECTION_DEFAULT,
                                                                     SECRET_COLLECTION_NONE, calls, &error),
                                    g_object_unref);
    check(error);
    return {std::move(standard), secret_service_get_collections(service.get())};
}

// Makes a call that may ask the player something, and waits for the answer. None: the service was given up. Then the
// call is left alone: cancelled, it would close the question, at which some keyrings crash, and wait on without end.
template <class Call>
Held<GAsyncResult> askPlayer(GCancellable* calls, const Call& call) {
    GMainContext* const context = g_main_context_new();
    g_main_context_push_thread_default(context);
    GSource* const givingUp = g_cancellable_source_new(calls);
    g_source_set_callback(givingUp, G_SOURCE_FUNC(+[](GCancellable*, void*) { return G_SOURCE_REMOVE; }), nullptr,
                          nullptr);
    g_source_attach(givingUp, context);
    // the library doesn't notice that a keyring has crashed at its question
    const unsigned watch = g_bus_watch_name(
        G_BUS_TYPE_SESSION, "org.freedesktop.secrets", G_BUS_NAME_WATCHER_FLAGS_NONE, nullptr,
        [](GDBusConnection*, const char*, void* calls) { g_cancellable_cancel(static_cast<GCancellable*>(calls)); },
        calls, nullptr);
    GAsyncResult* answer = nullptr;
    const GAsyncReadyCallback take = [](GObject*, GAsyncResult* result, void* answer) {
        *static_cast<GAsyncResult**>(answer) = G_ASYNC_RESULT(g_object_ref(result));
    };
    call(take, &answer);
    while (!answer && !g_cancellable_is_cancelled(calls)) g_main_context_iteration(context, true);
    g_bus_unwatch_name(watch);
    g_source_destroy(givingUp);
    g_source_unref(givingUp);
    g_main_context_pop_thread_default(context);
    g_main_context_unref(context);
    return {answer, g_object_unref};
}

// Asks the player for the keyring's password if it is locked.
void unlock(GCancellable* calls, void* keyring) {
    GList keyrings{keyring};
    const auto answer =
        askPlayer(calls, [&](auto... answer) { secret_service_unlock(nullptr, &keyrings, nullptr, answer...); });
    GError* error = nullptr;
    const bool isOpen = answer && secret_service_unlock_finish(nullptr, answer.get(), nullptr, &error) > 0;
    check(error);
    if (!isOpen) throw StoreError("The desktop's keyring is locked");
}

bool isKeyLocked(GCancellable* calls) {
    GError* error = nullptr;
    GList* const items =
        secret_password_search_sync(&SCHEMA, SECRET_SEARCH_NONE, calls, &error, "use", "store", nullptr);
    const bool isLocked = items && secret_item_get_locked(SECRET_ITEM(items->data));
    g_list_free_full(items, g_object_unref);
    check(error);
    return isLocked;
}

// Asks the player for access to the key if he has to give it.
std::optional<SealKey> lookUp(GCancellable* calls) {
    const auto answer = askPlayer(
        calls, [](auto... answer) { secret_password_lookup(&SCHEMA, nullptr, answer..., "use", "store", nullptr); });
    if (!answer) throw StoreError("The desktop's secret service was given up");
    GError* error = nullptr;
    const std::unique_ptr<char, void (*)(char*)> text(secret_password_lookup_finish(answer.get(), &error),
                                                      secret_password_free);
    check(error);
    if (!text) {
        if (isKeyLocked(calls)) throw StoreError("The desktop's secret service keeps the key locked");
        return std::nullopt;
    }
    SealKey key;
    std::size_t size = 0;
    if (sodium_hex2bin(key.data(), key.size(), text.get(), std::strlen(text.get()), nullptr, &size, nullptr) != 0 ||
        size != key.size())
        throw StoreError("The desktop's secret service holds a damaged key");
    return key;
}

}  // namespace

SecretService::SecretService() : _calls(g_cancellable_new(), g_object_unref) {}

void SecretService::giveUp() { g_cancellable_cancel(_calls.get()); }

// In a locked keyring the service finds nothing, and reports no error. Where no keyring is open, some services ask the
// player at the search itself, and don't wait long for the answer.
std::optional<SealKey> SecretService::find(bool isNeeded) {
    GCancellable* const calls = _calls.get();
    const Keyrings keyrings = findKeyrings(calls);
    if (keyrings.isAnyOpen())
        if (const auto key = lookUp(calls)) return key;
    if (keyrings.standard) {
        unlock(calls, keyrings.standard.get());
        if (const auto key = lookUp(calls)) return key;
    }
    if (!isNeeded) return std::nullopt;
    if (!keyrings.all) throw StoreError("The desktop has no keyring");
    for (const GList* at = keyrings.all; at; at = at->next) {
        unlock(calls, at->data);
        if (const auto key = lookUp(calls)) return key;
    }
    return std::nullopt;
}

void SecretService::keep(const SealKey& key) {
    char text[2 * std::tuple_size_v<SealKey> + 1];
    sodium_bin2hex(text, sizeof text, key.data(), key.size());
    const auto answer = askPlayer(_calls.get(), [&](auto... answer) {
        secret_password_store(&SCHEMA, SECRET_COLLECTION_DEFAULT, "Korvadia", text, nullptr, answer..., "use", "store",
                              nullptr);
    });
    sodium_memzero(text, sizeof text);
    GError* error = nullptr;
    const bool isKept = answer && secret_password_store_finish(answer.get(), &error);
    check(error);
    if (!isKept) throw StoreError("The desktop's secret service has not kept the key");
}

}  // namespace korvadia
