#pragma once

#include "controls/LayoutGroup.h"
#include "models/account/LoginNavigationTarget.h"
#include "models/account/World.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class AccountForm;
class FrameWithShader;
class KorvaButton;
class LoadingScreen;
class OrnamentedPaperFrame;
struct Market;

// The steps of the login, in front of the loading screen's picture. One step is shown at a time, on paper or in a
// panel.
class LoginScreen : public LayoutGroup, public INavigationScreen, public ILocalizable {
public:
    static constexpr EventId<const LoginNavigationTarget&> NAVIGATE{"NAVIGATE"};
    static constexpr EventId<> MARKETS_BUTTON_TRIGGERED{"MARKETS_BUTTON_TRIGGERED"};

    LoginScreen();

    void navigate(const Ref<NavigationChain>& chain) override;
    void onChangeLanguage() override;
    void set_selectedMarket(const Market& market);
    AccountForm* get_form() const;  // null: no form is shown

    void showStart();
    void showLogin(const std::string& playerName);
    void showRegister();
    void showLoader();
    // If one of these panels is already open, it stays as it is.
    void showPlayedWorldSelection(const WorldListModel::Worlds& worlds);
    void showMarketSelection();
    void showForgotPassword();
    void showAccountDeleted(const std::string& playerName);

protected:
    void draw() override;

private:
    void showOnPaper(Ref<Control> content, bool hasBackButton);
    void showInPanel(Ref<Control> content, const std::string& title, const char* closeButtonStyle);
    void showParts(const DisplayObject* shown);

    LoadingScreen* _backdrop;
    KorvaButton* _marketButton;
    OrnamentedPaperFrame* _frame;
    FrameWithShader* _panel;
};

}  // namespace korvadia
