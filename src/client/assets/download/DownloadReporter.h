#pragma once

#include <cstdint>
#include <string>

#include "core/Inject.h"
#include "core/Timer.h"

namespace korvadia {

class DownloadController;
class DownloaderProgressSignal;
class LogErrorSignals;
class ShowDialogSignal;

// Tells the player and the developers how a download goes. Where it needs the player, a dialog's only button starts the
// next pass.
class DownloadReporter : public Listener {
public:
    static constexpr double ASK_AGAIN_DELAY = 1000;  // ms

    explicit DownloadReporter(DownloadController& controller);

private:
    struct Question;

    void onProgress(std::uint32_t bytesLoaded, std::uint32_t totalBytesToBeLoaded);
    void onMemoryWarning();
    void onNoWifiConnection(double downloadSize);
    void onUnknownError();
    void onNoConnection();
    void logError(const std::string& error);

    void ask(std::string headline, std::string text, bool mobileOverride = false);
    void show();
    void onEnded(int number);
    void onLater();
    void answer();

    Inject<ShowDialogSignal> _showDialog;
    Inject<DownloaderProgressSignal> _progress;
    Inject<LogErrorSignals> _logErrorSignals;

    Callable<bool> _run;
    std::string _headline, _text;
    bool _mobileOverride = false;
    bool _isOpen = false;     // a question waits for its answer
    bool _isShowing = false;  // its dialog is on the way to the screen
    bool _isDropped = false;  // it did not get there
    int _number = 0;          // of the dialog
    Timer _later{this, &DownloadReporter::onLater};
};

}  // namespace korvadia
