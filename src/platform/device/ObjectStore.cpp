/*
 * Keeps each named object as a JSON file of its own in the storage folder. Nothing is held in
 * memory: get() reads the file at each call, and set() reads it, changes one field and writes it
 * back whole, so the other fields last.
 */
#include "device/ObjectStore.h"

#include "core/JsonValue.h"
#include "device/Files.h"

namespace korvadia {

namespace {

File fileOf(std::string_view object) { return {File::Storage, "objects/" + std::string(object) + ".json"}; }

// An object that cannot be read counts as empty.
JsonValue readObject(const Files& files, std::string_view object) {
    try {
        const File file = fileOf(object);
        if (files.exists(file))
            if (const auto value = JsonValue::parse(files.read(file)); value.view().isObject()) return value;
    } catch (const std::runtime_error&) {
    }
    // Reached by a missing file, a failed read and JSON that is not an object.
    return JsonValue::object();
}

}  // namespace

std::optional<std::string> ObjectStore::get(std::string_view object, std::string_view field) const {
    const JsonValue value = readObject(_files, object);
    // A field that is missing or holds something other than text gives no value.
    return value[field].isText() ? std::optional(value[field].text()) : std::nullopt;
}

void ObjectStore::set(std::string_view object, std::string_view field, std::string_view value) {
    JsonValue changed = readObject(_files, object);
    changed.set(field, value);
    _files.write(fileOf(object), changed.view().write());
}

void ObjectStore::clear(std::string_view object) { _files.remove(fileOf(object)); }

}  // namespace korvadia
