#include "device/Files.h"

#include "core/Gzip.h"
#include "core/Loop.h"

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

std::string Files::read(const File& file) const {
    try {
        return unpack(readRaw(file));
    } catch (const GzipError& error) {
        throw FileError(file.url() + ": " + error.what());
    }
}

void Files::write(const File& file, std::string_view bytes) {
    const auto out = writer(file);
    out->append(bytes);
    out->close();
}

void Files::readLater(const File& file, Callable<std::string&> done, Callable<> failed) {
    struct Job {
        File file;
        Callable<std::string&> done;
        Callable<> failed;
        std::string bytes;
        bool isRead = false;
    };
    const auto job = std::make_shared<Job>(Job{file, std::move(done), std::move(failed)});
    const auto work = [this, job] {
        try {
            job->bytes = read(job->file);
            job->isRead = true;
        } catch (const std::exception&) {
        }
    };
    Loop::current().background(work, [job] {
        if (job->isRead)
            job->done(job->bytes);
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
