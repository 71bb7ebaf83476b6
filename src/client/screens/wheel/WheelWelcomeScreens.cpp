/*
 * Provides two pop-ups for the wheel event, a welcome and a notice that it ends soon, and the
 * mediator that both share. Each screen supplies its texts and the key under which it is
 * remembered, while the base adds the picture and the button. On opening, the mediator stores the
 * event's end time under that key and connects the buttons to navigation.
 */
#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/ViewStates.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/wheel/WheelHappening.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelTexts.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/popups/PopUpWithPictureScreen.h"

namespace korvadia {

// Base of the pop-ups that announce the wheel, with a button to its calendar.
class WheelInterstitialScreen : public PopUpWithPictureScreen {
protected:
    WheelInterstitialScreen() { _buttonBottomPaddingFactor = 4; }

    // Subclasses set their texts first and then call this, since the call to
    // PopUpWithPictureScreen at its end comes after all strings are set.
    void refreshData() override {
        using Assets = WheelHappeningAssetConstants;
        _avatarString = Assets::getAssetName(Assets::AVATAR);
        _buttonString = _gettext(WheelTexts::current().openCalendarButton);
        PopUpWithPictureScreen::refreshData();
    }
    // Joins headline and body into one description with an empty line between them; the arguments
    // are text keys, translated here.
    void say(std::string_view title, std::string_view headline, std::string_view body) {
        _titleString = _gettext(title);
        _descriptionString = Markup(_gettext(headline) + "\n\n" + _gettext(body));
    }
    void refreshLayout() override {
        // The width is set before the base lays out the pop-up, so that the layout reckons with
        // it.
        _button->set_width(scaled(KorvaButton::SHORT_WIDTH));
        PopUpWithPictureScreen::refreshLayout();
    }
};

class WheelWelcomeScreen : public WheelInterstitialScreen {
public:
    // The mediator reads this name from its Screen parameter, so every screen used with it needs
    // one.
    static constexpr std::string_view SEEN_KEY = WheelHappening::WELCOME_KEY;

private:
    void refreshData() override {
        const WheelTexts& texts = WheelTexts::current();
        say(texts.eventTitle, texts.welcomeHeadline, texts.welcomeBody);
        WheelInterstitialScreen::refreshData();
    }
};

class WheelHappeningEndsSoonScreen : public WheelInterstitialScreen {
public:
    static constexpr std::string_view SEEN_KEY = WheelHappening::ENDS_SOON_KEY;

private:
    void refreshData() override {
        const WheelTexts& texts = WheelTexts::current();
        say(texts.endsSoonTitle, texts.endsSoonHeadline, texts.endsSoonBody);
        // Only this pop-up has a hint in addition to the description.
        _additionalHintString = _gettext(texts.endsSoonHint);
        WheelInterstitialScreen::refreshData();
    }
};

// Remembers the event as announced as soon as its pop-up is open.
template <class Screen>
class WheelInterstitialMediator : public BaseMediator<Screen> {
    void onRegister() override {
        Ref<ILargeIconHappening> event;
        // The event may run under either type. If both have one, that with the later end is taken;
        // if the ends are equal, the first type wins.
        for (const auto type : {DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL,
                                DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL_NWOT})
            if (const auto latest = _happenings->getLatestHappening(type);
                latest && (!event || event->get_endsAtMs() < latest->get_endsAtMs()))
                event = latest;
        // The end time tells one event from another under the same key. Without an event nothing
        // is stored, but the buttons still work.
        if (event) _seen->saveEventTimestamp(Screen::SEEN_KEY, event->get_endsAtMs());
        this->_view->closeUISignal.add(this, &WheelInterstitialMediator::close);
        this->_view->buttonPressedSignal.add(this, [this] {
            // The pop-up is closed first, and then the calendar is opened.
            close();
            _navigation->to(ViewStates::WHEEL_CALENDAR);
        });
    }
    void close() { _navigation->to(ViewStates::CLOSE_POP_UP_SCREEN); }

    Inject<HappeningModel> _happenings;
    Inject<NavigationSignal> _navigation;
    Inject<PersistentStorageEventHelper> _seen;
};

void wireWheelWelcomeScreens(Wiring& wiring) {
    wiring.popUp<WheelWelcomeScreen, WheelInterstitialMediator<WheelWelcomeScreen>>(ViewStates::WHEEL_WELCOME_SCREEN);
    // The mediator is instantiated for each screen, so each pop-up stores its own key.
    wiring.popUp<WheelHappeningEndsSoonScreen, WheelInterstitialMediator<WheelHappeningEndsSoonScreen>>(
        ViewStates::WHEEL_ENDS_SOON_SCREEN);
}

}  // namespace korvadia
