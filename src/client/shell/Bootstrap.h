/*
 * Declares the start-up command and the signal for its completion. The work is cut into small
 * private steps, several of which take no arguments and so can be handed on as callbacks. What has
 * to outlast a single step, such as the downloader and its reporter, is kept in members.
 */
#pragma once

#include <memory>

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Json.h"

namespace korvadia {

class APIService;
class ApplicationContext;
class ApplicationRoot;
class AssetManager;
class BootstrapCompleteSignal;
class DownloadController;
class DownloadReporter;
class ErrorLogModel;
class ErrorManager;
class ErrorSignal;
class LogErrorSignals;
class NetworkConnectivityModel;
class PushNotificationsService;
class TextureIdDictionary;
class ViewstateManager;

// From an empty stage to the login.
class Bootstrap : public Command {
public:
    Bootstrap();
    // Defined out of line because the unique pointers below hold types that are only declared
    // here; deleting them needs the complete types.
    ~Bootstrap() override;
    void execute();

private:
    void indexTextures();
    void startLoading();
    void preloadMapAtlases();
    void preloadComplete();
    void download();
    void downloaderComplete();
    void fetchAgain();
    void showDownloaded();
    // The second argument is a step of this class, for example &Bootstrap::download, so the caller
    // hands over the way to try again together with the error.
    void failed(const std::exception& error, void (Bootstrap::*retry)());
    void initializeNetworkModel();
    void onNetworkModelInitialized();
    void onGetMobileLoggingDsnSuccess(Json result);
    // Goes straight to leave() and not through failed(), so no retry is offered for this request.
    void onGetMobileLoggingDsnFail() { leave(); }

    std::unique_ptr<DownloadController> _downloader;
    std::unique_ptr<DownloadReporter> _downloadReporter;
    bool _hasFetchedAgain = false;

    Inject<APIService> _apiService;
    Inject<AssetManager> _assetManager;
    Inject<ApplicationContext> _context;
    Inject<ApplicationRoot> _contextView;
    Inject<BootstrapCompleteSignal> _bootstrapComplete;
    Inject<ErrorLogModel> _errorLog;
    Inject<ErrorManager> _errorManager;
    Inject<ErrorSignal> _errorSignal;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<NetworkConnectivityModel> _network;
    Inject<PushNotificationsService> _push;
    Inject<TextureIdDictionary> _textureIds;
    Inject<ViewstateManager> _viewManager;
};

// The first screen stands, and the pictures are being loaded.
class BootstrapCompleteSignal : public Signal<> {};

}  // namespace korvadia
