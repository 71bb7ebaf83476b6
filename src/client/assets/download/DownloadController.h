#pragma once

#include <optional>

#include "assets/FileDictionary.h"
#include "assets/download/ResourceDownloadManager.h"
#include "assets/download/SignalBusAdapter.h"

namespace korvadia {

// Brings the storage folder to what a list that came with the game names. Files that it names no more are deleted.
class DownloadController : public Listener {
public:
    static constexpr int NUMBER_OF_PARALLEL_DOWNLOADS = 3;
    static constexpr double DOWNLOAD_NOTIFICATION_THRESHOLD = 1 << 20;  // bytes

    explicit DownloadController(File resourceFile) : _resourceFile(std::move(resourceFile)) {}

    // One pass. What keeps it from its end is told by the bus, and it takes another pass. While files are still under
    // way, that one waits for them.
    void run(bool mobileOverride = false);
    SignalBusAdapter& get_signalBus() { return _signalBus; }
    FileDictionary get_listedFiles() const;  // all are there once it is complete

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
