/*
 * Adds up the turned-on voices in a callback on SDL's audio thread, while `turnOn`, `turnOff` and
 * the fades change them from outside; `_mutex` guards what both sides touch. `mix` drops a voice
 * once it reads short or has faded to silence. The device is opened when a voice is turned on, and
 * the `_silence` timer closes it when a look finds no voice left.
 */
#include "device/Speaker.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "core/Loop.h"
#include "device/Mp3.h"
#include "device/Sound.h"

namespace korvadia {

namespace {

constexpr double PATIENCE = 5000;  // ms between two looks at whether anything sounds

// Many sounds at once are pressed together at the top, never cut off.
float softened(float sample) {
    // Up to 0.8 nothing changes. A sum of 1 becomes 0.8 + 0.2 * 0.2 / 0.4 = 0.9 and a sum of 2
    // about 0.97, so 1 is approached but not passed.
    constexpr float KNEE = 0.8F, ROOM = 1 - KNEE;
    const float over = std::abs(sample) - KNEE;
    return over <= 0 ? sample : std::copysign(KNEE + ROOM * over / (over + ROOM), sample);
}

}  // namespace

bool Voice::addTo(std::span<float> samples, std::span<std::int16_t> piece) {
    const std::size_t got = read(piece);
    // Counts the values of both channels, so `slope` is a change per value and not per stereo
    // pair.
    const auto count = static_cast<float>(samples.size());
    const float newLeft = std::clamp(left, oldLeft - slope * count, oldLeft + slope * count);
    const float newRight = std::clamp(right, oldRight - slope * count, oldRight + slope * count);
    for (std::size_t i = 0; i + 1 < got; i += 2) {
        const float part = static_cast<float>(i) / count;
        samples[i] += piece[i] / 32768.0F * (oldLeft + part * (newLeft - oldLeft));
        samples[i + 1] += piece[i + 1] / 32768.0F * (oldRight + part * (newRight - oldRight));
    }
    oldLeft = newLeft;
    oldRight = newRight;
    return got == samples.size() && !(endsInSilence && newLeft == 0 && newRight == 0);
}

Speaker::~Speaker() {
    EffectPlayer::end();
    close();
}

void Speaker::open() {
    if (_device || _isMissing) return;
    SDL_AudioSpec wanted{};
    wanted.freq = Mp3::RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* speaker, Uint8* out, int size) {
        static_cast<Speaker*>(speaker)->mix({reinterpret_cast<float*>(out), size / sizeof(float)});
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    // A failed try is remembered, so that later sounds do not try again.
    _isMissing = !_device;
    SDL_PauseAudioDevice(_device, 0);
}

void Speaker::close() {
    if (!_device) return;
    SDL_CloseAudioDevice(std::exchange(_device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::turnOn(const std::shared_ptr<Voice>& voice) {
    if (Loop::current().isDriven()) return;
    open();
    if (!_device) return;
    {
        const std::lock_guard lock(_mutex);
        if (std::ranges::find(_voices, voice) == _voices.end()) _voices.push_back(voice);
    }
    if (!_silence.isRunning()) _silence.repeat(PATIENCE);
}

void Speaker::turnOff(const Voice* voice) {
    const std::lock_guard lock(_mutex);
    std::erase_if(_voices, [&](const auto& other) { return other.get() == voice; });
}

void Speaker::set_volume(Voice& voice, double left, double right, double fadeMs) {
    const std::lock_guard lock(_mutex);
    // Measured from what is heard now, so a new fade can take over from an unfinished one without
    // a jump. From 1 to 0 in 500 ms the slope is 1 / `Mp3::RATE`; without a fade it is 1, enough
    // to reach the new volume within one piece.
    const double way = std::max(std::abs(left - voice.oldLeft), std::abs(right - voice.oldRight));
    voice.slope = fadeMs > 0 && way > 0 ? static_cast<float>(way / (fadeMs / 1000 * 2 * Mp3::RATE)) : 1;
    voice.left = static_cast<float>(left);
    voice.right = static_cast<float>(right);
}

void Speaker::fadeOut(Voice& voice, double fadeMs) {
    set_volume(voice, 0, 0, fadeMs);
    // Locked only now, because `set_volume` takes the same mutex and it is not recursive.
    const std::lock_guard lock(_mutex);
    voice.endsInSilence = true;
}

void Speaker::restSoon() {
    if (_device) _silence.repeat(100);
}

void Speaker::rest() {
    {
        const std::lock_guard lock(_mutex);
        if (!_voices.empty()) return _silence.repeat(PATIENCE);
    }
    // The lock must be released by now: closing waits for a running callback, which may itself be
    // waiting for `_mutex`.
    _silence.stop();
    close();
}

void Speaker::mix(std::span<float> samples) {
    std::ranges::fill(samples, 0.0F);
    _piece.resize(samples.size());
    const std::lock_guard lock(_mutex);
    std::erase_if(_voices, [&](const auto& voice) { return !voice->addTo(samples, _piece); });
    for (float& sample : samples) sample = softened(sample);
}

}  // namespace korvadia
