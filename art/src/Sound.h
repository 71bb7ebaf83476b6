#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace korvadia::art {

// Sound in the making: two channels at a fixed rate.
class Sound {
public:
    static constexpr int rate = 32000;

    explicit Sound(double seconds) : left(std::size_t(seconds * rate)), right(left.size()) {}

    // Plays a note of an instrument: "lyre", "flute", "horn", "choir", "bell", "drum", "tap", "coin", "hammer", "chop",
    // "step", "wave", "wind", "whoosh", "fire", "splash", "bird", "crowd".
    void play(const std::string& instrument, double at, double pitch, double volume, double length, double pan = 0.5);
    // A calm piece in a Greek mode: a lyre that accompanies, a flute that sings, and a soft drum; solos and rests
    // between.
    void compose(const std::string& mode, double root, double beat, unsigned seed);

    void addRoom(double wet);
    void fade(double in, double out);
    // What rings on past the end sounds at the beginning.
    void loop(double seconds);
    // Brings the loudest half second to the given level, without clipping.
    void level(double decibels);

    std::vector<std::uint8_t> mp3(int kilobits, bool stereo) const;
    double peak() const;

    std::vector<float> left, right;
};

double pitchOf(const std::string& note);  // "A4" is 440 Hz; sharps are written "C#4"

}  // namespace korvadia::art
