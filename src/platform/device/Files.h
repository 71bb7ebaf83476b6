#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/Callable.h"
#include "device/FileBytes.h"
#include "device/Latest.h"

namespace korvadia {

// A place below one of the two roots. Parts are joined by "/"; no path leads out of its root.
struct File {
    enum Root : std::uint8_t {
        Application,  // shipped with the game, read-only
        Storage,      // the game's own
    };

    Root root = Storage;
    std::string path;  // empty: the root itself

    File resolve(std::string_view below) const;
    std::string name() const;
    std::string url() const;  // for messages and as a key

    bool operator==(const File&) const = default;
};

struct FileError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The device's files. Functions that read or write at once throw a FileError on failure, and may be called from any
// thread.
class Files : public Latest<Files> {
public:
    virtual ~Files() = default;

    virtual bool exists(const File& file) const = 0;
    virtual bool isFolder(const File& file) const = 0;
    virtual std::uint64_t size(const File& file) const = 0;
    virtual std::vector<File> list(const File& folder) const = 0;  // what lies directly in it; nothing when missing
    virtual std::uint64_t freeSpace() const = 0;                   // of the storage, in bytes

    virtual std::string path(const File& file) const = 0;  // where it lies on the device
    virtual std::string readRaw(const File& file) const = 0;
    std::string read(const File& file) const;  // unpacked when it is gzip
    FileBytes open(const File& file) const;    // the same, for large files that are never changed in place

    // Replaces the whole file and makes its folders. A crash leaves the old file or the new one.
    void write(const File& file, std::string_view bytes);
    virtual void remove(const File& fileOrFolder) = 0;  // with all it holds; a missing one is no error

    // Opens the file in the background, and calls one of the two in a later turn.
    void openLater(const File& file, Callable<FileBytes&> done, Callable<> failed);
    void removeLater(const File& file);

    // Whether the player lets the game write. `requestPermission` asks him if the system demands it, and answers in a
    // later turn.
    virtual bool isPermitted() const { return true; }
    virtual void requestPermission(Callable<bool> answered);

    // Writes a file piece by piece. The old file stays until `close`.
    class Writer {
    public:
        virtual ~Writer() = default;
        virtual void append(std::string_view bytes) = 0;
        virtual void close() = 0;
    };
    virtual std::unique_ptr<Writer> writer(const File& file) = 0;

protected:
    virtual FileBytes openRaw(const File& file) const { return readRaw(file); }
};

}  // namespace korvadia
