#include "ui/dialogs/ExternalLinks.h"

#include "device/Window.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"

namespace korvadia {

void OpenLinkCommand::ask(const std::string& url, const std::string& headline, const std::string& text) {
    _url = url;
    auto data = make<DialogData>(headline, text, Callable<>(this, &OpenLinkCommand::onOpenLink));
    data->cancelCallback = {this, &OpenLinkCommand::onCancel};
    stay();
    _showDialog->dispatch(data);
}

void OpenLinkCommand::onOpenLink() {
    leave();
    Window::current().openAddress(_url);
}

void OpenExternalLinkCommand::execute(const std::string& url) {
    ask(url, _gettext("Open external content"),
        _gettext("This link leads to content external to the app and not owned by Dravenholt. There is the chance that "
                 "it is harmful and poses a risk to the security of your device.") +
            "\n\n" +
            _gettext("Never enter your Korvadia password or login details on a site not owned by Dravenholt.") +
            "\n\n" + _gettext("Do you still want to open this external content?"));
}

void OpenExternalLinkFromDravenholtCommand::execute(const std::string& url) {
    ask(url, _gettext("Forwarding"), _gettext("You will be forwarded to your browser."));
}

}  // namespace korvadia
