#include "device/EncryptedStore.h"

#include <algorithm>

#include "core/Loop.h"
#include "device/Files.h"

namespace korvadia {

namespace {

const File STORE{File::Storage, "store/secrets"};
const File KEY{File::Storage, "store/key"};
const File LOST{File::Storage, "store/lost"};

}  // namespace

void EncryptedStore::open(Callable<> then) {
    const auto findTheKey = [this] {
        try {
            read();
        } catch (const StoreError&) {  // each later use tells of it
        }
    };
    Loop::current().background(findTheKey, std::move(then));
}

std::optional<std::string> EncryptedStore::get(std::string_view key) const {
    const Entries entries = read();
    const auto found = entries.find(key);
    return found == entries.end() ? std::nullopt : std::optional(found->second);
}

void EncryptedStore::set(std::string_view key, std::string_view value) {
    Entries entries;
    try {
        entries = read();
    } catch (const DamagedStoreError&) {
        setAside();
    }
    const auto found = entries.find(key);
    if (found != entries.end() && found->second == value) return;  // a write waits for the disk
    entries.insert_or_assign(std::string(key), std::string(value));
    write(entries);
}

void EncryptedStore::remove(std::string_view key) {
    Entries entries = read();
    const auto found = entries.find(key);
    if (found == entries.end()) return;
    entries.erase(found);
    write(entries);
}

void EncryptedStore::reset() { write({}); }

Entries EncryptedStore::read() const {
    try {
        const SealKey& with = key();
        return _files.exists(STORE) ? unseal(_files.readRaw(STORE), with) : Entries();
    } catch (const FileError& error) {
        throw StoreError(error.what());
    }
}

void EncryptedStore::write(const Entries& entries) {
    try {
        _files.write(STORE, seal(entries, key()));
    } catch (const FileError& error) {
        throw StoreError(error.what());
    }
}

const SealKey& EncryptedStore::key() const {
    if (!_key) _key = findKey();
    return *_key;
}

SealKey EncryptedStore::findKey() const {
    if (_files.exists(KEY)) {
        SealKey key;
        const std::string bytes = _files.readRaw(KEY);
        if (bytes.size() != key.size()) throw DamagedStoreError("The key of the encrypted store is damaged");
        std::ranges::copy(bytes, key.begin());
        return key;
    }
    const SealKey key = makeSealKey();
    bool isKept = false;
    if (_keeper && !_refusal) try {
            if (const auto found = _keeper->find(_files.exists(STORE))) return *found;
            _keeper->keep(key);
            isKept = true;
        } catch (const StoreError& error) {
            _refusal = error;
        }
    // the keeper may give out the key at another start: nothing may be lost now
    if (_refusal && _files.exists(STORE)) throw *_refusal;
    if (_files.exists(STORE)) setAside();
    if (!isKept) _files.write(KEY, {reinterpret_cast<const char*>(key.data()), key.size()});
    return key;
}

// Moves the unreadable store to another folder in place of deleting it: the player may still find its key or an
// unharmed copy.
void EncryptedStore::setAside() const {
    const auto move = [&](const File& file) {
        _files.write(LOST.resolve(std::to_string(_files.list(LOST).size() + 1)), _files.readRaw(file));
        _files.remove(file);
    };
    try {
        if (_files.exists(STORE)) move(STORE);
        if (_files.exists(KEY) && _files.size(KEY) != sizeof(SealKey)) move(KEY);
    } catch (const FileError& error) {
        throw StoreError(error.what());
    }
}

}  // namespace korvadia
