/*
 * Plays short effects through the shared EffectPlayer, and the town noise and the music as streams
 * of their own. An effect is loaded on its first request, which waits in `_effects` until the load
 * event plays it; later requests need no loading. Music runs in a circle: a track ends or fails, a
 * timer runs, the next track starts. `follow` plays or pauses a stream by the foreground state,
 * and `report` logs a name's first failure and bars an effect from further tries.
 */
#include "models/sound/SoundModel.h"

#include <algorithm>
#include <utility>

#include "core/Loop.h"
#include "messages/LogErrorSignals.h"
#include "models/player/PlayerSettingsModel.h"

namespace korvadia {

namespace {

constexpr int MOST_STREAMS = 30;
constexpr double BETWEEN_TRACKS_MS = 1000, VOLUME_FADE_MS = 1000, EFFECT_FADE_MS = 500, SAME_MOMENT_MS = 100;

// Puts a volume into the range 0 to 1: 1.5 becomes 1 and -0.2 becomes 0. NaN also becomes 0, as it
// fails the comparison.
double clampVolume(double volume) { return volume > 0 ? std::min(volume, 1.0) : 0; }

}  // namespace

void SoundModel::initialize(Json) {
    playAsAmbience();
    // The stream limit has to be set before the first use of instance(), and is left alone if the
    // player already exists.
    if (!EffectPlayer::isCreated()) EffectPlayer::set_maxStreams(MOST_STREAMS);
    EffectPlayer::instance().loadComplete.add(this, &SoundModel::onSoundLoaded);
    EffectPlayer::instance().loadFailed.add(this, &SoundModel::onSoundUnreadable);
    const auto& settings = _settings->get_playerSettings();
    _globalSoundVolume = clampVolume(settings.soundVolume);
    _globalMusicVolume = clampVolume(settings.musicVolume);
    set_enableSound(settings.soundsEnabled);
}

// `_isInForeground` stays, as a logout can also happen in the background.
void SoundModel::reset() {
    _globalSoundVolume = _globalMusicVolume = 1;
    set_enableSound(false);
    set_enableMusic(false);
    _isCityBackgroundSoundOn = false;
    for (auto& [name, effect] : _effects) effect.waiting.reset();
}

void SoundModel::report(const std::string& name, const std::string& why) {
    if (_broken.insert(name).second) _log->logMessage("SoundModel: error occurred with " + name + ": " + why);
}

void SoundModel::toggleAllSoundAndMusic(bool isInForeground) {
    _isInForeground = isInForeground;
    follow(_cityBackgroundSound, _isCityBackgroundSoundOn);
    // Between two tracks `_track` still holds the one that has ended, which must not be played
    // again when the game returns to the foreground.
    follow(_track, !_betweenTracks.isRunning());
}

void SoundModel::follow(const Ref<StreamedSound>& stream, bool isWanted) const {
    if (!stream) return;
    if (isWanted && _isInForeground)
        stream->play();
    else
        stream->pause();
}

// Effects

void SoundModel::set_enableSound(bool isOn) {
    _soundEnabled = isOn;
    if (!isOn) _cityBackgroundSound = nullptr;
}

void SoundModel::setSoundVolume(double volume) {
    _globalSoundVolume = clampVolume(volume);
    if (_cityBackgroundSound)
        _cityBackgroundSound->set_volume(CITY_BACKGROUND_VOLUME_FACTOR * _globalSoundVolume, VOLUME_FADE_MS);
}

void SoundModel::playSound(const SoundVO& request) {
    if (!_soundEnabled || !(_isInForeground || request.ignoreSoundToggle)) return;
    for (const auto& name : request.fadeSoundNames) fadeOut(name);
    if (_broken.contains(request.name)) return;
    auto& effect = _effects[request.name];
    if (effect.waiting || Loop::current().processTime() < effect.mutedUntil) return;
    if (effect.isLoaded) return play(effect, request);
    effect.waiting = request;
    if (effect.id == 0) load(request.name, effect);
}

void SoundModel::load(const std::string& name, Effect& effect) {
    try {
        // The id stays 0 if this throws, and is negative for an empty file. In both cases the name
        // ends up in `_broken`, so playSound returns before it would wait or load again.
        effect.id = EffectPlayer::instance().load(fileOf(name));
        if (effect.id < 0) report(name, "the file is empty");
    } catch (const FileError& error) {
        report(name, error.what());
    }
}

void SoundModel::onSoundLoaded(int id) {
    for (auto& [name, effect] : _effects) {
        if (effect.id != id) continue;
        effect.isLoaded = true;
        // The request is taken out as it is played, since one left in `waiting` would block all
        // later requests for this effect.
        if (const auto request = std::exchange(effect.waiting, {})) play(effect, *request);
    }
}

void SoundModel::onSoundUnreadable(int id) {
    for (const auto& [name, effect] : _effects)
        if (effect.id == id) report(name, "the file can't be read");
}

// If an effect is requested several times in one moment, it is played only once.
void SoundModel::play(Effect& effect, const SoundVO& request) {
    // If it is played at 5000 ms, the effect is muted until 5100: a request at 5099 is dropped,
    // one at 5100 is played.
    effect.mutedUntil = Loop::current().processTime() + SAME_MOMENT_MS;
    const double volume =
        request.volume > SoundVO::USE_GLOBAL_VOLUME ? clampVolume(request.volume) : _globalSoundVolume;
    EffectPlayer::instance().play(effect.id, volume, volume);
}

void SoundModel::fadeOut(const std::string& name) {
    const auto effect = _effects.find(name);
    if (effect == _effects.end()) return;
    effect->second.waiting.reset();
    EffectPlayer::instance().fadeOut(effect->second.id, EFFECT_FADE_MS);
}

// The town

void SoundModel::toggleCityBackgroundSound(bool isTownShown) {
    // Showing the town is ignored in the background or with effects off, but hiding it is always
    // recorded, so that a later return to the foreground doesn't start the noise.
    if (isTownShown && !(_isInForeground && _soundEnabled)) return;
    _isCityBackgroundSoundOn = isTownShown;
    if (isTownShown && !_cityBackgroundSound) {
        const double volume = CITY_BACKGROUND_VOLUME_FACTOR * _globalSoundVolume;
        _cityBackgroundSound =
            make<StreamedSound>(fileOf(CITY_ATMO_01), StreamedSound::Settings{.repeat = -1, .volume = volume});
        _cityBackgroundSound->failed.add(this, [this](const std::string& why) { report(CITY_ATMO_01, why); });
        _cityBackgroundSound->load();
    }
    follow(_cityBackgroundSound, isTownShown);
}

// Music

void SoundModel::set_enableMusic(bool isOn) {
    if (std::exchange(_musicEnabled, isOn) == isOn) return;
    // A timer left running could start a track after the music has been switched off.
    _betweenTracks.stop();
    _track = nullptr;
    _trackIndex = _failedTracks = 0;
    if (isOn) startTrack();
}

void SoundModel::setMusicVolume(double volume) {
    _globalMusicVolume = clampVolume(volume);
    if (_track) _track->set_volume(_globalMusicVolume, VOLUME_FADE_MS);
}

void SoundModel::startTrack() {
    _track =
        make<StreamedSound>(fileOf(MUSIC_TRACKS[_trackIndex]), StreamedSound::Settings{.volume = _globalMusicVolume});
    _track->ended.add(this, &SoundModel::onTrackEnded);
    _track->failed.add(this, &SoundModel::onTrackFailed);
    _track->load();
    follow(_track, true);
}

void SoundModel::onTrackEnded() {
    _failedTracks = 0;
    _betweenTracks.start(BETWEEN_TRACKS_MS);
}

void SoundModel::onTrackFailed(const std::string& why) {
    report(MUSIC_TRACKS[_trackIndex], why);
    // With five tracks, four failures in a row each lead on to the next track, and the fifth ends
    // the attempts. A track that plays to its end sets the count back to 0.
    if (++_failedTracks < MUSIC_TRACKS.size()) _betweenTracks.start(BETWEEN_TRACKS_MS);
}

void SoundModel::playNextTrack() {
    _trackIndex = (_trackIndex + 1) % MUSIC_TRACKS.size();
    startTrack();
}

}  // namespace korvadia
