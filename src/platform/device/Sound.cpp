/*
 * Plays two kinds of MP3 sound through the Speaker: effects, unpacked whole into samples that
 * several voices can share, and streams, decoded piece by piece as they are read. Both read their
 * file in the loop's background and hand the result over in a Loading object, which onLoaded takes
 * into the state. When a sound ends is reckoned by the loop's clock and not asked of the Speaker:
 * effects are checked at the next call, streams have a timer. Starts, pauses and fades are also
 * announced through the Speaker's `told`.
 */
#include "device/Sound.h"

#include <SDL.h>

#include <algorithm>
#include <map>
#include <optional>

#include "core/Loop.h"
#include "device/Mp3.h"
#include "device/Speaker.h"

namespace korvadia {

namespace {

using Samples = std::vector<std::int16_t>;

struct EffectVoice : Voice {
    EffectVoice(std::shared_ptr<const Samples> sound, double leftVolume, double rightVolume)
        : samples(std::move(sound)) {
        left = oldLeft = static_cast<float>(leftVolume);
        right = oldRight = static_cast<float>(rightVolume);
        // Each moment has a left and a right sample, hence 500 and not 1000: 2 * RATE samples last
        // 1000 ms.
        end = Loop::current().processTime() + 500.0 * static_cast<double>(samples->size()) / Mp3::RATE;
    }
    std::size_t read(std::span<std::int16_t> piece) override {
        const std::size_t size = std::min(piece.size(), samples->size() - at);
        std::copy_n(samples->begin() + static_cast<std::ptrdiff_t>(at), size, piece.begin());
        at += size;
        return size;
    }

    std::shared_ptr<const Samples> samples;
    int id = 0;
    std::size_t at = 0;
    double end;
};

// `rounds` counts the repeats still to come: a repeat of 2 plays the sound three times, and a
// negative one is never counted down, so the sound goes on without end.
struct StreamVoice : Voice {
    StreamVoice(std::string bytes, int repeat) : mp3(std::move(bytes)), repeat(repeat), rounds(repeat) {}
    std::size_t read(std::span<std::int16_t> piece) override {
        std::size_t filled = mp3.read(piece);
        // When the sound ends within a piece, the rest is filled from the beginning at once, so
        // the rounds join without a gap.
        while (filled < piece.size() && rounds != 0) {
            if (rounds > 0) --rounds;
            mp3.rewind();
            filled += mp3.read(piece.subspan(filled));
        }
        return filled;
    }
    void rewind() {
        mp3.rewind();
        rounds = repeat;
    }

    Mp3 mp3;
    const int repeat;
    int rounds;
};

std::unique_ptr<EffectPlayer> player;
int maxStreams = 30;

}  // namespace

void playAsAmbience() { SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient"); }

struct EffectPlayer::State : Listener {
    struct Loading {
        int id;
        std::string bytes;
        std::shared_ptr<const Samples> samples;
    };
    void onLoaded(std::shared_ptr<Loading> loading) {
        if (!loading->samples) return player->loadFailed.dispatch(loading->id);
        sounds[loading->id] = loading->samples;
        player->loadComplete.dispatch(loading->id);
    }
    // Runs only when play, fadeOut or playing is called, so "ended" may be told well after the
    // voice has reached its end.
    void dropEnded() {
        const double now = Loop::current().processTime();
        std::erase_if(voices, [&](const auto& voice) {
            if (voice->end <= now) tell("ended", *voice);
            return voice->end <= now;
        });
    }
    void tell(std::string_view what, const EffectVoice& voice) {
        Speaker::current().told.dispatch(what, paths[voice.id], voice.left);
    }

    std::map<int, std::string> paths;
    std::map<int, std::shared_ptr<const Samples>> sounds;
    std::vector<std::shared_ptr<EffectVoice>> voices;
    int lastId = 0;
};

EffectPlayer::EffectPlayer() : _state(std::make_unique<State>()) {}
EffectPlayer::~EffectPlayer() = default;

bool EffectPlayer::isCreated() { return player != nullptr; }
void EffectPlayer::end() { player.reset(); }

void EffectPlayer::set_maxStreams(int streams) {
    if (player) throw std::logic_error("The number of streams is set before the player exists");
    maxStreams = streams;
}

EffectPlayer& EffectPlayer::instance() {
    if (!player) player.reset(new EffectPlayer);
    return *player;
}

// Gives the id at once, from 1 up; loadComplete or loadFailed carries it when the unpacking is
// over. A file of size 0 gets -1 and neither event.
int EffectPlayer::load(const File& file) {
    if (Files::current().size(file) == 0) return -1;
    const auto loading = std::make_shared<State::Loading>();
    const int id = loading->id = ++_state->lastId;
    _state->paths[id] = file.path;
    const auto unpack = [loading, file, &files = Files::current()] {
        try {
            loading->samples = std::make_shared<const Samples>(Mp3::unpack(files.read(file)));
        } catch (const std::runtime_error&) {
        }
    };
    const Callable<std::shared_ptr<State::Loading>> loaded(_state.get(), &State::onLoaded);
    Loop::current().background(unpack, [loading, loaded] { loaded(loading); });
    return id;
}

void EffectPlayer::play(int id, double leftVolume, double rightVolume) {
    const auto sound = _state->sounds.find(id);
    if (sound == _state->sounds.end()) return;
    _state->dropEnded();
    auto& voices = _state->voices;
    // With the limit at 30, the 31st voice displaces the oldest, and play tells nothing about that
    // one. The check for an empty list lets one voice play even at a limit of 0.
    if (static_cast<int>(voices.size()) >= maxStreams && !voices.empty()) {
        Speaker::current().turnOff(voices.front().get());
        voices.erase(voices.begin());
    }
    voices.push_back(std::make_shared<EffectVoice>(sound->second, leftVolume, rightVolume));
    voices.back()->id = id;
    Speaker::current().turnOn(voices.back());
    _state->tell("started", *voices.back());
}

void EffectPlayer::fadeOut(int id, double fadeMs) {
    _state->dropEnded();
    for (const auto& voice : _state->voices) {
        if (voice->id != id || voice->endsInSilence) continue;
        Speaker::current().fadeOut(*voice, fadeMs);
        // With 200 ms left, a fade of 500 ms leaves the end as it is; with 2000 ms left, the end
        // moves to 500 ms from now.
        voice->end = std::min(voice->end, Loop::current().processTime() + fadeMs);
        _state->tell("faded", *voice);
    }
}

int EffectPlayer::playing() const {
    _state->dropEnded();
    return static_cast<int>(_state->voices.size());
}

// `isWanted` holds what play and pause asked for, `startedAt` whether the sound is on now; they
// differ while the file loads. `played` sums up the earlier stretches, so a pause doesn't lose the
// count.
struct StreamedSound::State : Listener {
    State(StreamedSound& sound, File file, Settings settings)
        : sound(sound), file(std::move(file)), settings(std::move(settings)) {}
    ~State() override { stop(); }

    struct Loading {
        std::shared_ptr<StreamVoice> voice;
        std::string error;
    };
    void onLoaded(std::shared_ptr<Loading> loading) {
        isLoading = false;
        if (!loading->voice) return sound.failed.dispatch(loading->error);
        voice = loading->voice;
        setVolume();
        if (isWanted) start();
        sound.loaded.dispatch();
    }
    // stop adds to `played`, so rewind has to follow it. The event comes last: a listener that
    // calls play starts the sound afresh.
    void onEnded() {
        stop("ended");
        isWanted = false;
        rewind();
        sound.ended.dispatch();
    }

    double length() const { return voice->mp3.length() * (settings.repeat + 1); }
    void start() {
        if (startedAt) return;
        startedAt = Loop::current().processTime();
        // A sound of 3000 ms with repeat 2 lasts 9000 ms; resumed after 4000, its timer runs for
        // 5000. A negative repeat gets no timer, and `ended` never comes.
        if (settings.repeat >= 0) ending.start(length() - played);
        Speaker::current().turnOn(voice);
        tell(played > 0 ? "resumed" : "started");
    }
    void stop(std::string_view how = "stopped") {
        if (!startedAt) return;
        played += Loop::current().processTime() - *startedAt;
        startedAt.reset();
        ending.stop();
        Speaker::current().turnOff(voice.get());
        tell(how);
    }
    void tell(std::string_view what) { Speaker::current().told.dispatch(what, file.path, settings.volume); }
    void rewind() {
        played = 0;
        voice->rewind();
    }
    void setVolume(double fadeMs = 0) {
        if (voice) Speaker::current().set_volume(*voice, settings.volume, settings.volume, fadeMs);
    }

    StreamedSound& sound;
    File file;
    Settings settings;
    bool isWanted = false;
    bool isLoading = false;
    std::shared_ptr<StreamVoice> voice;
    std::optional<double> startedAt;  // set while the sound plays
    double played = 0;                // ms, before `startedAt`
    Timer ending{this, &State::onEnded};
};

StreamedSound::StreamedSound(const File& file, Settings settings)
    : _state(std::make_unique<State>(*this, file, std::move(settings))) {}
StreamedSound::~StreamedSound() = default;

void StreamedSound::load() {
    // The exchange marks the loading as begun and turns away a second call meanwhile; onLoaded
    // clears the mark, so load can be tried again after a failure.
    if (_state->voice || std::exchange(_state->isLoading, true)) return;
    const auto loading = std::make_shared<State::Loading>();
    const auto open = [loading, file = _state->file, repeat = _state->settings.repeat, &files = Files::current()] {
        try {
            loading->voice = std::make_shared<StreamVoice>(files.read(file), repeat);
        } catch (const std::runtime_error& error) {
            loading->error = error.what();
        }
    };
    const Callable<std::shared_ptr<State::Loading>> loaded(_state.get(), &State::onLoaded);
    Loop::current().background(open, [loading, loaded] { loaded(loading); });
}

// Loads nothing itself: without a voice only the wish is kept, and onLoaded starts the sound.
void StreamedSound::play() {
    _state->isWanted = true;
    if (_state->voice) _state->start();
}

// Also takes back a play that still waits for the file. The voice isn't rewound, so the next play
// goes on from there.
void StreamedSound::pause() {
    _state->isWanted = false;
    _state->stop("paused");
}

bool StreamedSound::isPlaying() const { return _state->startedAt.has_value(); }

void StreamedSound::set_volume(double volume, double fadeMs) {
    _state->settings.volume = volume;
    _state->setVolume(fadeMs);
}

}  // namespace korvadia
