#pragma once

#include "core/Mediator.h"
#include "device/WebView.h"
#include "messages/ErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "server/errors/ErrorManager.h"
#include "ui/Kit.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

// A web page in the overlay frame. Where the device shows none inside the game, the page opens in the player's browser.
class BaseWebViewScreen : public BaseOverlayFrameScreen {
public:
    BaseWebViewScreen();

    virtual std::string getWindowTitle() const { return "Web view window"; }
    void set_url(std::string url) { change(_url, std::move(url)); }  // an empty address loads nothing
    void set_stageWebView(WebView& webView);
    void closePage();  // the system's view would cover a dialog
    void set_isHidden(bool isHidden);

    void dispose() override;

protected:
    void initialize() override { set_title(getWindowTitle()); }
    void refreshLayout() override;

private:
    WebView* _webView = nullptr;
    LayoutGroup* _browserNote;
    std::string _url;
};

// Base of the screen's mediators: gives the screen the web view. A subclass sets the address, at once or when the
// player is led there.
template <class View>
class BaseWebViewMediator : public Mediator {
protected:
    void onRegister() override {
        _view->set_stageWebView(WebView::current());
        _showDialog->add(this, [this] { _view->closePage(); });
        // Hides the web view while an error's notice is shown, which the web view would cover.
        const auto giveWay = [this] { _view->set_isHidden(_errors->get_isShowing()); };
        _error->add(this, giveWay);
        _errorRespond->add(this, giveWay);
    }

    Inject<View> _view;

private:
    Inject<ErrorSignal> _error;
    Inject<ErrorNotificationRespondSignal> _errorRespond;
    Inject<ErrorManager> _errors;
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
