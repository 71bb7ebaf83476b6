/*
 * Shows the welcome page and the end page of the contest, which share one screen class and differ
 * in their text. The mediator sets the current skin before the view is registered, and a
 * navigation target that names another skin can replace it later.
 */
#include "messages/ViewStates.h"
#include "models/contest/KorvathlonPageTarget.h"
#include "models/contest/KorvathlonSkinData.h"
#include "ui/Kit.h"
#include "widgets/events/BaseInterstitialScreen.h"

namespace korvadia {

class KorvathlonWelcomeScreen : public BaseInterstitialScreen {
public:
    void set_skinData(const KorvathlonSkinData& skin) {
        // Only the address is kept, so the skin must outlive the screen. It has to be set before
        // the title or the banner is asked for, as both read it without a check.
        _skin = &skin;
        _texts = {skin.eventName, skin.welcomeScreen};
    }
    void navigate(const Ref<NavigationChain>& chain) override {
        BaseInterstitialScreen::navigate(chain);
        const auto* const shown = KorvathlonSkinData::find(chain->targetAs<KorvathlonPageTarget>()->skin);
        // An unknown skin leaves the present one in place, and the same skin needs no second
        // build.
        if (!shown || shown == _skin) return;
        set_skinData(*shown);
        refresh();
    }

protected:
    const IInterstitialTexts& getEventTexts() const override { return _texts; }
    std::string getTitle() const override { return _gettext(_skin->eventName); }
    std::string getImageTextureName() const override { return _skin->getWelcomeBannerTexture(); }

    const KorvathlonSkinData* _skin = nullptr;

private:
    // Held as a member because getEventTexts hands out a reference to it.
    IInterstitialTexts _texts;
};

class KorvathlonEndScreen : public KorvathlonWelcomeScreen {
    Markup getScreenText() const override { return _markup(_skin->endScreen, marketUrl); }
};

template <class Screen>
class KorvathlonPageMediator : public BaseInterstitialScreenMediator {
    void preRegister() override {
        BaseInterstitialScreenMediator::preRegister();
        _view->set_skinData(_skins->get_skinData());
    }

    Inject<KorvathlonSkinDataFactory> _skins;
    Inject<Screen> _view;
};

void wireKorvathlonPageScreens(Wiring& wiring) {
    wiring.screen<KorvathlonWelcomeScreen, KorvathlonPageMediator<KorvathlonWelcomeScreen>>(
        ViewStates::KORVATHLON_WELCOME_SCREEN);
    wiring.screen<KorvathlonEndScreen, KorvathlonPageMediator<KorvathlonEndScreen>>(ViewStates::KORVATHLON_END_SCREEN);
}

}  // namespace korvadia
