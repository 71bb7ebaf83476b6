/*
 * One screen class serves six welcome pages, and its texts and banner come from the row of
 * CollectionSkin that fits the screen's id and skin. Its mediator marks the welcome as seen on the
 * running event.
 */
#include "foundation/Wiring.h"
#include "messages/ViewStates.h"
#include "models/happenings/HappeningModel.h"
#include "screens/events/CollectionSkins.h"

namespace korvadia {

// The welcome screen of all events that are played on the web site. The screen's id tells which event it is for.
class CollectionWelcomeScreen : public BaseInterstitialScreen {
public:
    // Looked up afresh at each call, so nothing has to be updated when the skin changes.
    const CollectionSkin& get_look() const { return CollectionSkin::ofWelcome(get_screenID(), skin); }

private:
    const IInterstitialTexts& getEventTexts() const override { return get_look().texts; }
    std::string getImageTextureName() const override { return get_look().welcomeBanner; }
};

class CollectionWelcomeScreenMediator : public BaseInterstitialScreenMediator {
    void onRegister() override {
        const auto event = _happenings->get_activeHappening();
        // The running event may be missing or of another type than this page, and then it must not
        // be marked.
        if (event && event->type == _view->get_look().type) event->rememberWelcome();
    }

    Inject<CollectionWelcomeScreen> _view;
};

void wireCollectionWelcomeScreens(Wiring& wiring) {
    // A path added here also needs a row in the table with the id of its screen.
    for (const auto& path : {ViewStates::CAMPAIGN_WELCOME_SCREEN, ViewStates::CRAFTING_WELCOME_SCREEN,
                             ViewStates::GRID_EVENT_WELCOME_SCREEN, ViewStates::MISSIONS_WELCOME_SCREEN,
                             ViewStates::ROTA_EVENT_WELCOME_SCREEN, ViewStates::TURN_OVER_TOKEN_WELCOME_SCREEN})
        wiring.screen<CollectionWelcomeScreen>(path);
    wiring.mediator<CollectionWelcomeScreen, CollectionWelcomeScreenMediator>();
}

}  // namespace korvadia
