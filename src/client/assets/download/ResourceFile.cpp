/*
 * Reads, checks and writes lists of files as JSON. Every entry passes get_isValid() before it
 * enters a list, whether it was parsed or added, so users of a list can rely on paths that stay
 * within the storage folder and on sizes that are real numbers. Parsing takes all or nothing: one
 * bad entry empties the list and leaves it invalid.
 */
#include "assets/download/ResourceFile.h"

#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/FileHelper.h"

namespace korvadia {

namespace {

// A path of names, joined by "/".
bool isBelow(std::string_view path) {
    // "image/a.png" gives "image" and "a.png". The loop also runs when start equals the length, so
    // an empty path and the empty name after a final "/" are found and refused.
    for (std::size_t start = 0; start <= path.size();) {
        const std::size_t end = std::min(path.find('/', start), path.size());
        const auto name = path.substr(start, end - start);
        if (name.empty() || name == "." || name == "..") return false;
        start = end + 1;
    }
    // The length is given because the second character is a null, which would otherwise end the
    // text. Some systems take a backslash for a separator, so it could hide a step upwards.
    return path.find_first_of(std::string_view("\\\0", 2)) == path.npos;
}

}  // namespace

// The comparison is false for NAN, so a size that was never set is invalid as well.
bool ResourceSpecification::get_isValid() const { return isBelow(relativePath) && !resourceUrl.empty() && size >= 0; }

std::string ResourceSpecification::toString() const {
    return "Relative Path: " + relativePath + " Resource Url: " + resourceUrl + " Size: " + toText(size);
}

double ResourceSpecification::getTotalSize(const std::vector<ResourceSpecification>& all) {
    double total = 0;
    for (const auto& one : all) total += one.size;
    return total;
}

void ResourceFile::setFromJson(Json json) {
    // Old entries go first, so that data without "files" leaves an empty, invalid list and not the
    // former one.
    flush();
    parseData(json);
}

void ResourceFile::flush() {
    _entries.clear();
    _isValid = false;
}

void ResourceFile::parseData(Json json) {
    if (!json.has("files")) return;
    if (json["files"].isArray())
        for (const Json entry : json["files"].items()) {
            const ResourceSpecification read{entry["relative_path"].text(), entry["url"].text(),
                                             toLeadingInteger(entry["size"].text())};
            if (!read.get_isValid()) {
                CtraceHelper::addTrace("[Downloader] Non valid specification of resource " + entry.write());
                return flush();
            }
            // If a path occurs twice, the later entry wins.
            _entries[read.relativePath] = read;
        }
    _isValid = true;
}

void ResourceFile::addEntry(const ResourceSpecification& specification) {
    // An invalid entry is ignored without notice. The list's own validity isn't touched.
    if (specification.get_isValid()) _entries[specification.relativePath] = specification;
}

JsonValue ResourceFile::createJsonEncodableObject() const {
    auto files = JsonValue::array();
    // Writes the keys that parseData() reads, in the order of the paths, with the size as a whole
    // number.
    for (const auto& [path, entry] : _entries)
        files.append(JsonValue::object()
                         .set("relative_path", path)
                         .set("url", entry.resourceUrl)
                         .set("size", static_cast<std::int64_t>(entry.size)));
    return JsonValue::object().set("files", files);
}

ResourceFile ResourceFileLoader::load(const File& file) {
    if (!Files::current().exists(file)) throw FileError("Resource file cannot be found! " + file.url());
    return ResourceFile(FileHelper::readObjectFromJsonFile(file));
}

void ResourceFileSaver::save(const File& file, const ResourceFile& list) {
    Files::current().write(file, list.createJsonEncodableObject().view().write());
}

}  // namespace korvadia
