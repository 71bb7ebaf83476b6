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

// Tells the player and the developers how a download goes. If it needs the player's consent, a dialog asks for it; the
// dialog's button starts the next pass.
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
    bool _isOpen = false;     // a question waits for the player's answer
    bool _isShowing = false;  // the question's dialog was asked for, and may be on show
    bool _isDropped = false;  // the dialog was dropped, as another was open
    int _number = 0;          // of the dialog
    Timer _later{this, &DownloadReporter::onLater};
};

}  // namespace korvadia
