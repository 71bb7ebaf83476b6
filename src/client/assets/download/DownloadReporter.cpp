/*
 * Turns the signals of the download bus into progress, log messages and questions to the player. A
 * question stays open from ask() until answer(), which starts a new pass with the consent that the
 * question stood for. A dialog that ends without an answer is noticed through its data's
 * destructor: if it never came on show it is asked again after a delay, and if the player closed
 * it a pass starts without consent. Each dialog has a number, so that the end of an old one can't
 * disturb its successor.
 */
#include "assets/download/DownloadReporter.h"

#include <cstdio>

#include "assets/download/DownloadController.h"
#include "assets/download/Requirements.h"
#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/LoadingSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"

namespace korvadia {

// Reports when the dialog has closed, also without an answer.
struct DownloadReporter::Question : DialogData {
    Question(std::string headline, std::string text, Callable<> answered, Callable<> ended)
        : DialogData(std::move(headline), std::move(text), std::move(answered)), ended(std::move(ended)) {
        isCancelShown = false;
        confirmText = _gettext("OK");
    }
    // Runs when the last reference to the data goes, whichever way the dialog ended.
    ~Question() override { ended(); }

    const Callable<> ended;
};

DownloadReporter::DownloadReporter(DownloadController& controller) : _run(&controller, &DownloadController::run) {
    auto& bus = controller.get_signalBus();
    bus.progress.add(this, &DownloadReporter::onProgress);
    bus.memoryWarning.add(this, &DownloadReporter::onMemoryWarning);
    bus.mobileConnection.add(this, &DownloadReporter::onNoWifiConnection);
    bus.unknownError.add(this, &DownloadReporter::onUnknownError);
    bus.logError.add(this, &DownloadReporter::logError);
}

void DownloadReporter::onProgress(std::uint32_t bytesLoaded, std::uint32_t totalBytesToBeLoaded) {
    _progress->dispatch(bytesLoaded, totalBytesToBeLoaded);
}

void DownloadReporter::logError(const std::string& error) { _logErrorSignals->logMessage(error); }

void DownloadReporter::onMemoryWarning() {
    ask(_gettext("Error"),
        _gettext("You don't have enough free memory and some additional content requires loading. Try again?"));
}

void DownloadReporter::onNoWifiConnection(double downloadSize) {
    if (!Requirements::hasConnection()) return onNoConnection();
    char megabytes[32];
    // For example, 1572864 bytes give "1.50".
    std::snprintf(megabytes, sizeof megabytes, "%.2f", downloadSize / 1024 / 1024);
    ask(_gettext("No Wi-Fi available"),
        _gettext("You're almost done! You just need to load some more content. Turn on the Wi-Fi in your phone's "
                 "settings or use your mobile data connection.") +
            "\n" + _gettext("Download size: %1s MB", StringUtils::withDecimalSign(megabytes)),
        true);
}

void DownloadReporter::onUnknownError() {
    // A missing connection is named as such, so the general text is left for other causes.
    if (!Requirements::hasConnection()) return onNoConnection();
    ask(_gettext("Error"),
        _gettext("An unknown error occurred while loading additional content. Would you like to try again?"));
}

void DownloadReporter::onNoConnection() {
    ask(_gettext("No Internet connection"),
        _gettext("You are not currently connected to the Internet and some more content requires loading. Try again?"));
}

// Asks only one question at a time: the answer starts a pass, which asks what is still open.
void DownloadReporter::ask(std::string headline, std::string text, bool mobileOverride) {
    // A second question is dropped, not queued. When the device is full, for instance, the warning
    // about memory may be followed by an unknown error for the same file, and the player sees only
    // the first.
    if (std::exchange(_isOpen, true)) return;
    _headline = std::move(headline);
    _text = std::move(text);
    _mobileOverride = mobileOverride;
    show();
}

void DownloadReporter::show() {
    // If the dialog is refused, its data is destroyed before the dispatch statement is over, so
    // onEnded still finds this flag set. Data that is kept ends later and finds it cleared.
    _isShowing = true;
    _showDialog->dispatch(make<Question>(_headline, _text, Callable<>(this, &DownloadReporter::answer),
                                         Callable<>(this, &DownloadReporter::onEnded, ++_number)));
    _isShowing = false;
}

// Called when the question's dialog has ended: with an answer, by the back key, or because another dialog was open.
void DownloadReporter::onEnded(int number) {
    // After an answer the question is no longer open, or the new pass has already asked another.
    // If question 1 was confirmed and question 2 is open, the end of 1 doesn't match _number and
    // is ignored.
    if (!_isOpen || number != _number) return;
    _isDropped = _isShowing;
    _later.start(_isDropped ? ASK_AGAIN_DELAY : 0);
}

void DownloadReporter::onLater() {
    if (_isDropped) return show();
    _mobileOverride = false;  // closing the dialog agrees to nothing
    answer();
}

void DownloadReporter::answer() {
    // Closes the question before the pass starts, as the pass may ask the next one straight away
    // and ask() would drop it. A second answer to the same question does nothing.
    if (!std::exchange(_isOpen, false)) return;
    _later.stop();
    _run(_mobileOverride);
}

}  // namespace korvadia
