#pragma once

#include <optional>

#include "assets/FileDictionary.h"
#include "assets/download/ResourceDownloadManager.h"
#include "assets/download/SignalBusAdapter.h"

namespace korvadia {

// Fetches into the storage folder all files that the game's own list names, and deletes those that the list no longer
// names.
class DownloadController : public Listener {
public:
    static constexpr int NUMBER_OF_PARALLEL_DOWNLOADS = 3;
    static constexpr double DOWNLOAD_NOTIFICATION_THRESHOLD = 1 << 20;  // bytes

    explicit DownloadController(File resourceFile) : _resourceFile(std::move(resourceFile)) {}

    // Makes one pass. If something prevents its end, the bus tells that, and another pass is needed. A new pass waits
    // for files that are still under way.
    void run(bool mobileOverride = false);
    SignalBusAdapter& get_signalBus() { return _signalBus; }
    FileDictionary get_listedFiles() const;  // all of them exist once a pass is complete

    static bool downloadSizeIsAboveNotificationThreshold(double totalSize) {
        return totalSize > DOWNLOAD_NOTIFICATION_THRESHOLD;
    }

private:
    void pass(bool mobileOverride);
    ResourceFile tidyStorage();
    bool checkRequirements(double totalSize, bool mobileOverride);
    void onSetEnded(bool isWhole);

    const File _resourceFile;
    ResourceFile _listed;
    SignalBusAdapter _signalBus;
    ResourceDownloadManager _resourceDownloadManager{_signalBus, {this, &DownloadController::onSetEnded}};
    std::optional<bool> _nextPass;
};

}  // namespace korvadia
