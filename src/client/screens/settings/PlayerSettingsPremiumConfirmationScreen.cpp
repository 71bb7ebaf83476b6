/*
 * Lets the player choose which uses of gold ask for a confirmation. The mediator first has the
 * view create a hidden row for each possible use, and later settings tick the rows and show those
 * that the current world uses. A tick is sent at once and counted as under way. Answers to changes
 * are shown only when the last one is in, so an early answer can't flip back a box that was ticked
 * after it.
 */
#include "messages/ViewStates.h"
#include "models/contest/KorvathlonTexts.h"
#include "models/happenings/HappeningModel.h"
#include "models/wheel/WheelTexts.h"
#include "screens/settings/SettingsPage.h"
#include "server/FeatureModel.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/GoldSpending.h"

namespace korvadia {

// For which spendings of gold the player wants to be asked. The page lists only what this world offers.
class PlayerSettingsPremiumConfirmationScreen : public SettingsPage {
public:
    struct Questions {
        // These depend on running events and on features of the world. They default to false, so a
        // flag that isn't given adds no rows.
        bool isWheelHappeningActive = false, isKorvathlonHappeningActive = false, isPremiumExchangeActive = false;
    };

    PlayerSettingsPremiumConfirmationScreen() : SettingsPage(_gettext("Premium use")) {
        addText(
            _gettext("operation purpose |Choose in which instances a confirmation request should be displayed when "
                     "using gold:"));
        // The rows get a group of their own because they are added later, by addQuestions().
        _rows = addGroup();
    }

    // Separate from the constructor because the mediator has to find out first what is active. It
    // has to run once and before the first settings arrive: set_playerSettings() only visits rows
    // that exist, and a second call would add them all again. The order of the calls is the order
    // on the page.
    void addQuestions(const Questions& further) {
        using Gold = GoldSpending;
        add(Gold::BUY_OR_EXTEND_ADVISOR, _gettext("Activate or extend advisor's services"));
        add(Gold::BUILDING_BUILD_COST_REDUCTION, _gettext("Build at reduced costs"));
        add(Gold::HALVE_CURE_TIME, _gettext("Heal hero"));
        add(Gold::BUILDING_BUILD_TIME, _gettext("Halve construction times of buildings"));
        add(Gold::UNIT_BUILD_TIME, _gettext("Halve recruitment times"));
        add(Gold::RESEARCH_BUILD_TIME, _gettext("Halve research time "));
        add(Gold::BUY_HERO_SLOT, _gettext("Unlock hero slot"));
        add(Gold::CALL_NEW_HEROES, _gettext("Rotate offered heroes"));
        add(Gold::EXTEND_POWER, _gettext("Extend Divine Powers"));
        add(Gold::CHANGE_ISLAND_QUEST, _gettext("Rotate island quest"));
        add(Gold::BUY_INVENTORY_SLOT, _gettext("Add new inventory slot"));
        add(Gold::CELEBRATE_OLYMPIC_GAMES, _gettext("Hold Olympic Games"));
        add(Gold::IMMEDIATE_CALL_PHOENICIAN_SALESMAN, _gettext("Summon Phoenician merchant"));
        add(Gold::BUY_VACATION_DAYS, _gettext("Buy additional vacation days"));
        add(Gold::ACCEPT_GOLD_TRADE, _gettext("Accept gold offer"));
        add(Gold::OFFER_GOLD_TRADE, _gettext("Create gold offer"));
        if (further.isWheelHappeningActive) {
            add(Gold::ADVENT_BUY_SPIN, WheelTexts::settingSpinConfitmation());
            add(Gold::ADVENT_BUY_REFILL, WheelTexts::settingRefillConfirmation());
        }
        if (further.isKorvathlonHappeningActive) {
            add(Gold::KORVATHLON_EXTRA_ATTEMPT, KorvathlonTexts::settingAttemptText());
            add(Gold::KORVATHLON_RESET_SKILLS, KorvathlonTexts::settingResetSkillsText());
            add(Gold::KORVATHLON_TRAINING_BOOST, KorvathlonTexts::settingsTrainingBoostPayment());
            add(Gold::KORVATHLON_BUY_SLOT, KorvathlonTexts::settingsSlotOpenPayment());
        }
        add(Gold::INSTANT_BUY_BUILDINGS, _gettext("Complete building"));
        add(Gold::INSTANT_BUY_UNITS, _gettext("Complete recruiting"));
        add(Gold::INSTANT_BUY_TECHNOLOGIES, _gettext("Complete research"));
        add(Gold::INSTANT_BUY_HERO_HEAL, _gettext("Heal hero"));
        if (further.isPremiumExchangeActive)
            add(Gold::PREMIUM_EXCHANGE_CONFIRM_ORDER, _gettext("Gold exchange purchase order"));
    }

    void set_playerSettings(const PlayerSettings& settings) {
        // A type that is missing from the map counts as false. The lookup uses find() because
        // operator[] can't be used on a const map.
        const auto isSet = [](const PlayerSettings::Hints& hints, const std::string& type) {
            const auto found = hints.find(type);
            return found != hints.end() && found->second;
        };
        // Two maps are read for each row: premiumSettings gives the tick, and
        // premiumSettingsCurrentWorldUsage says whether the row is shown. A type that is true in
        // the first but missing from the second is ticked and yet hidden. Both are set anew each
        // time, so a row can also disappear again when later settings no longer list it.
        for (auto* check : _checks) {
            check->setSelectedWithoutChangeDispatchTo(isSet(settings.premiumSettings, check->id));
            setShown(*check, isSet(settings.premiumSettingsCurrentWorldUsage, check->id));
        }
    }

    Signal<bool, const std::string&> premiumConfirmationTypeActivatedSignal;

private:
    // The type serves as the id of the box. It is the key for both maps in set_playerSettings()
    // and is sent along with a change, so it has to match the names used in the settings.
    void add(const char* type, std::string label) {
        const auto tell = [this](FormCheck& check) {
            premiumConfirmationTypeActivatedSignal.dispatch(check.get_isSelected(), check.id);
        };
        _checks.push_back(addCheck(std::move(label), type, tell, _rows));
        // Hidden at first, as only the settings tell whether this world uses the type.
        setShown(*_checks.back(), false);
    }

    LayoutGroup* _rows;
    std::vector<FormCheck*> _checks;
};

class PlayerSettingsPremiumConfirmationWindowsScreenMediator
    : public SettingsMediator<PlayerSettingsPremiumConfirmationScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // The wheel takes precedence: if both events are active, the flags become true and false,
        // and only the rows of the wheel are added.
        const bool isWheelActive = _happenings->isWheelHappeningActive();
        _view->addQuestions(
            {.isWheelHappeningActive = isWheelActive,
             .isKorvathlonHappeningActive = !isWheelActive && _happenings->isFullKorvathlonHappeningActive(),
             .isPremiumExchangeActive = _features->isPremiumExchangeActive});
        _signals->add(PlayerSettingsSignalMap::SETTINGS_AVAILABLE, this,
                      [this](const PlayerSettings& settings) { _view->set_playerSettings(settings); });
        // If the player ticks two boxes quickly, the first answer may not contain the second
        // change yet. Showing it would untick the second box for a moment, so the view waits for
        // the last answer.
        _signals->add(PlayerSettingsSignalMap::PREMIUM_CONFIRMATION_SETTING_CHANGED, this,
                      [this](const PlayerSettings& settings) {
                          if (isLastAnswer()) _view->set_playerSettings(settings);
                      });
        _view->premiumConfirmationTypeActivatedSignal.add(this, [this](bool isAsked, const std::string& type) {
            // Counted before the request, so that the count is right even if the answer arrives
            // during the call.
            ++_changesUnderWay;
            _settings->changePremiumConfirmationSetting(isAsked, type);
        });
        // An empty usage map is taken as a sign that the confirmation settings haven't been read
        // yet, and they are then requested. Showing the page from such settings would leave every
        // row hidden. Otherwise the general request is enough. The listeners above are already in
        // place in both cases.
        waitFor([this] {
            const bool areHintsRead = !_settings->get_playerSettings().premiumSettingsCurrentWorldUsage.empty();
            areHintsRead ? _settings->getPlayerSettings() : _settings->getPremiumConfirmationSettings();
        });
    }
    void onDispose() override { _settings->copySettingsToLocalStore(); }

    Inject<FeatureModel> _features;
    Inject<HappeningModel> _happenings;
};

void wirePlayerSettingsPremiumConfirmationScreen(Wiring& wiring) {
    wiring
        .holderScreen<PlayerSettingsPremiumConfirmationScreen, PlayerSettingsPremiumConfirmationWindowsScreenMediator>(
            ViewStates::SETTINGS, SettingsScreens::PREMIUM_USE);
}

}  // namespace korvadia
