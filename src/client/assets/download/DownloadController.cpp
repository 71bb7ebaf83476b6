/*
 * Brings the storage folder in line with the game's own list, one pass at a time. A pass loads the
 * list, tidies the storage, compares the two lists and checks space and network before it hands
 * the difference to the download manager. The manager answers through onSetEnded, which starts the
 * pass that was asked for meanwhile or else announces success. A pass that the checks stop has
 * told the bus why and leaves nothing running, so run() has to be called again.
 */
#include "assets/download/DownloadController.h"

#include "assets/download/Requirements.h"
#include "assets/download/Storage.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

void DownloadController::run(bool mobileOverride) {
    if (_resourceDownloadManager.get_isDownloading()) {
        // Only the last request is kept: run(true) and then run(false) during a download leave
        // false for the next pass.
        _nextPass = mobileOverride;
        return;
    }
    try {
        pass(mobileOverride);
    } catch (const FileError& error) {
        _signalBus.logError.dispatch(error.what());
        _signalBus.unknownError.dispatch();
    }
}

void DownloadController::pass(bool mobileOverride) {
    if (!Files::current().exists(_resourceFile)) {
        CtraceHelper::addTrace("[Downloader] Downloader will not run as no internal resource file was found!");
        return _signalBus.complete.dispatch();
    }
    _listed = ResourceFileLoader::load(_resourceFile);
    // An invalid list is empty, so nothing is deleted or added, and the pass completes without a
    // download.
    if (!_listed.get_isValid()) CtraceHelper::addTrace("[Downloader] Internal Resource file not valid!");
    const ResourceFile stored = tidyStorage();
    const auto added = Comparator::getFilesToBeAdded(_listed, stored);
    if (added.empty() || checkRequirements(ResourceSpecification::getTotalSize(added), mobileOverride))
        _resourceDownloadManager.download(NUMBER_OF_PARALLEL_DOWNLOADS, added, stored);
}

// Deletes needless files and gives those that exist. If the storage can't be written, a game that needs no download
// starts all the same.
ResourceFile DownloadController::tidyStorage() {
    ResourceFile stored;
    try {
        Storage::initialize();
        stored = Storage::load();
        if (!stored.get_isValid()) CtraceHelper::addTrace("[Downloader] Storage Resource file not valid!");
        if (!Integrity::isValid(stored)) {
            // The list is mended in memory before it is saved, so this pass works with the right
            // entries even if the write throws.
            Integrity::restore(stored);
            ResourceFileSaver::save(Storage::getStorageResourceFileHandle(), stored);
        }
    } catch (const FileError& error) {
        _signalBus.logError.dispatch(error.what());
    }
    if (_listed.getAllEntries().empty()) return stored;  // what lies there is the player's, or the installed game's
    for (const auto& old : Comparator::getFilesToBeRemoved(_listed, stored))
        Storage::removeFile(Storage::getResourceHandle(old.relativePath));
    // what an interrupted download has left is in neither list
    for (const auto& path : Integrity::getFileRelativePathsWithinPath("image/"))
        if (!_listed.getAllEntries().contains(path) && !stored.getAllEntries().contains(path))
            Storage::removeFile(Storage::getResourceHandle(path));
    return stored;
}

// Empty until a pass has loaded the list.
FileDictionary DownloadController::get_listedFiles() const {
    FileDictionary files;
    for (const auto& [path, entry] : _listed.getAllEntries())
        files.addFile(Storage::getResourceHandle(path), Storage::getStorageRoot());
    return files;
}

bool DownloadController::checkRequirements(double totalSize, bool mobileOverride) {
    if (!Requirements::hasEnoughFreeDiskSpace(totalSize)) {
        _signalBus.memoryWarning.dispatch();
        return false;
    }
    // The override lifts only this check, not the one for space. Exactly 1048576 bytes still pass
    // without Wi-Fi; one byte more does not.
    if (!mobileOverride && downloadSizeIsAboveNotificationThreshold(totalSize) && !Requirements::hasWifiConnection()) {
        _signalBus.mobileConnection.dispatch(totalSize);
        return false;
    }
    return true;
}

void DownloadController::onSetEnded(bool isWhole) {
    // The request is cleared before run(), because a pass with nothing to fetch comes back here at
    // once and would otherwise repeat itself without end.
    if (const auto next = std::exchange(_nextPass, {}))
        run(*next);
    else if (isWhole)
        _signalBus.complete.dispatch();
}

}  // namespace korvadia
