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

// One stream of sound. Everything in it belongs to the speaker's thread while it is on.
struct Voice {
    virtual ~Voice() = default;
    virtual std::size_t read(std::span<std::int16_t> samples) = 0;  // stereo; less than asked for at the end
    // Mixes its next piece in, read into a room of the same size. False: it is over.
    bool addTo(std::span<float> samples, std::span<std::int16_t> piece);

    float left = 1;  // volumes
    float right = 1;
    float oldLeft = 0;  // as they were at the end of the last piece: a change is no click
    float oldRight = 0;
    float slope = 1;  // the most that a volume changes from one sample to the next
    bool endsInSilence = false;
};

// Mixes the voices that are on. It rests while there are none. Where time is driven or no device is found, nothing
// sounds.
class Speaker : public Listener, public Latest<Speaker> {
public:
    Speaker() = default;
    ~Speaker() override;

    void turnOn(const std::shared_ptr<Voice>& voice);
    void turnOff(const Voice* voice);
    void set_volume(Voice& voice, double left, double right, double fadeMs = 0);
    void fadeOut(Voice& voice, double fadeMs);  // and then it is off
    void restSoon();                            // no new voice is to be expected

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
