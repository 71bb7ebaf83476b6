/*
 * Shows groups of check boxes for notices or e-mails and sends the changes together when the
 * player presses Save. Ticks are collected in a helper that is built from the last settings
 * received. When new settings arrive, the helper is built again and the unsaved ticks are put back
 * into it. The page stays hidden until the first settings are there, because the helper doesn't
 * exist before that.
 */
#include <set>

#include "messages/ViewStates.h"
#include "screens/settings/SettingsPage.h"

namespace korvadia {

// What the world tells the player by notices, reports and e-mail. Changes are only sent when the player saves.
class PlayerSettingsGroupScreen : public SettingsPage {
public:
    PlayerSettingsGroupScreen(std::string title, const std::vector<SettingsGroupVO>& groups)
        : SettingsPage(std::move(title)) {
        for (const auto& group : groups) {
            auto* const part = addGroup();
            addText(group.description, part);
            for (const auto& [label, propertyID] : group.settings)
                _checks.push_back(addCheck(
                    label, propertyID,
                    [this](FormCheck& check) {
                        // A box stays in this set until Save is pressed, even if the player puts
                        // it back to its earlier state. Whether the button is enabled is decided
                        // by the helper and not by this set.
                        _unsaved.insert(&check);
                        _edit->updateProperty(check.id, check.get_isSelected());
                        _save->set_isEnabled(_edit->get_changeOccured());
                    },
                    part));
        }
        _save = addButton(_gettext("Save"), [this] {
            // Cleared before the dispatch, so that settings arriving in answer to it decide what
            // the boxes show. Otherwise the saved boxes would still count as unsaved and would
            // override the answer.
            _unsaved.clear();
            saveSignal.dispatch(_edit->get_updatedSettings());
        });
        // Keeps the boxes out of reach until set_playerSettings() has filled _edit. Their
        // callbacks dereference it without a test.
        _contentContainer->set_visible(false);
    }

    // Keeps the changes that the player hasn't saved yet.
    void set_playerSettings(const PlayerSettings& settings) {
        // A new helper drops all collected changes, so the loop has to enter the unsaved ones
        // again. Other boxes take over the received value, without a dispatch, as that would mark
        // them as unsaved.
        _edit.emplace(settings);
        for (auto* check : _checks)
            if (_unsaved.contains(check))
                _edit->updateProperty(check->id, check->get_isSelected());
            else
                check->setSelectedWithoutChangeDispatchTo(_edit->getPropertyValue(check->id));
        _save->set_isEnabled(_edit->get_changeOccured());
        _contentContainer->set_visible(true);
    }

    Signal<const JsonValue&> saveSignal;

private:
    std::vector<FormCheck*> _checks;
    std::set<const FormCheck*> _unsaved;
    KorvaButton* _save;
    std::optional<UpdatePlayerSettingsHelper> _edit;
};

struct NotificationSettingsScreen : PlayerSettingsGroupScreen {
    NotificationSettingsScreen()
        : PlayerSettingsGroupScreen(_gettext("Notifications"), PlayerSettingsModel::get_notificationSettingGroups()) {}
};

// The model gives a single group here, so the braces wrap it in a vector for the shared
// constructor.
struct EmailNotificationSettingsScreen : PlayerSettingsGroupScreen {
    EmailNotificationSettingsScreen()
        : PlayerSettingsGroupScreen(_gettext("Email notifications"),
                                    {PlayerSettingsModel::get_emailNotificationSettingGroups()}) {}
};

template <class View>
class PlayerSettingsGroupScreenMediator : public SettingsMediator<View> {
    void onRegister() override {
        SettingsMediator<View>::onRegister();
        // Both signals bring settings and are handled alike. After a failed save the boxes thus
        // show the settings that come with the error.
        for (const auto event :
             {PlayerSettingsSignalMap::SETTINGS_AVAILABLE, PlayerSettingsSignalMap::SAVE_SETTINGS_ERROR})
            this->_signals->add(event, this,
                                [this](const PlayerSettings& settings) { this->_view->set_playerSettings(settings); });
        this->_view->saveSignal.add(this,
                                    [this](const JsonValue& changes) { this->_settings->savePlayerSettings(changes); });
        // Comes last, so that the listeners are in place before the settings are requested and
        // even an immediate answer reaches the view.
        this->waitFor([this] { this->_settings->getPlayerSettings(); });
    }
    void onDispose() override { this->_settings->copySettingsToLocalStore(); }
};

void wirePlayerSettingsGroupScreens(Wiring& wiring) {
    wiring.holderScreen<NotificationSettingsScreen, PlayerSettingsGroupScreenMediator<NotificationSettingsScreen>>(
        ViewStates::SETTINGS, SettingsScreens::NOTIFICATIONS);
    wiring.holderScreen<EmailNotificationSettingsScreen,
                        PlayerSettingsGroupScreenMediator<EmailNotificationSettingsScreen>>(
        ViewStates::SETTINGS, SettingsScreens::EMAIL_NOTIFICATIONS);
}

}  // namespace korvadia
