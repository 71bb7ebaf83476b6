#pragma once

#include "core/JsonValue.h"
#include "server/sync/BaseUpdatableModel.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

// Each collection has one of its own.
class CollectionUpdateSignal : public Signal<const BaseUpdateData&> {};

// A record as it came, without its id.
struct CollectionRecord : Counted {
    static Ref<CollectionRecord> parse(Json raw);

    JsonValue fields;
    Json operator[](std::string_view field) const { return fields[field]; }
};

// Keeps records whose fields are read by name, from one key of the initial data.
class BaseUpdatableCollection : public BaseUpdatableModel<CollectionRecord> {
public:
    void initialize(Json initialData) override;
    void update(Json rawUpdate) override;

    // Deletions are not told.
    CollectionUpdateSignal& get_updateSignal() { return *collectionUpdateSignal; }

protected:
    virtual std::string_view getInitialKey() const = 0;
    virtual int getModelUpdate(Json) { return 0; }

    Inject<CollectionUpdateSignal> collectionUpdateSignal;
};

}  // namespace korvadia
