#pragma once

#include "core/JsonValue.h"
#include "server/sync/BaseUpdatableModel.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

// Each collection has its own signal of this class.
class CollectionUpdateSignal : public Signal<const BaseUpdateData&> {};

// A record as the server sent it, without its id. Its fields are read by name.
struct CollectionRecord : Counted {
    static Ref<CollectionRecord> parse(Json raw);

    JsonValue fields;
    Json operator[](std::string_view field) const { return fields[field]; }
};

// Keeps the records that stand under one key of the initial data, and tells which record has changed.
template <class T = CollectionRecord>
class BaseUpdatableCollection : public BaseUpdatableModel<T> {
public:
    void initialize(Json initialData) override {
        this->reset();
        RecordStore::initialize(initialData[getInitialKey()]);
    }
    void update(Json rawUpdate) override {
        // before `store`, as it compares the update with the stored record
        const int properties = getModelUpdate(rawUpdate);
        if (this->store(rawUpdate)) collectionUpdateSignal->dispatch({rawUpdate["id"].integer(), properties});
    }

    // This signal isn't raised when a record is deleted.
    CollectionUpdateSignal& get_updateSignal() { return *collectionUpdateSignal; }

protected:
    virtual std::string_view getInitialKey() const = 0;
    virtual int getModelUpdate(Json) { return 0; }

    Inject<CollectionUpdateSignal> collectionUpdateSignal;
};

}  // namespace korvadia
