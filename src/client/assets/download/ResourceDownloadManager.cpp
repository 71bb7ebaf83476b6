/*
 * Works through a stack of files with a fixed number of slots. Each slot fetches one file, and
 * whatever becomes of it, goOn() gives the slot the next file or retires it. When the last slot
 * retires, the stored list is saved and `ended` hears the result. A failed file returns to the
 * stack until its retries are used up; then no further file is started, but those under way may
 * finish. The count of running slots decides when the set is over, so each started slot must reach
 * goOn() once per file.
 */
#include "assets/download/ResourceDownloadManager.h"

#include "assets/download/SignalBusAdapter.h"
#include "assets/download/Storage.h"
#include "core/Loop.h"
#include "foundation/CtraceHelper.h"
#include "foundation/SecureAddress.h"

namespace korvadia {

void ResourceDownloadManager::download(int maxPoolSize, std::vector<ResourceSpecification> resourceSpecifications,
                                       ResourceFile storageResourceFile) {
    _storageResourceFile = std::move(storageResourceFile);
    _pendingResourceSpecifications = std::move(resourceSpecifications);
    _shouldAbortDownloading = false;
    _countRunningDownloader = 0;
    _totalBytesDownloaded = 0;
    _totalBytesToDownload = ResourceSpecification::getTotalSize(_pendingResourceSpecifications);
    // An empty set ends within this call, before any slot exists.
    if (_totalBytesToDownload == 0) return _ended(true);
    // No slot is started and `ended` isn't called; the count stays 0, so the controller can begin
    // another pass.
    if (Storage::get_spaceAvailable() <= _totalBytesToDownload) return _signalBus.memoryWarning.dispatch();

    _downloader.resize(maxPoolSize);
    // Slots that find no file aren't counted: three slots and two files give a count of 2.
    for (int i = 0; i < maxPoolSize; ++i) _countRunningDownloader += startNext(i);
}

bool ResourceDownloadManager::startNext(int index) {
    if (_pendingResourceSpecifications.empty() || _shouldAbortDownloading) return false;
    Downloader& downloader = _downloader[index];
    // The new record also sets `received` back to 0, which a retry in the same slot relies on.
    downloader = {std::move(_pendingResourceSpecifications.back())};
    _pendingResourceSpecifications.pop_back();
    // A refusal is posted to the loop, not reported at once, because download() has not yet
    // counted this slot and goOn() would count it down too early.
    if (isSecureAddress(downloader.file.resourceUrl))
        downloader.download = Http::current().download(downloader.file.resourceUrl,
                                                       Storage::getResourceHandle(downloader.file.relativePath),
                                                       {this, &ResourceDownloadManager::onDownloadProgress, index},
                                                       {this, &ResourceDownloadManager::onDownloadEnded, index});
    else
        Loop::current().post(Callable<>(this, &ResourceDownloadManager::onDownloadRefused, index));
    return true;
}

void ResourceDownloadManager::onDownloadProgress(std::uint64_t availableBytes, int index) {
    Downloader& downloader = _downloader[index];
    downloader.received += static_cast<double>(availableBytes);
    _totalBytesDownloaded += static_cast<double>(availableBytes);
    // More bytes than listed can't be the right file, so the rest isn't awaited: with a size of
    // 100, chunks of 90 and 20 stop it at 110.
    if (downloader.received > downloader.file.size) {
        downloader.download->cancel();
        return onError(index);
    }
    _signalBus.progress.dispatch(static_cast<std::uint32_t>(_totalBytesDownloaded),
                                 static_cast<std::uint32_t>(_totalBytesToDownload));
}

void ResourceDownloadManager::onDownloadEnded(const HttpDownload& download, int index) {
    if (download.failure() == HttpDownload::Failure::None)
        onDownloadCompleted(index);
    else
        onFailed(index, download.failure(), download.error());
}

void ResourceDownloadManager::onDownloadRefused(int index) {
    onFailed(index, HttpDownload::Failure::Security, "The address is not secure");
}

void ResourceDownloadManager::onDownloadCompleted(int index) {
    const auto& file = _downloader[index].file;
    const auto size = static_cast<double>(Files::current().size(Storage::getResourceHandle(file.relativePath)));
    // A transfer without failure may still have left a file of another length; only a matching one
    // enters the stored list.
    if (size != file.size) {
        CtraceHelper::addTrace("[Downloader] sizeMatchingError " + file.toString());
        return onError(index);
    }
    _storageResourceFile.addEntry(file);
    goOn(index);
}

void ResourceDownloadManager::onFailed(int index, HttpDownload::Failure failure, const std::string& error) {
    const std::string report = error + " ResourceFile: " + _downloader[index].file.toString();
    // What this file has received must be fetched again, so it is added to the missing bytes. With
    // 60 of 100 bytes loaded, 10 of them here, 40 + 10 = 50 are needed, and 50 or fewer free bytes
    // count as full.
    const bool isFull = failure == HttpDownload::Failure::File &&
                        Storage::get_spaceAvailable() <= get_missingBytes() + _downloader[index].received;
    CtraceHelper::addTrace("[Downloader] " + report);
    if (isFull)
        _signalBus.memoryWarning.dispatch();
    else
        _signalBus.logError.dispatch(report);
    onError(index);
}

// Tries the same file again at once, until it has failed too often.
void ResourceDownloadManager::onError(int index) {
    const Downloader& downloader = _downloader[index];
    // Takes this file's share out of the progress, or a retry would count it twice.
    _totalBytesDownloaded -= downloader.received;
    if (_retryCounter.countRetryFor(downloader.file.relativePath)) {
        // The end of the vector is where startNext() takes from, so goOn() picks this file up
        // first.
        _pendingResourceSpecifications.push_back(downloader.file);
    } else {
        _shouldAbortDownloading = true;
        _signalBus.unknownError.dispatch();
    }
    goOn(index);
}

void ResourceDownloadManager::goOn(int index) {
    if (startNext(index)) return;
    --_countRunningDownloader;
    checkAllCompleted();
}

void ResourceDownloadManager::checkAllCompleted() {
    if (_countRunningDownloader > 0) return;
    _retryCounter.flush();
    _downloader.clear();
    try {
        // Saved after an abort too, so the files that did arrive need not be fetched again. A
        // failed save is logged and doesn't change the result.
        ResourceFileSaver::save(Storage::getStorageResourceFileHandle(), _storageResourceFile);
    } catch (const FileError& error) {
        _signalBus.logError.dispatch(error.what());
    }
    // Comes last, since the listener may start the next set from within this call and fill the
    // slots and counters anew.
    _ended(!_shouldAbortDownloading);
}

}  // namespace korvadia
