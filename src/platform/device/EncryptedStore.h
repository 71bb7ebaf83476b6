#pragma once

#include <optional>

#include "device/SealedEntries.h"
#include "device/SecureStore.h"

namespace korvadia {

class Files;

// The system's own place for the player's secrets, such as a keychain. `find` and `keep` throw a StoreError when the
// system does not answer.
class KeyKeeper {
public:
    virtual ~KeyKeeper() = default;
    virtual std::optional<SealKey> find() = 0;
    virtual void keep(const SealKey& key) = 0;
};

// The desktop's secret service.
class SecretService : public KeyKeeper {
public:
    std::optional<SealKey> find() override;
    void keep(const SealKey& key) override;

private:
    bool _isLocked = false;  // and the player has left it so
};

// Keeps all entries in one encrypted file. The key to it lies with the KeyKeeper or, if there is none or it fails, in a
// file that only the player can read.
class EncryptedStore : public SecureStore {
public:
    explicit EncryptedStore(Files& files, KeyKeeper* keeper = nullptr) : _files(files), _keeper(keeper) {}

    std::optional<std::string> get(std::string_view key) const override;
    void set(std::string_view key, std::string_view value) override;
    void remove(std::string_view key) override;
    void reset() override;

private:
    const SealKey& key() const;
    SealKey findKey() const;
    SealKey newKey(KeyKeeper* keeper) const;
    void setAside() const;
    Entries read() const;
    void write(const Entries& entries);

    Files& _files;
    KeyKeeper* _keeper;
    mutable std::optional<SealKey> _key;
};

}  // namespace korvadia
