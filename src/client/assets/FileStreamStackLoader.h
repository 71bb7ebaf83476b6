#pragma once

#include <deque>
#include <memory>
#include <stdexcept>
#include <vector>

#include "assets/Atlas.h"
#include "assets/FileDictionary.h"

namespace korvadia {

class FileStreamStackLoaders;

// Brings atlases into the GPU, one after another.
class FileStreamStackLoader : public Listener {
public:
    static constexpr int MAX_RETRIES = 5;

    explicit FileStreamStackLoader(FileStreamStackLoaders& pool) : _pool(pool) {}

    void loadTextureAtlas(Ref<Atlas> atlas);
    int get_waiting() const { return static_cast<int>(_loadingQueue.size()); }

    Signal<Atlas&> onItemCompleteSignal;
    Signal<Atlas&, const std::exception&> onItemFailedSignal;  // the atlas's picture can't be read

private:
    void loadNext();
    void onRead(FileBytes& bytes);
    void onUploaded();
    void fail(const std::exception& error);
    void failLater(const std::string& message);
    void onUnreadable(std::string message);
    void goOn();

    FileStreamStackLoaders& _pool;
    std::deque<Ref<Atlas>> _loadingQueue;
    Ref<Atlas> _currentAtlas;
    Ref<AtfPicture> _picture;
    bool _loading = false;
    int _retriesLeft = MAX_RETRIES;
};

// All loaders, which work at the same time. The progress counts from the moment when they last had nothing to do.
class FileStreamStackLoaders {
public:
    FileStreamStackLoaders();

    FileStreamStackLoader& getInstance();  // the loader for the next atlas
    bool get_isLoading() const { return _busyInstances > 0; }

    Signal<> onLoadingStartedSignal;
    Signal<int, int> onLoadingProgressUpdateSignal;  // completed and queued
    Signal<> onLoadingCompleteSignal;

    FileDictionary fileDictionary;  // kept for the asset manager

private:
    friend class FileStreamStackLoader;
    void begin();
    void count();
    void end();

    std::vector<std::unique_ptr<FileStreamStackLoader>> _pool;
    int _busyInstances = 0;
    int _totalLoadingCount = 0;
    int _currentLoadingCount = 0;
};

struct LoadATFAtlasError : std::runtime_error {
    LoadATFAtlasError();
};

}  // namespace korvadia
