/*
 * Makes records that lack their id, since `RecordStore` keeps it as the key.
 */
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

Ref<CollectionRecord> CollectionRecord::parse(Json raw) {
    auto record = make<CollectionRecord>();
    record->fields = JsonValue(raw).remove("id");
    return record;
}

}  // namespace korvadia
