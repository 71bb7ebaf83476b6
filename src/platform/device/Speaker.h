#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "core/Timer.h"
#include "device/Latest.h"

namespace korvadia {

// One stream of sound. While it is turned on, only the speaker may change it.
struct Voice {
    virtual ~Voice() = default;
    virtual std::size_t read(std::span<std::int16_t> samples) = 0;  // stereo; less than asked for at the end
    // Adds the voice's next samples to `samples`. `piece` is only room to read them into, and has the same length.
    // False: the sound is over.
    bool addTo(std::span<float> samples, std::span<std::int16_t> piece);

    float left = 1;  // volumes
    float right = 1;
    // the volumes at the end of the last piece: the next one begins with them, so that a change makes no click
    float oldLeft = 0;
    float oldRight = 0;
    float slope = 1;  // the most that a volume changes from one sample to the next
    bool endsInSilence = false;
};

// Mixes the voices that are turned on, and rests while there are none. In driven time, and on a machine without a sound
// device, nothing can be heard.
class Speaker : public Listener, public Latest<Speaker> {
public:
    Speaker() = default;
    ~Speaker() override;

    void turnOn(const std::shared_ptr<Voice>& voice);
    void turnOff(const Voice* voice);
    void set_volume(Voice& voice, double left, double right, double fadeMs = 0);
    void fadeOut(Voice& voice, double fadeMs);  // turns the voice off at the end
    void restSoon();                            // the sound device may be closed: no new voice is expected

    void mix(std::span<float> samples);

    // What the players do, also where nothing sounds: "started", "resumed", "paused", "faded", "stopped" or "ended",
    // the file, and the volume.
    Signal<std::string_view, const std::string&, double> told;

private:
    void open();
    void close();
    void rest();

    std::mutex _mutex;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::vector<std::int16_t> _piece;
    unsigned _device = 0;
    bool _isMissing = false;
    Timer _silence{this, &Speaker::rest};
};

}  // namespace korvadia
