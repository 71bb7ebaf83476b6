/*
 * Shows support and data privacy pages in web views within the game and decides how the support
 * portal is opened. A page's address isn't fixed: the shared mediator asks the support model for
 * it on each navigation and loads it when the answer comes. The support command either navigates
 * to the web view, with the ticket inside the navigation chain, or asks for the address itself and
 * opens it as an external link.
 */
#include "core/Command.h"
#include "device/DeviceProfile.h"
#include "messages/ExternalLinkSignals.h"
#include "messages/ViewStates.h"
#include "models/player/SupportToolModel.h"
#include "server/GameWorldModel.h"
#include "ui/WaitingMediator.h"
#include "widgets/webview/BaseWebViewScreen.h"

namespace korvadia {

// Carries the ticket from the command to the screen's mediator. The ticket may be null.
struct SupportToolNavigationTarget : NavigationTarget {
    Ref<SupportTicketData> supportTicketData;
};

struct SupportToolScreen : BaseWebViewScreen {
    std::string getWindowTitle() const override { return _gettext("customer support|Support"); }
};

struct DataPrivacyScreen : BaseWebViewScreen {
    std::string getWindowTitle() const override { return _gettext("Window title, full label|Data privacy management"); }
};

// Asks for the page's address whenever the player comes here. If there are several questions, only the last answer
// counts. A page that is open already stays, as the player may be writing there.
template <class View>
class AskedPageMediator : public WaitingMediator<BaseWebViewMediator<View>> {
    using Base = WaitingMediator<BaseWebViewMediator<View>>;

    // Each navigation starts over with a closed page. _isOpen is checked inside the callback, so a
    // run that comes after the page has opened asks nothing and leaves the page alone. Each
    // question takes the next number, which comes back with its answer.
    void onRegister() override {
        Base::onRegister();
        this->_view->on(View::NAVIGATE, this, [this] {
            _isOpen = false;
            this->waitFor([this] {
                if (!_isOpen) ask(*this->_view->get_navigationChain(), {this, &AskedPageMediator::onUrl, ++_latest});
            });
        });
    }
    virtual void ask(const NavigationChain& chain, SupportToolModel::Answer answer) = 0;
    // If questions 1 and 2 are both out, _latest is 2 and the answer to 1 is dropped, whichever
    // comes first. An empty address leaves _isOpen false, so the callback may ask again.
    void onUrl(const std::string& url, int number) {
        if (number != _latest || url.empty()) return;
        _isOpen = true;
        this->_view->set_url(url);
    }

    int _latest = 0;
    bool _isOpen = false;

protected:
    Inject<SupportToolModel> _support;
};

class SupportToolScreenMediator : public AskedPageMediator<SupportToolScreen> {
    // The chain must carry a SupportToolNavigationTarget, as execute() builds it, because the
    // target is used without a check.
    void ask(const NavigationChain& chain, SupportToolModel::Answer answer) override {
        _support->requestSupportSessionUrl(chain.targetAs<SupportToolNavigationTarget>()->supportTicketData, answer);
    }
};

class DataPrivacyScreenMediator : public AskedPageMediator<DataPrivacyScreen> {
    void ask(const NavigationChain&, SupportToolModel::Answer answer) override {
        _support->createDataPrivacyManagementUrl(answer);
    }
};

// Opens the support portal. Devices that can't show web pages within the game open it in the browser.
class OpenSupportCommand : public Command {
public:
    // Without a web view the command has to wait for the address: stay() keeps it until
    // onUrlReceived() calls leave(), so the two belong together. Otherwise the screen asks for the
    // address itself and the command is done after the navigation. A ticket is optional and, if
    // present, also tells where the way back leads.
    void execute(const Ref<SupportTicketData>& ticket) {
        if (!isAbleToDisplayIngameWebview()) {
            stay();
            return _support->requestSupportSessionUrl(ticket, {this, &OpenSupportCommand::onUrlReceived});
        }
        const auto target = make<SupportToolNavigationTarget>();
        target->supportTicketData = ticket;
        const auto chain = make<NavigationChain>(ViewStates::SUPPORT_TOOL, target);
        if (ticket) chain->backNavigationObject = ticket->openedFrom;
        _navigate->dispatch(chain);
    }

private:
    static bool isAbleToDisplayIngameWebview() {
        return KorvaDeviceCapabilities::isAndroid || !DeviceProfile::current().hardware ||
               KorvaDeviceCapabilities::isIOSVersionEqualOrHigherThenGiven(9);
    }
    // If no address came, the game world's general support page is opened, so the player's tap
    // still leads somewhere.
    void onUrlReceived(const std::string& url) {
        leave();
        _openLink->dispatch(url.empty() ? _gameWorld->get_supportUrl() : url);
    }

    Inject<GameWorldModel> _gameWorld;
    Inject<NavigationSignal> _navigate;
    Inject<OpenExternalLinkFromDravenholtSignal> _openLink;
    Inject<SupportToolModel> _support;
};

void wireSupportScreens(Wiring& wiring) {
    wiring.screen<SupportToolScreen, SupportToolScreenMediator>(ViewStates::SUPPORT_TOOL);
    wiring.screen<DataPrivacyScreen, DataPrivacyScreenMediator>(ViewStates::DATA_PRIVACY_TOOL);
    wiring.command<OpenSupportSignal, OpenSupportCommand>();
}

}  // namespace korvadia
