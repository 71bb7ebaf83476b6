/*
 * Keeps a store's entries in a map, with no file behind them. While `isBroken` is set, reading,
 * writing and removing throw a StoreError before they touch the map, but open() and reset() still
 * work.
 */
#pragma once

#include <map>

#include "core/Loop.h"
#include "device/SecureStore.h"

namespace korvadia {

// A device's store that lasts as long as this object. The test can make it fail.
class MemoryStore : public SecureStore {
public:
    // Posts the callback to the current loop, so there must be one.
    void open(Callable<> then) override { Loop::current().post(then); }
    std::optional<std::string> get(std::string_view key) const override {
        check();
        const auto found = items.find(key);
        return found == items.end() ? std::nullopt : std::optional(found->second);
    }
    void set(std::string_view key, std::string_view value) override {
        check();
        items.insert_or_assign(std::string(key), value);
    }
    void remove(std::string_view key) override {
        check();
        if (const auto found = items.find(key); found != items.end()) items.erase(found);
    }
    void reset() override { items.clear(); }

    // The transparent comparison lets find() take a string_view without building a string.
    std::map<std::string, std::string, std::less<>> items;
    bool isBroken = false;

private:
    void check() const {
        if (isBroken) throw StoreError("The store is broken");
    }
};

}  // namespace korvadia
