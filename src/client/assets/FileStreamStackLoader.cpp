#include "assets/FileStreamStackLoader.h"

#include <algorithm>

#include "core/Loop.h"
#include "device/Memory.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

LoadATFAtlasError::LoadATFAtlasError()
    : runtime_error(
          _gettext("An error occurred while loading a texture. Please restart the app. If the error persists, "
                   "reinstall the app!")) {}

void FileStreamStackLoader::loadTextureAtlas(Ref<Atlas> atlas) {
    _loadingQueue.push_back(std::move(atlas));
    ++_pool._totalLoadingCount;
    if (!_loading) loadNext();
}

void FileStreamStackLoader::loadNext() {
    if (!std::exchange(_loading, true)) _pool.begin();
    _currentAtlas = std::move(_loadingQueue.front());
    _loadingQueue.pop_front();
    const auto& file = _currentAtlas->atfFile;
    if (!file) return failLater("No atf file specified for " + _currentAtlas->id + " ! Check downloader excludes.");
    const std::string missing = "File " + file->url() + " does not exist";
    if (!Files::current().exists(*file)) return failLater(missing);
    Files::current().openLater(*file, {this, &FileStreamStackLoader::onRead},
                               {this, &FileStreamStackLoader::onUnreadable, "File " + file->url() + " can't be read"});
}

void FileStreamStackLoader::onRead(FileBytes& bytes) {
    try {
        _picture = make<AtfPicture>(bytes, Callable<>(this, &FileStreamStackLoader::onUploaded));
    } catch (const std::exception&) {
        if (--_retriesLeft == 0) return fail(LoadATFAtlasError());
        _loadingQueue.push_front(std::move(_currentAtlas));
        loadNext();
    }
}

void FileStreamStackLoader::onUploaded() {
    _currentAtlas->atlas = make<BaseTextureAtlas>(_currentAtlas->id, std::move(_picture), _currentAtlas->xml);
    _pool.count();
    onItemCompleteSignal.dispatch(*_currentAtlas);
    goOn();
}

// In a later turn, as the caller only becomes a client of the atlas after this call.
void FileStreamStackLoader::failLater(const std::string& message) {
    const Callable<> call(this, &FileStreamStackLoader::onUnreadable, message);
    Loop::current().post([call] { call(); });
}

void FileStreamStackLoader::onUnreadable(std::string message) { fail(FileError(message)); }

// Deletes a downloaded file, so that it is fetched anew at the next start.
void FileStreamStackLoader::fail(const std::exception& error) {
    const auto& file = _currentAtlas->atfFile;
    if (file && file->root == File::Storage) Files::current().removeLater(*file);
    _pool.count();
    onItemFailedSignal.dispatch(*_currentAtlas, error);
    goOn();
}

void FileStreamStackLoader::goOn() {
    _retriesLeft = MAX_RETRIES;
    if (!_loadingQueue.empty()) return loadNext();
    _currentAtlas = nullptr;
    _loading = false;
    _pool.end();
}

FileStreamStackLoaders::FileStreamStackLoaders() {
    const int instances = KorvaDeviceCapabilities::isAndroid ? 1 : 4;
    for (int i = 0; i < instances; ++i) _pool.push_back(std::make_unique<FileStreamStackLoader>(*this));
}

FileStreamStackLoader& FileStreamStackLoaders::getInstance() {
    return **std::ranges::min_element(_pool, {}, [](auto& loader) { return loader->get_waiting(); });
}

void FileStreamStackLoaders::begin() {
    if (++_busyInstances == 1) onLoadingStartedSignal.dispatch();
}

void FileStreamStackLoaders::count() {
    ++_currentLoadingCount;
    onLoadingProgressUpdateSignal.dispatch(_currentLoadingCount, _totalLoadingCount);
}

void FileStreamStackLoaders::end() {
    if (--_busyInstances > 0) return;
    _busyInstances = _currentLoadingCount = _totalLoadingCount = 0;
    onLoadingCompleteSignal.dispatch();
    Loop::current().background(returnFreeMemory, [] {});  // the files were large
}

}  // namespace korvadia
