#pragma once

#include "core/JsonValue.h"
#include "server/sync/BaseUpdatableModel.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

// Each collection has one of its own.
class CollectionUpdateSignal : public Signal<const BaseUpdateData&> {};

// A record as it came, without its id: its fields are read by name.
struct CollectionRecord : Counted {
    static Ref<CollectionRecord> parse(Json raw);

    JsonValue fields;
    Json operator[](std::string_view field) const { return fields[field]; }
};

// Keeps the records under one key of the initial data, and tells which of them has changed.
template <class T = CollectionRecord>
class BaseUpdatableCollection : public BaseUpdatableModel<T> {
public:
    void initialize(Json initialData) override {
        this->reset();
        RecordStore::initialize(initialData[getInitialKey()]);
    }
    void update(Json rawUpdate) override {
        const int properties = getModelUpdate(rawUpdate);  // compares with what is stored
        if (this->store(rawUpdate)) collectionUpdateSignal->dispatch({rawUpdate["id"].integer(), properties});
    }

    // Deletions are not told.
    CollectionUpdateSignal& get_updateSignal() { return *collectionUpdateSignal; }

protected:
    virtual std::string_view getInitialKey() const = 0;
    virtual int getModelUpdate(Json) { return 0; }

    Inject<CollectionUpdateSignal> collectionUpdateSignal;
};

}  // namespace korvadia
