#include "shell/LoadingScreenMediator.h"

#include "assets/AssetManager.h"
#include "assets/ScreenWatcher.h"
#include "dialogs/LoadingUISignal.h"
#include "shell/ApplicationRoot.h"
#include "shell/LoadingScreen.h"
#include "shell/LoadingSignals.h"

namespace korvadia {

LoadingScreenMediator::LoadingScreenMediator() = default;
LoadingScreenMediator::~LoadingScreenMediator() = default;

void LoadingScreenMediator::preRegister() { _watcher = std::make_unique<ScreenWatcher>(*_view, &*_loader); }

void LoadingScreenMediator::onRegister() {
    _assetManager->get_onLoadingProgressUpdateSignal().add(this,
                                                           &LoadingScreenMediator::onUpdateLoadingBarFromAssetManager);
    _downloaderProgress->add(this, &LoadingScreenMediator::onUpdateLoadingBarFromDownloader);
    _showLoadingBar->add(this, &LoadingScreenMediator::onShowLoadingBarSignalDispatched);
    if (_view->get_visible()) _view->dispatchScreenLoadedEvent();  // also when no picture had to wait
}

// The splash never outlives it.
void LoadingScreenMediator::onRemove() {
    _watcher = nullptr;
    _application->bubble(LoadingScreen::ON_LOADING_SCREEN_INITIALIZED);
}

void LoadingScreenMediator::onUpdateLoadingBarFromAssetManager(int loadedCount, int queuedCount) {
    _atlasFraction = static_cast<double>(loadedCount) / queuedCount;
    updateLoadingBar();
}

void LoadingScreenMediator::onUpdateLoadingBarFromDownloader(std::uint32_t bytesLoaded, std::uint32_t totalBytes) {
    _downloadFraction = static_cast<double>(bytesLoaded) / totalBytes;
    updateLoadingBar();
}

void LoadingScreenMediator::onShowLoadingBarSignalDispatched(bool visible) { _view->showLoadingBar(visible); }

void LoadingScreenMediator::updateLoadingBar() {
    _view->updateLoadingBar(_downloadFraction == 0 ? _atlasFraction : (_downloadFraction + _atlasFraction) * 0.5);
}

}  // namespace korvadia
