#include "device/Speaker.h"

#include <SDL.h>

#include <algorithm>

#include "core/Loop.h"
#include "device/Mp3.h"
#include "device/Sound.h"

namespace korvadia {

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
    if (!_silence.isRunning()) _silence.repeat(5000);
}

void Speaker::turnOff(const Voice* voice) {
    const std::lock_guard lock(_mutex);
    std::erase_if(_voices, [&](const auto& other) { return other.get() == voice; });
}

void Speaker::set_volume(Voice& voice, double left, double right) {
    const std::lock_guard lock(_mutex);
    voice.left = static_cast<float>(left);
    voice.right = static_cast<float>(right);
}

void Speaker::rest() {
    {
        const std::lock_guard lock(_mutex);
        if (!_voices.empty()) return;
    }
    _silence.stop();
    close();
}

void Speaker::mix(std::span<float> samples) {
    std::ranges::fill(samples, 0.0F);
    _piece.resize(samples.size());
    const std::lock_guard lock(_mutex);
    const auto isOver = [&](const std::shared_ptr<Voice>& voice) {
        const std::size_t got = voice->read(_piece);
        const float step = 1 / static_cast<float>(samples.size());
        for (std::size_t i = 0; i + 1 < got; i += 2) {
            const float part = static_cast<float>(i) * step;
            samples[i] += _piece[i] / 32768.0F * (voice->oldLeft + part * (voice->left - voice->oldLeft));
            samples[i + 1] += _piece[i + 1] / 32768.0F * (voice->oldRight + part * (voice->right - voice->oldRight));
        }
        voice->oldLeft = voice->left;
        voice->oldRight = voice->right;
        return got < samples.size();
    };
    std::erase_if(_voices, isOver);
    for (float& sample : samples) sample = std::clamp(sample, -1.0F, 1.0F);
}

}  // namespace korvadia
