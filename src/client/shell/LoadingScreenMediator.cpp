/*
 * Drives the bar of the loading screen from two sources, the loading of pictures and the download.
 * Each source reports through its own signal and updates its own fraction, and both end in
 * updateLoadingBar(), which makes one value of them. A third signal shows or hides the bar. When
 * the screen goes, the application root is told.
 */
#include "assets/AssetManager.h"
#include "assets/ScreenWatcher.h"
#include "foundation/Wiring.h"
#include "messages/LoadingSignals.h"
#include "messages/ViewStates.h"
#include "shell/ApplicationRoot.h"
#include "ui/loading/LoadingScreen.h"

namespace korvadia {

class LoadingScreenMediator : public Mediator {
public:
    LoadingScreenMediator();
    ~LoadingScreenMediator() override;
    void preRegister() override;
    void onRegister() override;
    void onRemove() override;

private:
    void onUpdateLoadingBarFromAssetManager(int loadedCount, int queuedCount);
    void onUpdateLoadingBarFromDownloader(std::uint32_t bytesLoaded, std::uint32_t totalBytes);
    void onShowLoadingBarSignalDispatched(bool visible);
    void updateLoadingBar();

    std::unique_ptr<ScreenWatcher> _watcher;
    double _atlasFraction = 0, _downloadFraction = 0;

    Inject<ApplicationRoot> _application;
    Inject<AssetManager> _assetManager;
    Inject<DownloaderProgressSignal> _downloaderProgress;
    Inject<LoadingScreen> _view;
    Inject<ShowLoadingBarSignal> _showLoadingBar;
};

LoadingScreenMediator::LoadingScreenMediator() = default;
LoadingScreenMediator::~LoadingScreenMediator() = default;

// The watcher is made here, ahead of the work in onRegister(), and lives until onRemove().
void LoadingScreenMediator::preRegister() { _watcher = std::make_unique<ScreenWatcher>(*_view); }

void LoadingScreenMediator::onRegister() {
    _assetManager->get_onLoadingProgressUpdateSignal().add(this,
                                                           &LoadingScreenMediator::onUpdateLoadingBarFromAssetManager);
    _downloaderProgress->add(this, &LoadingScreenMediator::onUpdateLoadingBarFromDownloader);
    _showLoadingBar->add(this, &LoadingScreenMediator::onShowLoadingBarSignalDispatched);
    if (_view->get_visible()) _view->dispatchScreenLoadedEvent();  // also when no picture had to wait
}

// The splash ends with the loading screen at the latest.
void LoadingScreenMediator::onRemove() {
    _watcher = nullptr;
    _application->bubble(LoadingScreen::ON_LOADING_SCREEN_INITIALIZED);
}

void LoadingScreenMediator::onUpdateLoadingBarFromAssetManager(int loadedCount, int queuedCount) {
    // The cast comes before the division, as whole numbers would give 0 until the end: 3 of 4
    // pictures make 0.75.
    _atlasFraction = static_cast<double>(loadedCount) / queuedCount;
    updateLoadingBar();
}

void LoadingScreenMediator::onUpdateLoadingBarFromDownloader(std::uint32_t bytesLoaded, std::uint32_t totalBytes) {
    _downloadFraction = static_cast<double>(bytesLoaded) / totalBytes;
    updateLoadingBar();
}

void LoadingScreenMediator::onShowLoadingBarSignalDispatched(bool visible) { _view->showLoadingBar(visible); }

void LoadingScreenMediator::updateLoadingBar() {
    // Until the download reports progress the pictures count alone, since otherwise the bar would
    // stop at half when there is nothing to download. Pictures at 0.6 with no download show 0.6;
    // with the download at 0.5 they show 0.55.
    _view->updateLoadingBar(_downloadFraction == 0 ? _atlasFraction : (_downloadFraction + _atlasFraction) * 0.5);
}

void wireLoadingScreen(Wiring& wiring) { wiring.screen<LoadingScreen, LoadingScreenMediator>(ViewStates::LOADING); }

}  // namespace korvadia
