/*
 * Turns a root and a relative path into a path on disk, and reads, maps, lists, writes and removes
 * files there. path() refuses what leads out of the root, and the methods that take a file go
 * through it. Writing and removing work only in Storage. A writer fills a temporary file, and its
 * close() moves that over the target, so readers find either the old content or the new. The
 * constructor prepares the storage folder and clears out old temporary files.
 */
#include "device/DesktopFiles.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/sendfile.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <filesystem>

namespace korvadia {

namespace fs = std::filesystem;

namespace {

// The folder for files that are still being written.
constexpr std::string_view UNFINISHED = ".unfinished";

// Takes the error by value, so that building the message can't change errno before it is read.
[[noreturn]] void fileFailed(const File& file, int error) { throw FileError(file.url() + ": " + std::strerror(error)); }

class Descriptor {
public:
    explicit Descriptor(int descriptor) : _descriptor(descriptor) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (_descriptor >= 0) ::close(_descriptor);
    }
    int get() const { return _descriptor; }
    // Takes the number out first, so the destructor doesn't close it again; by then it could
    // belong to another file.
    bool close() { return ::close(std::exchange(_descriptor, -1)) == 0; }

private:
    int _descriptor;
};

struct OpenFile {
    OpenFile(const File& file, const std::string& path)
        : file(file), descriptor(::open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
        struct stat facts{};
        if (descriptor.get() < 0 || ::fstat(descriptor.get(), &facts) != 0) fileFailed(file, errno);
        size = static_cast<std::size_t>(facts.st_size);
    }
    // Gives how many bytes it has read; 0 at the end.
    std::size_t read(char* to, std::size_t most) const {
        for (;;) {
            const auto got = ::read(descriptor.get(), to, most);
            if (got >= 0) return static_cast<std::size_t>(got);
            // EINTR means that a signal came before any byte was read, so the read is repeated.
            if (errno != EINTR) fileFailed(file, errno);
        }
    }

    // Only a reference: the File must outlive this object.
    const File& file;
    Descriptor descriptor;
    std::size_t size = 0;
};

int openUnfinished(std::string& path) {
    // mkostemp replaces the X's in place, so the caller's string then names the file that was
    // created.
    path += "/XXXXXX";
    return mkostemp(path.data(), O_CLOEXEC);
}

// Writes a new file, which replaces the old one when everything is on the disk.
class ReplacingWriter : public Files::Writer {
public:
    ReplacingWriter(File file, std::string path, std::string folder)
        : _file(std::move(file)),
          _path(std::move(path)),
          _unfinished(std::move(folder)),
          _out(openUnfinished(_unfinished)) {
        if (_out.get() < 0) fileFailed(_file, errno);
    }
    ~ReplacingWriter() override {
        // Without a successful close() the temporary file goes and the target stays as it was.
        if (!_isClosed) ::unlink(_unfinished.c_str());
    }

    void append(std::string_view bytes) override {
        while (!bytes.empty()) {
            // May take only a part: of 10 bytes with 4 written, the next round offers the other 6.
            const auto written = ::write(_out.get(), bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) fileFailed(_file, errno);
            bytes.remove_prefix(static_cast<std::size_t>(written));
        }
    }
    void close() override {
        // The bytes must reach the disk before the rename, or a crash could leave the new name
        // with incomplete content.
        const bool isWritten = ::fsync(_out.get()) == 0 && _out.close();
        if (!isWritten || ::rename(_unfinished.c_str(), _path.c_str()) != 0) fileFailed(_file, errno);
        _isClosed = true;
    }

private:
    File _file;
    std::string _path;
    std::string _unfinished;
    // Must stay declared after _unfinished, as opening it completes that path.
    Descriptor _out;
    bool _isClosed = false;
};

// Deletes what a crash has left behind. Younger files stay: a second game on this machine may be writing them right
// now.
void dropUnfinished(const std::string& folder) {
    std::error_code error;
    const auto old = fs::file_time_type::clock::now() - std::chrono::hours(24);
    // A missing folder sets the error, and the loop doesn't start.
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
        std::error_code gone;
        // A failed query gives the earliest possible time, which would count as old, so `gone` is
        // checked too. It is separate from `error`, so one file that fails doesn't end the loop.
        if (at->last_write_time(gone) < old && !gone) fs::remove(at->path(), gone);
    }
}

}  // namespace

// The order matters: a file's root is the index into these folders.
DesktopFiles::DesktopFiles(std::string applicationFolder, std::string storageFolder)
    : _folders{std::move(applicationFolder), std::move(storageFolder)} {
    std::error_code ignored;
    const bool isNew = fs::create_directories(_folders[File::Storage], ignored);
    // Only a folder created just now is limited to its owner; an existing one keeps its
    // permissions.
    if (isNew) fs::permissions(_folders[File::Storage], fs::perms::owner_all, ignored);
    dropUnfinished(_folders[File::Storage] + "/" + std::string(UNFINISHED));
}

std::string DesktopFiles::path(const File& file) const {
    // Compares whole parts: "a/../b" is refused, "a..b" is allowed. A zero byte is refused because
    // system calls would read the path only up to it.
    for (const auto& part : fs::path(file.path))
        if (part == ".." || file.path.find('\0') != std::string::npos)
            throw FileError(file.url() + ": leads out of its folder");
    return _folders[file.root] + "/" + file.path;
}

// A failed query counts as missing, though path() may still throw.
bool DesktopFiles::exists(const File& file) const {
    std::error_code ignored;
    return fs::exists(path(file), ignored);
}

bool DesktopFiles::isFolder(const File& file) const {
    std::error_code ignored;
    return fs::is_directory(path(file), ignored);
}

std::uint64_t DesktopFiles::size(const File& file) const {
    std::error_code error;
    const auto size = fs::file_size(path(file), error);
    if (error) fileFailed(file, error.value());
    return size;
}

std::vector<File> DesktopFiles::list(const File& folder) const {
    std::vector<File> files;
    std::error_code error;
    for (fs::directory_iterator at(path(folder), error), end; !error && at != end; at.increment(error)) {
        const std::string name = at->path().filename();
        if (name != UNFINISHED) files.push_back(folder.resolve(name));
    }
    // The system lists a folder in no particular order; sorting makes the result repeatable.
    std::ranges::sort(files, {}, &File::path);
    return files;
}

std::uint64_t DesktopFiles::freeSpace() const {
    std::error_code ignored;
    const auto space = fs::space(_folders[File::Storage], ignored);
    // Gives 0 when the space can't be determined.
    return ignored ? 0 : space.available;
}

std::string DesktopFiles::readRaw(const File& file) const {
    const OpenFile in(file, path(file));
    std::string bytes(in.size, '\0');
    // The loop ends at the end of the file or when the buffer is full, as a read of 0 bytes gives
    // 0. If a file of 100 bytes shrinks to 60 meanwhile, 60 are kept; if it grows, the first 100.
    std::size_t filled = 0;
    while (const auto got = in.read(bytes.data() + filled, bytes.size() - filled)) filled += got;
    bytes.resize(filled);
    return bytes;
}

FileBytes DesktopFiles::openRaw(const File& file) const {
    const OpenFile in(file, path(file));
    // mmap refuses a length of 0.
    if (in.size == 0) return {};
    // Writers replace a file by renaming and don't change it in place, so a mapping keeps the
    // content it was opened with.
    void* const start = ::mmap(nullptr, in.size, PROT_READ, MAP_PRIVATE, in.descriptor.get(), 0);
    if (start == MAP_FAILED) return readRaw(file);
    // The mapping outlasts the descriptor, which closes on return; the last holder of the owner
    // unmaps it.
    const std::shared_ptr<const void> owner(start, [size = in.size](void* start) { ::munmap(start, size); });
    // reads the file into the system's cache, so that later looks never wait for the disk
    const Descriptor nowhere(::open("/dev/null", O_WRONLY | O_CLOEXEC));
    // Each call advances the file position until 0 comes at the end. An error also ends the loop,
    // and the mapping is still returned.
    while (::sendfile(nowhere.get(), in.descriptor.get(), nullptr, in.size) > 0) {
    }
    return {owner, {static_cast<const char*>(start), in.size}};
}

std::unique_ptr<Files::Writer> DesktopFiles::writer(const File& file) {
    if (file.root != File::Storage) fileFailed(file, EROFS);
    const std::string target = path(file);
    // Lies within the storage folder because a rename can't cross file systems.
    const std::string unfinished = _folders[File::Storage] + "/" + std::string(UNFINISHED);
    std::error_code error;
    fs::create_directories(fs::path(target).parent_path(), error);
    if (!error) fs::create_directories(unfinished, error);
    // Asks for the error, as create_directories also gives false when the folder already exists.
    if (error) fileFailed(file, error.value());
    return std::make_unique<ReplacingWriter>(file, target, unfinished);
}

void DesktopFiles::remove(const File& file) {
    if (file.root != File::Storage) fileFailed(file, EROFS);
    std::error_code error;
    // Removes a folder with all its content; a missing file is no error.
    fs::remove_all(path(file), error);
    if (error) fileFailed(file, error.value());
}

}  // namespace korvadia
