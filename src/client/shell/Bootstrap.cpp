/*
 * Takes the application from its wired context to the login. The error panel and themes come
 * first, then the textures are indexed and preloaded, further files are downloaded, and the
 * network model is initialized. Most steps end in a callback that begins the next one. A failure
 * while indexing or while starting the download shows a notice whose button repeats that step.
 * Failures to read downloaded files are offered another try once and then passed over.
 */
#include "shell/Bootstrap.h"

#include "assets/AssetManager.h"
#include "assets/TextureIdDictionary.h"
#include "assets/download/DownloadController.h"
#include "assets/download/DownloadReporter.h"
#include "assets/download/Storage.h"
#include "core/Loop.h"
#include "device/WebView.h"
#include "foundation/Config.h"
#include "foundation/Wiring.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "models/push/PushNotificationsService.h"
#include "navigation/ViewstateManager.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/api/NetworkConnectivityModel.h"
#include "server/errors/ErrorLogModel.h"
#include "server/errors/ErrorManager.h"
#include "shell/ApplicationContext.h"
#include "shell/ApplicationRoot.h"
#include "shell/FontManager.h"
#include "shell/SentryDebugUi.h"
#include "ui/KorvaTheme.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/loading/LoadingScreen.h"
#include "ui/notices/ErrorPanel.h"

namespace korvadia {

namespace {

// An error whose notice offers another try.
class LoadPicturesError : public AError {
public:
    explicit LoadPicturesError(Callable<> retry)
        : AError("ERROR", "ERROR_WHILE_LOADING", {{"RETRY", ErrorNotificationButtonData::BUTTON_TARGET_CALLBACK}}),
          _retry(std::move(retry)) {}
    // Called for the notice's button, whose target is the callback.
    void callCallback() override { _retry(); }

private:
    Callable<> _retry;
};

}  // namespace

Bootstrap::Bootstrap() = default;
Bootstrap::~Bootstrap() = default;

void Bootstrap::execute() {
    auto& injector = _context->injector;
    auto* const errors =
        new ErrorPanel(*_contextView->errorUisContainer, injector.get<ErrorNotificationRespondSignal>());
    injector.mapOwned(errors);
    // Has to precede startLoading(), whose failures are shown by way of the error signal.
    _errorManager->ini(*errors, WebView::current());
    FontManager::registerFonts();
    injector.mapOwned(new KorvaTheme(*_contextView, injector.get<Looks>()));
    injector.mapOwned(new KorvaFormTheme(*_contextView));
    // The steps that follow end in callbacks on this object, so the command has to outlast
    // execute(). The matching leave() comes with the answer to the last request.
    stay();
    startLoading();
}

void Bootstrap::startLoading() {
    try {
        // Indexing comes before all else in this method, so a retry after its failure repeats none
        // of the steps below.
        indexTextures();
    } catch (const std::exception& error) {
        _textureIds->initialize({});  // the error's panel has to do without pictures
        // removes the splash, which would cover the panel
        _contextView->raise(LoadingScreen::ON_LOADING_SCREEN_INITIALIZED);
        return failed(error, &Bootstrap::startLoading);
    }
    _viewManager->initialize(*_contextView);
    // Added before the preloading begins, so that its end can't be missed.
    _assetManager->get_onLoadingCompleteSignal().addOnce(this, &Bootstrap::preloadComplete);
    _textureIds->preload();
    preloadMapAtlases();
    if (KorvaDeviceCapabilities::isAndroid) _push->setupFirebase();
    if (KorvaDeviceCapabilities::isIOS) _push->setupPushNotifications();
    _bootstrapComplete->dispatch();
    if (_assetManager->get_isLoading()) return;
    // With nothing loading there is no end to wait for, so the next step is called directly. If
    // the listener stayed, a later load would run that step a second time.
    _assetManager->get_onLoadingCompleteSignal().remove(this, &Bootstrap::preloadComplete);
    preloadComplete();
}

void Bootstrap::indexTextures() {
    const File installation{File::Application, ""};
    auto files = FileDictionary::of(installation, KorvaTheme::get_baseTexturePath());
    files.merge(FileDictionary::of(installation, KorvaTheme::get_mapTexturePath()));
    // The ids read the files first, because the next line moves the dictionary away.
    _textureIds->initialize(files);
    _assetManager->setFileDictionary(std::move(files));
}

// A missing atlas is only logged, and the others are still preloaded.
void Bootstrap::preloadMapAtlases() {
    for (const auto name : TextureIdDictionary::NEEDED_MAP_ATLASES)
        if (const auto atlas = _textureIds->getAtlas(name))
            _assetManager->preloadTextureAtlas(*atlas);
        else
            _logErrorSignals->logMessage("The map's atlas is missing: " + std::string(name));
}

// The pointer names the step to repeat, so the button resumes there and not at the very beginning.
// The notice calls back into this object, which must still exist by then.
void Bootstrap::failed(const std::exception& error, void (Bootstrap::*retry)()) {
    _logErrorSignals->logError(error);
    _errorSignal->dispatch(make<LoadPicturesError>(Callable<>(this, retry)));
}

// Catches only what is thrown while the download is being set up and started. What goes wrong with
// reading the files later is handled in downloaderComplete().
void Bootstrap::preloadComplete() {
    try {
        download();
    } catch (const std::exception& error) {
        failed(error, &Bootstrap::preloadComplete);
    }
}

void Bootstrap::download() {
    const std::string density(KorvaDeviceCapabilities::dpiType);
    // The list of files depends on the screen's density: a dpiType of "abc" would read
    // resource_files/abc.json. A retry comes through here again and replaces the downloader.
    _downloader = std::make_unique<DownloadController>(File{File::Application, "resource_files/" + density + ".json"});
    _downloadReporter = _context->injector.make<DownloadReporter>(*_downloader);
    // Listens before run(), so even a download that ends at once is noticed.
    _downloader->get_signalBus().complete.addOnce(this, &Bootstrap::downloaderComplete);
    _downloader->run();
}

// If downloaded files can't be read, a notice offers to fetch them again, but only once. After that, the login follows
// without them.
void Bootstrap::downloaderComplete() {
    try {
        showDownloaded();
    } catch (const std::exception& error) {
        // The exchange returns the flag's old value. At the first failure that is false, so the
        // notice is shown and the method ends. At the second it is true, so the error is logged
        // and the start goes on.
        if (!std::exchange(_hasFetchedAgain, true)) return failed(error, &Bootstrap::fetchAgain);
        _logErrorSignals->logError(error);
    }
    // Posted to the loop, so the downloader's signal has finished its call before the next step
    // begins.
    Loop::current().post(Callable<>(this, &Bootstrap::initializeNetworkModel));
}

void Bootstrap::fetchAgain() {
    try {
        Files::current().remove(Storage::getStorageResourceFileHandle());
    } catch (const FileError& error) {
        // If the stored files can't be removed, that is logged and the download is still tried.
        _logErrorSignals->logError(error);
    }
    preloadComplete();
}

// Both the ids and the asset manager's files must learn of the downloads. The two were filled by
// indexTextures(), and this adds to them.
void Bootstrap::showDownloaded() {
    const auto downloaded = _downloader->get_listedFiles();
    _textureIds->loadFiles(downloaded);
    _assetManager->getFileDictionary().merge(downloaded, true);
}

void Bootstrap::initializeNetworkModel() {
    _network->initialize({this, &Bootstrap::onNetworkModelInitialized}, Config::DEACTIVATE_CONNECTIVITY_CHECK);
}

void Bootstrap::onNetworkModelInitialized() {
    // The login doesn't wait for this answer: onLoadingComplete() is called right after the
    // request is made.
    _apiService->doApiCall(ApiRequest("ApiSentry", "getMobileLoggingDsn")
                               .toMaster()
                               .onSuccess(this, &Bootstrap::onGetMobileLoggingDsnSuccess)
                               .onFailure(this, &Bootstrap::onGetMobileLoggingDsnFail));
    _viewManager->onLoadingComplete();
    if (Config::IS_SENTRY_TEST_BUTTON_ACTIVE) _contextView->foregroundContainer->add<SentryDebugUi>();
}

void Bootstrap::onGetMobileLoggingDsnSuccess(Json result) {
    leave();
    // A null result is accepted, and the error log is then not initialized from here.
    if (!result.isNull()) _errorLog->initializeByMaster(result);
}

}  // namespace korvadia
