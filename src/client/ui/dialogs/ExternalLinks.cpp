/*
 * Asks the player before a link is opened. Both commands pass their texts to ask, which puts the
 * url into a question and dispatches it to be shown. Nothing is opened on this way; that happens
 * in the question's confirm.
 */
#include "ui/dialogs/ExternalLinks.h"

#include "device/Window.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"

namespace korvadia {

namespace {

// A question that opens the link by itself: nobody has to wait for the answer.
struct LinkQuestion : DialogData {
    using DialogData::DialogData;
    void confirm() const override { Window::current().openAddress(url); }
    std::string url;
};

}  // namespace

void OpenLinkCommand::ask(const std::string& url, const std::string& headline, const std::string& text) {
    const auto question = make<LinkQuestion>(headline, text);
    // The question carries the url itself, so the command needs to keep nothing for the answer. It
    // has to be set before the dispatch hands the question on.
    question->url = url;
    _showDialog->dispatch(question);
}

void OpenExternalLinkCommand::execute(const std::string& url) {
    ask(url, _gettext("Open external content"),
        _gettext("This link leads to content external to the app and not owned by Dravenholt. There is the chance that "
                 "it is harmful and poses a risk to the security of your device.") +
            "\n\n" +
            _gettext("Never enter your Korvadia password or login details on a site not owned by Dravenholt.") +
            "\n\n" + _gettext("Do you still want to open this external content?"));
}

// Takes the same way through ask with a short notice. The texts don't depend on the url, so
// whoever picks the command also picks between warning and notice.
void OpenExternalLinkFromDravenholtCommand::execute(const std::string& url) {
    ask(url, _gettext("Forwarding"), _gettext("You will be forwarded to your browser."));
}

}  // namespace korvadia
