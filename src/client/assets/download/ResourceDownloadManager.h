#pragma once

#include "assets/download/ResourceFile.h"
#include "device/Http.h"
#include "foundation/RetryCounter.h"

namespace korvadia {

struct SignalBusAdapter;

// Fetches files into the storage folder, some at a time, and adds those that have arrived whole to the stored list.
class ResourceDownloadManager : public Listener {
public:
    // When nothing is under way any more, `ended` hears whether all files have arrived.
    ResourceDownloadManager(SignalBusAdapter& signalBus, Callable<bool> ended)
        : _signalBus(signalBus), _ended(std::move(ended)) {}

    void download(int maxPoolSize, std::vector<ResourceSpecification> resourceSpecifications,
                  ResourceFile storageResourceFile);
    bool get_isDownloading() const { return _countRunningDownloader > 0; }

private:
    struct Downloader {
        ResourceSpecification file;
        Ref<HttpDownload> download;
        double received = 0;
    };

    bool startNext(int downloader);
    void onDownloadProgress(std::uint64_t availableBytes, int downloader);
    void onDownloadEnded(const HttpDownload& download, int downloader);
    void onDownloadRefused(int downloader);
    void onDownloadCompleted(int downloader);
    void onFailed(int downloader, HttpDownload::Failure failure, const std::string& error);
    void onError(int downloader);
    void goOn(int downloader);
    void checkAllCompleted();
    double get_missingBytes() const { return _totalBytesToDownload - _totalBytesDownloaded; }

    SignalBusAdapter& _signalBus;
    Callable<bool> _ended;
    RetryCounter _retryCounter;
    ResourceFile _storageResourceFile;
    std::vector<ResourceSpecification> _pendingResourceSpecifications;  // the last one is fetched next
    std::vector<Downloader> _downloader;
    int _countRunningDownloader = 0;
    double _totalBytesToDownload = 0;
    double _totalBytesDownloaded = 0;
    bool _shouldAbortDownloading = false;
};

}  // namespace korvadia
