#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

void BaseUpdatableCollection::initialize(Json initialData) {
    if (initialData.has(getInitialKey())) RecordStore::initialize(initialData[getInitialKey()]);
}

void BaseUpdatableCollection::update(Json rawUpdate) {
    if (!rawUpdate.has("id")) return;
    const int properties = getModelUpdate(rawUpdate);  // compares with what is stored
    store(rawUpdate);
    collectionUpdateSignal->dispatch({rawUpdate["id"].integer(), properties});
}

Ref<CollectionRecord> CollectionRecord::parse(Json raw) {
    auto record = make<CollectionRecord>();
    record->fields = JsonValue(raw).remove("id");
    return record;
}

}  // namespace korvadia
