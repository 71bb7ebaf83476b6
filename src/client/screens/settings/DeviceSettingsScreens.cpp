/*
 * Builds the audio, map and confirmation prompt pages of the settings and ties each to the
 * settings model through a mediator. A mediator first fills its page from the model and only then
 * listens to the page's signals, so filling a page stores nothing. After that, a tick or a moved
 * slider goes through a page signal to the mediator. Map and prompt changes are handed to a save
 * call one at a time. Audio changes are written to the settings in memory and passed to the sound
 * model at once, and reach the local store when the player logs out, the game may end or the page
 * is disposed of.
 */
#include <cmath>

#include "messages/LogoutSignals.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/player/Drafts.h"
#include "models/sound/SoundModel.h"
#include "screens/settings/SettingsPage.h"

namespace korvadia {

// Sound

class PlayerSettingsAudioScreen : public SettingsPage {
public:
    PlayerSettingsAudioScreen() : SettingsPage(_gettext("Audio settings")) {
        addHeading(_gettext("Background music"));
        // The callback uses _musicVolume, which is only assigned further down. That works because
        // the lambda captures this and reads the member when the box changes, not when it is
        // created. The sound effects box below depends on the same thing.
        _music = addCheck(_gettext("Turn on background music"), "music", [this](FormCheck& check) {
            bgMusicActivatedSignal.dispatch(check.get_isSelected());
            _musicVolume->set_isEnabled(check.get_isSelected());
        });
        _musicVolume = addVolume(bgVolumeSignal);
        addHeading(_gettext("Sound effects"));
        _sounds = addCheck(_gettext("Turn on sound effects"), "sounds", [this](FormCheck& check) {
            soundsActivatedSignal.dispatch(check.get_isSelected());
            // Sent after soundsActivatedSignal, so that the mediator has already switched the
            // sound model when the test click is requested. In the opposite order, the click for
            // turning sounds on would be requested while they are still off.
            testSoundSignal.dispatch();
            _soundVolume->set_isEnabled(check.get_isSelected());
        });
        _soundVolume = addVolume(soundsVolumeSignal);
        // The test click waits for the end of a drag, while CHANGE passes on the volume during it.
        // Playing it on CHANGE would give a burst of clicks. The slider's buttons report through
        // an event of their own, so they need the second listener.
        _soundVolume->get_slider()->on(END_INTERACTION, this, [this] { testSoundSignal.dispatch(); });
        _soundVolume->on(ExtendedSlider::BUTTON_TRIGGERED, this, [this] { testSoundSignal.dispatch(); });
    }

    void set_playerSettings(const PlayerSettings& settings) {
        show(*_music, *_musicVolume, settings.musicEnabled, settings.musicVolume);
        show(*_sounds, *_soundVolume, settings.soundsEnabled, settings.soundVolume);
    }

    Signal<bool> bgMusicActivatedSignal, soundsActivatedSignal;
    Signal<double> bgVolumeSignal, soundsVolumeSignal;  // from 0 to 1
    Signal<> testSoundSignal;

private:
    // Turns the slider's steps into the fraction that the signals carry: a slider at 35 dispatches
    // 0.35. The signal is captured by reference, so it has to live as long as the listener; both
    // callers pass a member of this page.
    ExtendedSlider* addVolume(Signal<double>& changed) {
        auto* const slider = addSlider(100);
        slider->on(CHANGE, this, [slider, &changed] { changed.dispatch(slider->get_slider()->get_value() / 100); });
        return slider;
    }
    // Setting the box without a dispatch skips its callback, so the slider has to be enabled or
    // disabled here as well. Rounding is needed because the stored fraction may not be exact: 0.29
    // * 100 gives slightly less than 29 in floating point, and std::round brings it back to 29.
    static void show(FormCheck& check, ExtendedSlider& slider, bool isOn, double volume) {
        check.setSelectedWithoutChangeDispatchTo(isOn);
        slider.get_slider()->set_value(std::round(volume * 100));
        slider.set_isEnabled(isOn);
    }

    FormCheck *_music, *_sounds;
    ExtendedSlider *_musicVolume, *_soundVolume;
};

class PlayerSettingsAudioScreenMediator : public SettingsMediator<PlayerSettingsAudioScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // Has to come before the listeners below. Setting the sliders may raise CHANGE, and at
        // this point nobody listens to the volume signals, so the loaded values aren't written
        // back.
        _view->set_playerSettings(_settings->get_playerSettings());
        // This handler and the next three each do two things: they write the value into the
        // settings, which keeps it for the next save, and hand it to the sound model, which makes
        // it audible now. Leaving out the first would lose the choice, leaving out the second
        // would delay its effect.
        _view->bgMusicActivatedSignal.add(this, [this](bool isOn) {
            _settings->get_playerSettings().musicEnabled = isOn;
            _sound->set_enableMusic(isOn);
        });
        _view->bgVolumeSignal.add(this, [this](double volume) {
            _settings->get_playerSettings().musicVolume = volume;
            _sound->setMusicVolume(volume);
        });
        _view->soundsActivatedSignal.add(this, [this](bool isOn) {
            _settings->get_playerSettings().soundsEnabled = isOn;
            _sound->set_enableSound(isOn);
        });
        _view->soundsVolumeSignal.add(this, [this](double volume) {
            _settings->get_playerSettings().soundVolume = volume;
            _sound->setSoundVolume(volume);
        });
        _view->testSoundSignal.add(this, [this] { _play->dispatch({.name = SoundNames::CLICK}); });
        // before the logout, as the settings belong to this player
        _preLogout->add(this, [this] { _settings->copySettingsToLocalStore(); });
        _drafts->gameMayEnd.add(this, [this] { _settings->copySettingsToLocalStore(); });
    }
    // Covers a player who simply leaves the page. The volume handlers don't write to the local
    // store themselves, so a drag with many changes costs one copy at the end.
    void onDispose() override { _settings->copySettingsToLocalStore(); }

    Inject<Drafts> _drafts;
    Inject<PreLogoutSignal> _preLogout;
    Inject<SoundModel> _sound;
    Inject<SoundSignal> _play;
};

// The map, and warnings

// Base of pages with switches. Each change is saved at once.
class SwitchesScreen : public SettingsPage {
public:
    using SettingsPage::SettingsPage;

    // The data is a temporary made for the dispatch. A listener that needs it later has to copy
    // it.
    Signal<const CheckboxSettingData&> changedSignal;

protected:
    // The flag becomes the id of the box and comes back as settingType, which tells the mediator
    // what to save. The first state is set without a dispatch, so building the page saves nothing;
    // when the player then unticks the box, the signal carries the flag and false.
    void addSwitch(std::string label, std::string_view flag, bool isOn) {
        addCheck(std::move(label), flag, [this](FormCheck& check) {
            changedSignal.dispatch({check.id, check.get_isSelected()});
        })->setSelectedWithoutChangeDispatchTo(isOn);
    }
};

class MapSettingsScreen : public SwitchesScreen {
public:
    MapSettingsScreen() : SwitchesScreen(_gettext("Map settings")) {}

    // Adds the rows instead of updating existing ones, so it is meant to be called once for a
    // page. A second call would show each switch twice.
    void set_mapSettingsData(const MapSettingsData& data) {
        using Map = MapSettingsData;
        addSwitch(_gettext("Display beginner's protection"), Map::TOWN_SHIELDS, data.isShowingTownShields);
        addSwitch(_gettext("Display attacks as smoke"), Map::SMOKE, data.isShowingSmoke);
        addSwitch(_gettext("Display revolts or sieges as burning cities"), Map::FIRE, data.isShowingFire);
    }
};

class MapSettingsScreenMediator : public SettingsMediator<MapSettingsScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        _view->set_mapSettingsData(_settings->get_mapSettings());
        // One listener serves all switches of the page, as the flag travels with the change. A new
        // switch needs only another row in the view, provided that saveMapSettings() knows its
        // flag.
        _view->changedSignal.add(this, [this](const CheckboxSettingData& change) {
            _settings->saveMapSettings(change.settingType, change.isSettingChecked);
        });
    }
};

class ConfirmationPromptsScreen : public SwitchesScreen {
    using Prompts = ConfirmationPromptsSettingsData;

public:
    ConfirmationPromptsScreen() : SwitchesScreen(_gettext("Confirmation prompts")) {}

    // `event` is the type of the running event; empty: there is none.
    void set_confirmationPromptsSettingsData(const Prompts& data, std::string_view event) {
        addSwitch(_gettext("Show warning about possible loss of resources / favor"), Prompts::RESOURCE_OVERFLOW,
                  data.isShowingResourceOverflowPrompt);
        addSwitch(_gettext("Display warning when deleting offers in the marketplace"), Prompts::DELETE_TRADE_OFFER,
                  data.isShowingDeleteTradePrompt);
        addSwitch(_gettext("Display warning when marking threads as read in the alliance forum"),
                  Prompts::MARK_THREAD_AS_READ, data.isShowingMarkThreadAsReadPrompt);
        addSwitch(_gettext("Display warning when deleting posts in the alliance forum"), Prompts::DELETE_POST,
                  data.isShowingDeletePostPrompt);
        addSwitch(_gettext("Display warning before founding a new city"), Prompts::FOUND_CITY,
                  data.isShowingFoundCityPrompt);
        // addEvent() ends in a default row, so it can't express that there is no event. Without
        // this test, a player would see a row for an event while none is running.
        if (!event.empty()) addEvent(data, event);
        addSwitch(_gettext("Display warning when attacking alliance member"), Prompts::ATTACK_ON_ALLIANCE_MEMBER,
                  data.isShowingAttackOnAlliancePrompt);
    }

private:
    // Adds exactly one row, chosen by the type of the event. Three types have a branch of their
    // own, and each other type ends at the row for crafting materials. An event that needs a
    // different text or flag therefore needs its own branch before the last call.
    void addEvent(const Prompts& data, std::string_view event) {
        using Event = DataHappeningsFactory;
        if (event == Event::LARGE_ICON_BENEFIT_TYPE_GRID)
            return addSwitch(_gettext("Display information when ammunition bundles are found"),
                             Prompts::SEARCH_FOR_GRID_DROPPABLE, data.isShowingGridDroppableCollectedPrompt);
        if (event == Event::LARGE_ICON_BENEFIT_TYPE_MISSIONS)
            return addSwitch(_gettext("Display information when units are found"), Prompts::SEARCH_FOR_MISSIONS,
                             data.isShowingSearchForMissionsPrompt);
        if (event == Event::LARGE_ICON_BENEFIT_TYPE_ROTA)
            return addSwitch(_gettext("Display information when Tyche coins are found"),
                             Prompts::SEARCH_FOR_ROTA_DROPPABLE, data.isShowingRotaDroppableCollectedPrompt);
        addSwitch(_gettext("Display information when crafting materials are found"), Prompts::SEARCH_FOR_PROVISIONS,
                  data.isShowingSearchForProvisionsPrompt);
    }
};

class ConfirmationPromptsScreenMediator : public SettingsMediator<ConfirmationPromptsScreen> {
    void onRegister() override {
        SettingsMediator::onRegister();
        // Read once, when the page is registered: an event that starts or ends later doesn't
        // change the rows of an open page. With no active happening the type is empty, and the
        // view leaves out the event row. The view only compares the text during the call and
        // doesn't keep it.
        const auto event = _happenings->get_activeHappening();
        _view->set_confirmationPromptsSettingsData(_settings->get_confirmationPromptSettings(),
                                                   event ? event->type : "");
        _view->changedSignal.add(this, [this](const CheckboxSettingData& change) {
            _settings->saveConfirmationPromptsSetting(change.settingType, change.isSettingChecked);
        });
    }

    Inject<HappeningModel> _happenings;
};

// The names given here have to be among the detail screens that PlayerSettingsHolder adds, as the
// menu opens a page by its name.
void wireDeviceSettingsScreens(Wiring& wiring) {
    wiring.holderScreen<PlayerSettingsAudioScreen, PlayerSettingsAudioScreenMediator>(ViewStates::SETTINGS,
                                                                                      SettingsScreens::SOUND);
    wiring.holderScreen<MapSettingsScreen, MapSettingsScreenMediator>(ViewStates::SETTINGS, SettingsScreens::MAP);
    wiring.holderScreen<ConfirmationPromptsScreen, ConfirmationPromptsScreenMediator>(
        ViewStates::SETTINGS, SettingsScreens::CONFIRMATION_PROMPTS);
}

}  // namespace korvadia
