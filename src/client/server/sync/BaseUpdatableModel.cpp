/*
 * Keeps records by id and signals their changes. `initialize` and `update` both go through
 * `store`, but only `update` and `deleteModel` raise the signal.
 */
#include "server/sync/BaseUpdatableModel.h"

#include <charconv>
#include <utility>

#include "messages/LogErrorSignals.h"

namespace korvadia {

void RecordStore::initialize(Json rawData) {
    // `_told` keeps its fingerprints here, so `store` can't rely on them alone.
    _data.clear();
    for (const Json record : rawData.items()) try {
            store(record);
        } catch (const std::exception& error) {
            _logErrorSignals->logError(error);
        }
}

void RecordStore::update(Json rawUpdate) {
    if (store(rawUpdate)) _updateSignal.dispatch();
}

void RecordStore::deleteModel(Json rawDelete) {
    const auto found = _data.find(rawDelete["deleted_id"].text());
    if (found == _data.end()) return;
    _data.erase(found);
    _updateSignal.dispatch();
}

bool RecordStore::store(Json rawData) {
    if (!rawData.has("id")) return false;
    const std::string id = rawData["id"].text();
    const auto record = parseRecord(rawData);  // even if nothing is new: its end may have to be awaited again
    if (!record) return false;
    // Reached only with a parsed record, so a failed parse leaves no empty entry behind.
    Ref<Counted>& known = _data[id];
    const auto told = rawData.fingerprint();
    // Notes the new fingerprint and compares the old one in a single step. `known` is null after a
    // deletion, and then even an unchanged record is stored again.
    if (std::exchange(_told[id], told) == told && known) return false;
    known = record;
    return true;
}

Counted* RecordStore::find(std::string_view id) const {
    const auto found = _data.find(id);
    return found == _data.end() ? nullptr : found->second.get();
}

Counted* RecordStore::find(int id) const {
    char text[16];
    return find(std::string_view(text, std::to_chars(text, text + sizeof text, id).ptr - text));
}

}  // namespace korvadia
