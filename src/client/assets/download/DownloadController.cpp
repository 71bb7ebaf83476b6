#include "assets/download/DownloadController.h"

#include "assets/download/Requirements.h"
#include "assets/download/Storage.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

void DownloadController::run(bool mobileOverride) {
    if (_resourceDownloadManager.get_isDownloading()) {
        _nextPass = mobileOverride;
        return;
    }
    if (!Files::current().exists(_resourceFile)) {
        CtraceHelper::addTrace("[Downloader] Downloader will not run as no internal resource file was found!");
        return _signalBus.complete.dispatch();
    }
    const ResourceFile listed = ResourceFileLoader::load(_resourceFile);
    if (!listed.get_isValid()) CtraceHelper::addTrace("[Downloader] Internal Resource file not valid!");
    Storage::initialize();
    ResourceFile stored = Storage::load();
    if (!stored.get_isValid()) CtraceHelper::addTrace("[Downloader] Storage Resource file not valid!");
    if (!Integrity::isValid(stored)) {
        Integrity::restore(stored);
        ResourceFileSaver::save(Storage::getStorageResourceFileHandle(), stored);
    }
    if (listed.get_isValid())
        for (const auto& old : Comparator::getFilesToBeRemoved(listed, stored))
            Storage::removeFile(Storage::getResourceHandle(old.relativePath));

    const auto added = Comparator::getFilesToBeAdded(listed, stored);
    if (added.empty() || checkRequirements(ResourceSpecification::getTotalSize(added), mobileOverride))
        _resourceDownloadManager.download(NUMBER_OF_PARALLEL_DOWNLOADS, added, stored);
}

bool DownloadController::checkRequirements(double totalSize, bool mobileOverride) {
    if (!Requirements::hasEnoughFreeDiskSpace(totalSize)) {
        _signalBus.memoryWarning.dispatch();
        return false;
    }
    if (!mobileOverride && downloadSizeIsAboveNotificationThreshold(totalSize) && !Requirements::hasWifiConnection()) {
        _signalBus.mobileConnection.dispatch(totalSize);
        return false;
    }
    return true;
}

void DownloadController::onSetEnded(bool isWhole) {
    if (const auto next = std::exchange(_nextPass, {}))
        run(*next);
    else if (isWhole)
        _signalBus.complete.dispatch();
}

}  // namespace korvadia
