/*
 * Declares a mediator that joins the progress of pictures and download for the loading screen,
 * keeping the last fraction of each between signals.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class ApplicationRoot;
class AssetManager;
class DownloaderProgressSignal;
class LoadingScreen;
class LoadingUISignal;
class ScreenWatcher;
class ShowLoadingBarSignal;

class LoadingScreenMediator : public Mediator {
public:
    LoadingScreenMediator();
    // Needs a definition where ScreenWatcher is complete, as the unique pointer deletes it.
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
    // Both start at 0, so either source can report first and the other simply adds nothing yet.
    double _atlasFraction = 0, _downloadFraction = 0;

    Inject<ApplicationRoot> _application;
    Inject<AssetManager> _assetManager;
    Inject<DownloaderProgressSignal> _downloaderProgress;
    Inject<LoadingUISignal> _loader;
    Inject<LoadingScreen> _view;
    Inject<ShowLoadingBarSignal> _showLoadingBar;
};

}  // namespace korvadia
