#pragma once

#include <list>

#include "assets/FileStreamStackLoader.h"
#include "core/Inject.h"

namespace korvadia {

class CriticalErrorSignal;
class LogErrorSignals;

// Decides which atlases are in the GPU. An atlas without clients stays until its room is needed.
class AssetManager : public Listener {
public:
    static constexpr int MAX_ATLAS_COUNT = 40;

    // Counts one reference for the client. Gives the atlas if it is loaded; otherwise the client is called when it is.
    BaseTextureAtlas* loadTextureAtlas(Atlas& atlas, const AtlasClient& callback);
    int unloadAtlas(Atlas* atlas, const AtlasClient& callback);  // gives the number of references that remain
    void preloadTextureAtlas(Atlas& atlas);                      // loads the atlas for nobody yet: counts no reference

    Signal<>& get_onLoadingStartedSignal() { return _loaders.onLoadingStartedSignal; }
    Signal<int, int>& get_onLoadingProgressUpdateSignal() { return _loaders.onLoadingProgressUpdateSignal; }
    Signal<>& get_onLoadingCompleteSignal() { return _loaders.onLoadingCompleteSignal; }
    bool get_isLoading() const { return _loaders.get_isLoading(); }
    int countHeldAtlases() const { return _currentlyUsedAtlases - static_cast<int>(_disposableAtlases.size()); }

    FileDictionary& getFileDictionary() { return _loaders.fileDictionary; }
    void setFileDictionary(FileDictionary dictionary) { _loaders.fileDictionary = std::move(dictionary); }

private:
    void onStackItemLoaded(Atlas& atlas);
    void onStackItemFailed(Atlas& atlas, const std::exception& error);
    void disposeAtlases();

    Inject<CriticalErrorSignal> _criticalError;
    Inject<LogErrorSignals> _logErrorSignals;
    FileStreamStackLoaders _loaders;
    std::list<Ref<Atlas>> _disposableAtlases;  // loaded and held by nobody, the longest idle first
    int _currentlyUsedAtlases = 0;             // loaded, held or not
    bool _isDamageTold = false;                // once is enough for the player
};

}  // namespace korvadia
