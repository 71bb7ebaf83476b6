#pragma once

#include <memory>
#include <optional>

#include "device/SealedEntries.h"
#include "device/SecureStore.h"

struct _GCancellable;

namespace korvadia {

class Files;

// The system's own place for the player's secrets, such as a keychain. `find` and `keep` throw a StoreError when the
// system does not answer, and `find` also when a key that is needed may lie where it can't be looked for now.
class KeyKeeper {
public:
    virtual ~KeyKeeper() = default;
    virtual std::optional<SealKey> find(bool isNeeded) = 0;
    virtual void keep(const SealKey& key) = 0;
};

// The desktop's secret service. It may ask the player to unlock a keyring, or to make one, and waits for the answer.
class SecretService : public KeyKeeper {
public:
    SecretService();
    std::optional<SealKey> find(bool isNeeded) override;
    void keep(const SealKey& key) override;
    void giveUp();  // from any thread: all calls fail from now on

private:
    std::shared_ptr<_GCancellable> _calls;
};

// Keeps all entries in one encrypted file. The key to it lies with the KeyKeeper or, if there is none or it fails at
// the very first start, in a file that only the player can read. If it fails later, the store stays closed until the
// game's next start.
class EncryptedStore : public SecureStore {
public:
    explicit EncryptedStore(Files& files, KeyKeeper* keeper = nullptr) : _files(files), _keeper(keeper) {}

    void open(Callable<> then) override;
    std::optional<std::string> get(std::string_view key) const override;
    void set(std::string_view key, std::string_view value) override;
    void remove(std::string_view key) override;
    void reset() override;

private:
    const SealKey& key() const;
    SealKey findKey() const;
    void setAside() const;
    Entries read() const;
    void write(const Entries& entries);

    Files& _files;
    KeyKeeper* _keeper;
    mutable std::optional<SealKey> _key;
    mutable std::optional<StoreError> _refusal;  // the keeper is asked once
};

}  // namespace korvadia
