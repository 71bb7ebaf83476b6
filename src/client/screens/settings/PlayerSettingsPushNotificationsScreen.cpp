/*
 * Shows the push notification settings: a main switch, boxes for events, a delay in minutes and a
 * points limit for attacks. All changes leave through one signal with a state, a key and a number,
 * and the mediator sends them on and counts them. Answers refresh the whole page, except for a
 * number that is being edited. A typed number is handled by a timer once the field loses focus,
 * and it waits until no finger is down, so that a box tapped in the same touch sends its change
 * first.
 */
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "screens/settings/SettingsPage.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/choices/NumberField.h"

namespace korvadia {

// The push notifications. Each change is sent at once, and the answer brings all settings.
class PlayerSettingsPushNotificationsScreen : public SettingsPage {
public:
    PlayerSettingsPushNotificationsScreen() : SettingsPage(_gettext("Push notifications")) {
        _active = addSwitch(_gettext("Enable push notifications"), "active");
        addText(_gettext("Select the events for which you would like to get push notifications:"));
        addEvent(_gettext("Attacks"), "incoming_attack", &PlayerSettings::get_isPushForIncomingAttack);
        addEvent(_gettext("Troop training completed"), "unit_completed", &PlayerSettings::get_isPushForUnitCompleted);
        addEvent(_gettext("The building is completed"), "building_completed",
                 &PlayerSettings::get_isPushForBuildingCompleted);
        addEvent(_gettext("All buildings completed"), "building_all_completed",
                 &PlayerSettings::get_isPushForAllBuildingsCompleted);
        addEvent(_gettext("Research completed"), "research_completed", &PlayerSettings::get_isPushForResearchCompleted);
        addEvent(_gettext("New island quest"), "island_quest_emerged",
                 &PlayerSettings::get_isPushNotificationForIslandQuestsActive);
        addEvent(_gettext("New message received"), "new_message",
                 &PlayerSettings::get_isPushNotificationForNewMessageActive);
        addDelay();
        addPointsCutoff();
        // Shown by set_playerSettings(), so the player can't change values that haven't been
        // loaded.
        _contentContainer->set_visible(false);
    }

    void set_playerSettings(const PlayerSettings& settings) {
        // Stored before the slider is moved, so that sendDelay() compares with what the server has
        // and doesn't send a received delay back.
        _delay = settings.get_pushNotificationMinuteDelay();
        const int points = settings.get_pushNotificationPointsCutoff();
        _active->setSelectedWithoutChangeDispatchTo(settings.get_isPushNotificationsActive());
        // Calls the getter that was stored with the box through a pointer to a member function.
        for (const auto& [check, isOn] : _events) check->setSelectedWithoutChangeDispatchTo((settings.*isOn)());
        // a number that the player is typing, or is about to type, isn't overwritten
        if (!_isCutoffNew && !isEdited(*_points, _pointsLeft)) {
            // The limit has no separate flag in the settings: 0 means none. With 500 the box is
            // ticked and the field shows 500; with 0 the box is empty and the field hidden.
            _cutoff->setSelectedWithoutChangeDispatchTo(points > 0);
            _points->set_number(points);
            setShown(*_points, points > 0);
        }
        if (!isEdited(*_minutes, _minutesLeft)) {
            _minutes->set_number(_delay);
            _slider->get_slider()->set_value(_delay);
        }
        // Has to come after _active is set, because follow() reads its state.
        for (const auto& event : _events) follow(*event.check);
        follow(*_cutoff);
        _contentContainer->set_visible(true);
    }

    Signal<bool, const std::string&, int> pushNotificationTypeActivatedSignal;

private:
    static constexpr int LONGEST_DELAY = 10;

    // Keeps a box together with the getter for its state, so that one loop can refresh all events.
    struct EventCheck {
        FormCheck* check;
        bool (PlayerSettings::*isOn)() const;
    };

    FormCheck* addSwitch(std::string label, std::string_view key) {
        return addCheck(std::move(label), key, [this](FormCheck& check) {
            // The state is sent twice, as the flag and as the number, where true becomes 1 and
            // false 0. The main switch uses this too, and the other rows fade or light up only
            // when the answer reaches set_playerSettings().
            pushNotificationTypeActivatedSignal.dispatch(check.get_isSelected(), check.id, check.get_isSelected());
        });
    }
    void addEvent(std::string label, std::string_view key, bool (PlayerSettings::*isOn)() const) {
        _events.push_back({addSwitch(std::move(label), key), isOn});
    }
    NumberField* addNumber(const char* name, int maxChars, Timer& left) {
        auto* const field = addCentred<NumberField>(*_contentContainer);
        field->set_name(name);
        field->set_maxChars(maxChars);
        field->set_width(scaled(200));
        // The timer is captured by reference and is a member of this page, like the field. Leaving
        // the field starts it instead of sending directly, which gives the handler the chance to
        // wait for the end of a touch.
        field->on(FOCUS_OUT, this, [&left] { left.start(0); });
        return field;
    }
    // The running timer matters as much as the focus: between leaving the field and the handler's
    // work, the typed number isn't sent yet, and an answer arriving then would overwrite it.
    static bool isEdited(const NumberField& field, const Timer& left) { return field.hasFocus() || left.isRunning(); }

    void addDelay() {
        addText(_gettext("Delay push notifications by minutes:"));
        _minutes = addNumber("minutes", 2, _minutesLeft);
        _slider = addSlider(LONGEST_DELAY);
        // During a drag the field only follows the slider. The delay is sent when the drag ends or
        // a button is pressed, so a drag from 2 to 8 makes one request and not one for each step.
        _slider->on(CHANGE, this, [this] { _minutes->set_number(toInt(_slider->get_slider()->get_value())); });
        _slider->get_slider()->on(END_INTERACTION, this, &PlayerSettingsPushNotificationsScreen::sendDelay);
        _slider->on(ExtendedSlider::BUTTON_TRIGGERED, this, &PlayerSettingsPushNotificationsScreen::sendDelay);
    }
    // Handles typed minutes. While the screen is touched it starts the timer again and looks
    // later. Then it cuts the number to the longest delay: 45 becomes 10 in the field and on the
    // slider. The slider has to be set before sendDelay(), which takes its value from there.
    void onMinuteDelayInputChangedHandler() {
        if (isTouched()) return _minutesLeft.start(50);
        const int minutes = std::min(_minutes->get_number(), LONGEST_DELAY);
        _minutes->set_number(minutes);
        _slider->get_slider()->set_value(minutes);
        sendDelay();
    }
    void sendDelay() {
        const int minutes = toInt(_slider->get_slider()->get_value());
        // exchange() stores the new delay and returns the old one. If 5 is followed by 5, nothing
        // is sent; if it is followed by 8, _delay becomes 8 and 8 is sent.
        if (std::exchange(_delay, minutes) == minutes) return;
        pushNotificationTypeActivatedSignal.dispatch(true, std::string(PlayerSettings::PUSH_MINUTE_DELAY), minutes);
    }

    void addPointsCutoff() {
        _cutoff = addCheck(_gettext("Don't notify me of attacks from accounts with total points lower than:"),
                           PlayerSettings::PUSH_POINTS_CUTOFF, [this](FormCheck& check) {
                               _isCutoffNew = check.get_isSelected();
                               setShown(*_points, _isCutoffNew);
                               // Ticking the box sends nothing yet, as a limit without a number
                               // has no meaning. The field appears, and the change is sent once a
                               // number has been entered.
                               if (_isCutoffNew) return;
                               _points->set_number(0);
                               // A number typed just before may still be waiting for its timer. It
                               // is dropped here, so that only the removal of the limit is sent,
                               // with false and 0.
                               _pointsLeft.stop();
                               sendPoints();
                           });
        _points = addNumber("points", 7, _pointsLeft);
    }
    void onPointsChangedHandler() {
        if (isTouched()) return _pointsLeft.start(50);
        // If the box is no longer ticked, its callback has already sent the removal, and there is
        // no limit to send.
        if (_cutoff->get_isSelected()) sendPoints();
    }
    void sendPoints() {
        // From here on, answers may update the box and the field again. With the box ticked and
        // 500 in the field, the signal carries true, the id of the box and 500.
        _isCutoffNew = false;
        pushNotificationTypeActivatedSignal.dispatch(_cutoff->get_isSelected(), _cutoff->id, _points->get_number());
    }

    // While a finger is down, the number isn't sent yet: the touch may become a tap on a check box, whose change has to
    // go first.
    bool isTouched() const { return get_stage() && !get_stage()->touches().empty(); }

    // Makes a box faint and untouchable while push notifications are off. Its own tick stays as it
    // is, so the player's selection is still visible.
    void follow(FormCheck& check) {
        check.set_alpha(_active->get_isSelected() ? 1 : 0.3);
        check.allow(Flaw::faint);
        check.set_touchable(_active->get_isSelected());
    }

    FormCheck *_active, *_cutoff;
    std::vector<EventCheck> _events;
    NumberField *_minutes, *_points;
    ExtendedSlider* _slider;
    int _delay = 0;             // the delay on the server, or the one that was last sent
    bool _isCutoffNew = false;  // whether the limit was just ticked, and has no number yet
    Timer _minutesLeft{this, &PlayerSettingsPushNotificationsScreen::onMinuteDelayInputChangedHandler};
    Timer _pointsLeft{this, &PlayerSettingsPushNotificationsScreen::onPointsChangedHandler};
};

class PlayerSettingsPushNotificationsScreenMediator : public SettingsMediator<PlayerSettingsPushNotificationsScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        _signals->add(PlayerSettingsSignalMap::PUSH_SETTINGS_AVAILABLE, this, [this](const PlayerSettings& settings) {
            // These settings may have been requested before a change that is still under way, and
            // showing them would undo the player's tick. They are skipped, as the answer to that
            // change brings all settings anyway.
            if (_changesUnderWay == 0) _view->set_playerSettings(settings);
        });
        _signals->add(PlayerSettingsSignalMap::PUSH_NOTIF_TYPE_ACTIVATION_CHANGED, this,
                      [this](const PlayerSettings& settings) {
                          // With several changes under way, only the answer to the last one is
                          // shown, since earlier ones may lack the later changes.
                          if (isLastAnswer()) _view->set_playerSettings(settings);
                      });
        _view->pushNotificationTypeActivatedSignal.add(this, [this](bool isActive, const std::string& key, int value) {
            // Raised before the request, so that both listeners above already see this change as
            // under way.
            ++_changesUnderWay;
            _settings->changePushNotificationSetting(isActive, key, value);
        });
        // Requests the settings after all listeners are added; their arrival is what makes the
        // page visible.
        waitFor([this] { _settings->getPushNotificationSettings(); });
    }
    void onDispose() override { _settings->copySettingsToLocalStore(); }
};

void wirePlayerSettingsPushNotificationsScreen(Wiring& wiring) {
    wiring.holderScreen<PlayerSettingsPushNotificationsScreen, PlayerSettingsPushNotificationsScreenMediator>(
        ViewStates::SETTINGS, SettingsScreens::PUSH_NOTIFICATIONS);
}

}  // namespace korvadia
