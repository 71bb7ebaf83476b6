#pragma once

#include <array>
#include <map>
#include <optional>
#include <set>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Timer.h"
#include "device/Sound.h"
#include "messages/SoundSignal.h"

namespace korvadia {

class LogErrorSignals;
class PlayerSettingsModel;

// Plays all sound: effects, the town's background noise and the music. Outside a world there is none. Failures are
// never shown to the player.
class SoundModel : public Listener {
public:
    static constexpr double CITY_BACKGROUND_VOLUME_FACTOR = 0.5;
    static constexpr std::array<const char*, 5> MUSIC_TRACKS = {
        "100001_BGmusic01_Version_02", "100002_BGmusic02_Version_01", "100003_BGmusic03_Version_01",
        "100004_BGmusic04_Version_01", "100005_BGmusic05_Version_01"};
    static constexpr const char* CITY_ATMO_01 = "008001_Kleine_Stadt_Atmo_(LOOP)_Version_01";
    static File fileOf(const std::string& name) { return {File::Application, "sounds/" + name + ".mp3"}; }

    void initialize(Json initialData);  // switches the effects on or off; for the music the login does that
    void reset();

    void playSound(const SoundVO& request);
    void toggleCityBackgroundSound(bool isTownShown);
    void toggleAllSoundAndMusic(bool isInForeground);

    void set_enableSound(bool isOn);  // the background noise only starts again when the town is next shown
    void set_enableMusic(bool isOn);  // the music begins with the first track
    void setSoundVolume(double volume);
    void setMusicVolume(double volume);

private:
    struct Effect {
        int id = 0;  // the id that EffectPlayer has given
        bool isLoaded = false;
        std::optional<SoundVO> waiting;
        double mutedUntil = 0;  // process time
    };
    void load(const std::string& name, Effect& effect);
    void onSoundLoaded(int id);
    void onSoundUnreadable(int id);
    void play(Effect& effect, const SoundVO& request);
    void fadeOut(const std::string& name);

    void startTrack();
    void onTrackEnded();
    void onTrackFailed(const std::string& why);
    void playNextTrack();
    void follow(const Ref<StreamedSound>& stream, bool isWanted) const;
    void report(const std::string& name, const std::string& why);

    bool _soundEnabled = false, _musicEnabled = false, _isInForeground = true, _isCityBackgroundSoundOn = false;
    double _globalSoundVolume = 1, _globalMusicVolume = 1;
    std::map<std::string, Effect> _effects;  // loaded effects are kept until the game ends
    std::set<std::string> _broken;
    Ref<StreamedSound> _cityBackgroundSound, _track;
    std::size_t _trackIndex = 0, _failedTracks = 0;
    Timer _betweenTracks{this, &SoundModel::playNextTrack};

    Inject<LogErrorSignals> _log;
    Inject<PlayerSettingsModel> _settings;
};

}  // namespace korvadia
