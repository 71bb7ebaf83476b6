#include "foundation/device/FileHelper.h"

#include <vector>

#include "core/Amf3.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

struct WaitingWrite {
    File file;
    std::string bytes;
    Callable<bool> ended;
};

void write(const WaitingWrite& waiting) {
    Files::current().write(waiting.file, waiting.bytes);
    waiting.ended(true);
}

// The writes for which the player has been asked.
class PermissionQueue : public Listener {
public:
    void add(WaitingWrite waiting) {
        _waiting.push_back(std::move(waiting));
        if (_waiting.size() == 1) Files::current().requestPermission({this, &PermissionQueue::onAnswered});
    }

private:
    void onAnswered(bool isPermitted) {
        for (const auto& waiting : std::exchange(_waiting, {})) {
            try {
                if (!isPermitted) throw FileError("The player does not permit to write " + waiting.file.url());
                write(waiting);
            } catch (const FileError& error) {
                CtraceHelper::addTrace(error.what());
                waiting.ended(false);
            }
        }
    }
    std::vector<WaitingWrite> _waiting;
};

}  // namespace

JsonValue FileHelper::readObjectFromJsonFile(const File& file) {
    try {
        return JsonValue::parse(Files::current().read(file));
    } catch (const std::exception& error) {
        throw FileError(std::string(error.what()) + " " + file.url());
    }
}

std::optional<JsonValue> FileHelper::readObjectFromAMFFile(const std::string& filePath) {
    try {
        return readAmf3(Files::current().read({File::Storage, filePath}));
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

void FileHelper::writeBytesToFile(const std::string& bytes, const std::string& filePath, Callable<bool> ended) {
    static PermissionQueue queue;
    const WaitingWrite now{{File::Storage, filePath}, bytes, std::move(ended)};
    if (Files::current().isPermitted())
        write(now);
    else
        queue.add(now);
}

void FileHelper::writeObjectToAMFFile(Json object, const std::string& filePath, Callable<bool> ended) {
    writeBytesToFile(writeAmf3(object), filePath, std::move(ended));
}

}  // namespace korvadia
