#include "device/Files.h"

#include <optional>

#include "core/Gzip.h"
#include "core/Loop.h"
#include "device/Memory.h"

namespace korvadia {

File File::resolve(std::string_view below) const {
    if (path.empty() || below.empty()) return {root, path + std::string(below)};
    return {root, path + (path.ends_with('/') ? "" : "/") + std::string(below)};
}

std::string File::name() const {
    const std::string_view place = std::string_view(path).substr(0, path.find_last_not_of('/') + 1);
    return std::string(place.substr(place.rfind('/') + 1));
}

std::string File::url() const { return (root == Application ? "application:/" : "storage:/") + path; }

FileBytes::FileBytes(std::string bytes) {
    const auto kept = std::make_shared<const std::string>(std::move(bytes));
    _bytes = *kept;
    _owner = kept;
}

void FileBytes::putAway() const {
    if (_isInFile) returnFileMemory(_bytes);
}

std::string Files::read(const File& file) const {
    try {
        return unpack(readRaw(file));
    } catch (const GzipError& error) {
        throw FileError(file.url() + ": " + error.what());
    }
}

FileBytes Files::open(const File& file) const {
    FileBytes bytes = openRaw(file);
    return isGzip(bytes.view()) ? FileBytes(read(file)) : bytes;
}

void Files::write(const File& file, std::string_view bytes) {
    const auto out = writer(file);
    out->append(bytes);
    out->close();
}

void Files::openLater(const File& file, Callable<FileBytes&> done, Callable<> failed) {
    struct Job {
        Callable<FileBytes&> done;
        Callable<> failed;
        std::optional<FileBytes> content;
    };
    const auto job = std::make_shared<Job>(Job{std::move(done), std::move(failed), {}});
    const auto work = [this, file, job] {
        try {
            job->content = open(file);
        } catch (const std::exception&) {
        }
    };
    Loop::current().background(work, [job] {
        if (job->content)
            job->done(*job->content);
        else
            job->failed();
    });
}

void Files::removeLater(const File& file) {
    const auto work = [this, file] {
        try {
            remove(file);
        } catch (const FileError&) {
        }
    };
    Loop::current().background(work, [] {});
}

void Files::requestPermission(Callable<bool> answered) {
    Loop::current().post([this, answered = std::move(answered)] { answered(isPermitted()); });
}

}  // namespace korvadia
