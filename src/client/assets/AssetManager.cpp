#include "assets/AssetManager.h"

#include <stdexcept>
#include <utility>

#include "foundation/CtraceHelper.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"

namespace korvadia {

BaseTextureAtlas* AssetManager::loadTextureAtlas(Atlas& atlas, const AtlasClient& callback) {
    if (atlas.loaded && !atlas.get_used()) _disposableAtlases.remove(&atlas);
    preloadTextureAtlas(atlas);
    return atlas.addClient(callback);
}

void AssetManager::preloadTextureAtlas(Atlas& atlas) {
    if (atlas.loaded || atlas.loading) return;
    atlas.loading = true;
    auto& loader = _loaders.getInstance();
    loader.onItemCompleteSignal.add(this, &AssetManager::onStackItemLoaded);
    loader.onItemFailedSignal.add(this, &AssetManager::onStackItemFailed);
    loader.loadTextureAtlas(&atlas);
}

int AssetManager::unloadAtlas(Atlas* atlas, const AtlasClient& callback) {
    if (!atlas || !atlas->get_used())
        throw std::logic_error(
            "Error: unloadAsset called, but asset is not in use! Make sure that unloadAsset is only called, when you "
            "previously requested this asset! asset:" +
            (atlas ? atlas->id : std::string()));
    atlas->removeClient(callback);
    if (atlas->loaded && !atlas->get_used()) _disposableAtlases.push_back(atlas);
    return atlas->get_refCount();
}

void AssetManager::onStackItemLoaded(Atlas& atlas) {
    atlas.loading = false;
    atlas.loaded = true;
    if (!atlas.get_used()) _disposableAtlases.push_back(&atlas);
    disposeAtlases();
    ++_currentlyUsedAtlases;
    atlas.notifyAndRemoveClients();
}

void AssetManager::onStackItemFailed(Atlas& atlas, const std::exception& error) {
    atlas.loading = false;
    _logErrorSignals->logError(error, JsonValue::object().set("atlas", atlas.id));
    if (!std::exchange(_isDamageTold, true)) _criticalError->dispatch(LoadATFAtlasError());
    atlas.notifyAndRemoveClients();
}

void AssetManager::disposeAtlases() {
    while (_currentlyUsedAtlases + 1 > MAX_ATLAS_COUNT) {
        if (_disposableAtlases.empty())
            return CtraceHelper::addTrace("Need to dispose asset, but none marked for disposal");
        const Ref<Atlas> idle = _disposableAtlases.front();
        _disposableAtlases.pop_front();
        --_currentlyUsedAtlases;
        idle->dispose();
    }
}

}  // namespace korvadia
