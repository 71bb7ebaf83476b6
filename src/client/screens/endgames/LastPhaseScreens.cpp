/*
 * Shows two messages from the late life of a world: one counts the days until the world closes,
 * the other tells that the age of wonders has begun. Each screen lays out its own text and
 * picture, and its mediator copies one model value into it in preRegister. The wiring at the end
 * ties each pair to a view state. The countdown also has an OK button, whose event bubbles up to
 * the mediator and leads back to the previous view.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/wonders/WondersModel.h"
#include "server/GameWorldModel.h"
#include "ui/Kit.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/navigation/BaseImageTextScreen.h"

namespace korvadia {

namespace {

const Markup PARAGRAPH = Markup::written("<br/><br/>");

}  // namespace

class WorldShutdownCounterStartedScreen : public BaseImageTextScreen {
public:
    static constexpr EventId<> OK_BUTTON_TRIGGERED{"OK_BUTTON_TRIGGERED"};  // bubbles

    WorldShutdownCounterStartedScreen() {
        _daysLeft->anchor().percentWidth(100);
        // Index 1 relies on the base class having put its picture at index 0.
        _scrollContainer->addChildAt(_daysLeft, 1);  // right below the picture
        auto* const button =
            _scrollContainer->add<KorvaButton>(_gettext("OK"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(345));
        button->set_customTriggered(OK_BUTTON_TRIGGERED);
    }

    // The number chooses the singular or plural text and also fills the placeholder, so 1 uses the
    // "day" form and 3 the "days" form.
    void set_daysCount(int days) {
        _daysLeft->set_text(_ngettext("This world will close it's gates in %s day!",
                                      "This world will close it's gates in %s days!", days));
    }

private:
    std::string getTitle() const override { return _gettext("World is closing"); }
    std::string getImageTextureName() const override { return "world_ending_banner_interstitial"; }
    Markup getScreenText() const override {
        return _gettext(
            "The end of this world is near! A few rulers are still doggedly defending the empires they have "
            "conquered. You can stay here and try to expand your empire until the last day, or use your battle "
            "hardened experience to build an even more powerful empire in a new world!");
    }

    const Ref<Label> _daysLeft = make<Label>("", Label::MULTILINE_BOLD_CENTERED_STYLE);
};

class WorldShutdownCounterStartedScreenMediator : public Mediator {
    // The count is copied once. Nothing here listens for a later change, so the label keeps this
    // number while the screen is open.
    void preRegister() override { _view->set_daysCount(_gameWorld->daysLeftUntilShutdown); }
    void onRegister() override {
        // The button sends its event upwards, so the mediator can listen on the view and needs no
        // access to the button itself.
        _view->on(WorldShutdownCounterStartedScreen::OK_BUTTON_TRIGGERED, this,
                  [this] { _navigate->to(ViewStates::BACK); });
    }

    Inject<GameWorldModel> _gameWorld;
    Inject<NavigationSignal> _navigate;
    Inject<WorldShutdownCounterStartedScreen> _view;
};

class WorldWondersStartedScreen : public BaseImageTextScreen {
public:
    WorldWondersStartedScreen() {
        auto picture = make<ImageWithBorder>("temple_of_artemis_at_ephesus_large");
        picture->set_imageScale(0.8);
        picture->set_touchable(false);
        // The picture is put in by hand at the top, because this class does not name a texture
        // through getImageTextureName as the countdown does.
        _scrollContainer->addChildAt(picture, 0);
    }

    // Already formatted for the player's language. It must be set before the text is asked for, or
    // the date in the first line stays empty.
    std::string startDate;

private:
    std::string getTitle() const override { return _gettext("Age of Wonders"); }
    Markup getScreenText() const override {
        return _gettext("Age of World Wonders start date: %1s", startDate) + PARAGRAPH +
               _gettext("Each island has construction sites that can now be used to build the Wonders of the World.") +
               PARAGRAPH +
               _gettext(
                   "All alliance members can participate in the construction of a World Wonder by providing resources. "
                   "Your alliance gets a unique bonus for each fully upgraded World Wonder. A special reward will be "
                   "given to the first alliance to control four of the seven World Wonders!");
    }
};

class WorldWondersStartedScreenMediator : public Mediator {
    void preRegister() override { _view->startDate = DateUtils::getLocalizedDate(_wonders->worldWondersAgeStartedAt); }

    Inject<WondersModel> _wonders;
    Inject<WorldWondersStartedScreen> _view;
};

void wireLastPhaseScreens(Wiring& wiring) {
    wiring.screen<WorldShutdownCounterStartedScreen, WorldShutdownCounterStartedScreenMediator>(
        ViewStates::WORLD_SHUTDOWN_COUNTER_STARTED_SCREEN);
    wiring.screen<WorldWondersStartedScreen, WorldWondersStartedScreenMediator>(
        ViewStates::WORLD_WONDER_STARTED_SCREEN);
}

}  // namespace korvadia
