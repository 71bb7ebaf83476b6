/*
 * Makes sounds by calculation, treats them as a whole and encodes them as MP3. play picks an
 * instrument by name, and the instrument adds its wave to the left and right channels through
 * Voice::add; compose writes a whole piece by calling play for each note. Both channels need their
 * full and equal length before anything is played, since voices add to the samples that are there
 * and never lengthen them. addRoom, fade, loop and level then change the finished mix in place, so
 * they come after the last voice, and mp3 reads the result. The noise is seeded from fixed numbers
 * or from a voice's pitch and start, so the same calls give the same sound again.
 */
#include "Sound.h"

#include <lame/lame.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <stdexcept>

namespace korvadia::art {

namespace {

constexpr double tau = 2 * M_PI;

// One voice: a function of time that is added to the sound.
struct Voice {
    Sound& sound;
    double at, volume, pan;

    // Calls wave once per sample, in order, with the seconds since the voice began. Filters and
    // the string of the lyre keep state from call to call and depend on this.
    template <class Wave>
    void add(double seconds, Wave wave) const {
        // A start before 0 is moved to 0, and what would reach past the end of the sound is cut
        // off.
        const auto start = std::size_t(std::max(0.0, at) * Sound::rate), count = std::size_t(seconds * Sound::rate);
        // Pan runs from 0, left, to 1, right. Cosine and sine keep the power even on the way: at
        // 0.5 both are 0.707, which 1.41 brings back to about 1.
        const float l = float(volume * std::cos(pan * M_PI / 2) * 1.41),
                    r = float(volume * std::sin(pan * M_PI / 2) * 1.41);
        for (std::size_t i = 0; i < count && start + i < sound.left.size(); ++i) {
            const float v = float(wave(double(i) / Sound::rate));
            sound.left[start + i] += v * l;
            sound.right[start + i] += v * r;
        }
    }
};

// Noise through a filter that lets a band around one pitch pass.
class Band {
public:
    Band(unsigned seed, double width) : _random(seed), _damp(width) {}
    // Gives one sample and moves the filter on, so it has to be called exactly once per sample.
    // The pitch may change between calls. A larger width damps more and lets a broader band pass.
    double next(double pitch) {
        // The limit holds f below about 0.93. Near 2 the feedback would grow without end.
        const double f = 2 * std::sin(M_PI * std::min(pitch, Sound::rate / 6.5) / Sound::rate);
        const double in = std::uniform_real_distribution<double>(-1, 1)(_random);
        _low += f * _band;
        _band += f * (in - _low - _damp * _band);
        return _band;
    }
    double low() const { return _low; }

private:
    std::mt19937 _random;
    double _damp, _low = 0, _band = 0;
};

// Rises in a straight line during attack and falls during the last release seconds, so a voice
// begins and ends at zero without a click. Both must be above 0. With a length of 1 and a release
// of 0.16, the gain at 0.92 is 0.5.
double swell(double t, double attack, double length, double release) {
    return std::clamp(t / attack, 0.0, 1.0) * std::clamp((length - t) / release, 0.0, 1.0);
}

void lyre(const Voice& v, double pitch, double length) {
    // a plucked string: noise that runs in a loop and loses its edge
    const double span = Sound::rate / pitch - 0.5;  // the softening takes half a step
    const int period = std::max(2, int(span));
    std::vector<double> string(std::size_t(period) + 1);
    std::mt19937 random{unsigned(pitch * 7)};
    std::uniform_real_distribution<double> noise(-1, 1);
    double soft = 0;
    // Each value leans on the one before, which takes the harshest edge off the pluck.
    for (double& s : string) s = soft = soft * 0.55 + noise(random) * 0.45;
    std::size_t at = 0;
    double last = 0;
    // The loop runs pitch times a second, so this factor brings it to a thousandth after length
    // seconds. Pitch 200 for 2 seconds makes 400 rounds at about 0.983 each. Notes under 0.4
    // seconds fade as if they had 0.4.
    const double hold = std::pow(0.001, 1 / (pitch * std::max(0.4, length)));
    v.add(length + 0.3, [&](double t) {
        // Whole samples alone would put high notes out of tune. For a span of 100.3 the string has
        // 101 cells: 0.3 of the oldest and 0.7 of the next make a delay of 100.3, and the mean
        // with last adds the missing half.
        const double fraction = span - period;
        const double now = string[at], next = string[(at + 1) % string.size()];
        const double out = now + (next - now) * (1 - fraction);
        string[at] = hold * (0.5 * out + 0.5 * last);
        last = out;
        at = (at + 1) % string.size();
        return out * 1.5 * std::min(1.0, t * 600) * std::clamp((length + 0.3 - t) * 8, 0.0, 1.0);
    });
}

void flute(const Voice& v, double pitch, double length) {
    Band breath(unsigned(pitch), 0.4);
    v.add(length, [&](double t) {
        // The vibrato grows during the first 0.625 seconds. It shifts the time by a bounded
        // amount; a wobble multiplied into the pitch would swing wider the longer the note lasts.
        const double vibrato = 0.0015 * std::sin(tau * 4.8 * t) * std::min(1.0, t * 1.6),
                     p = tau * pitch * (t + vibrato / 4.8);
        const double tone = std::sin(p) + 0.26 * std::sin(2 * p) + 0.1 * std::sin(3 * p) + 0.03 * std::sin(4 * p);
        return (tone * 0.32 + breath.next(pitch * 2) * 0.035) * swell(t, 0.07, length, 0.16);
    });
}

void horn(const Voice& v, double pitch, double length) {
    v.add(length, [&](double t) {
        const double bright = std::min(1.0, t * 5) * 0.62, p = tau * pitch * t;
        double tone = 0, part = 1;
        // Overtone k has the strength bright to the power k - 1, so the note opens from a pure
        // tone to a bright one in 0.2 seconds. The third starts at 0, has 0.096 after 0.1 seconds
        // and ends at 0.38.
        for (int k = 1; k <= 8; ++k, part *= bright) tone += part * std::sin(k * p + 0.03 * std::sin(tau * 5 * t));
        return tone * 0.26 * swell(t, 0.06, length, 0.3);
    });
}

void choir(const Voice& v, double pitch, double length) {
    v.add(length, [&](double t) {
        double tone = 0;
        // Three voices slightly out of tune beat against each other like several singers; the
        // added phase keeps them from starting in step.
        for (double detune : {0.994, 1.0, 1.007}) {
            const double p = tau * pitch * detune * t + detune * 40;
            tone += std::sin(p) + 0.5 * std::sin(2 * p) + 0.24 * std::sin(3 * p) + 0.1 * std::sin(5 * p);
        }
        return tone * 0.085 * swell(t, length * 0.3, length, length * 0.45);
    });
}

void bell(const Voice& v, double pitch, double length) {
    v.add(length, [&](double t) {
        // Ratio, strength and lasting of each partial. The ratios are not whole numbers, which
        // makes the sound metallic, and the high ones die first: at t = length the lowest is down
        // to exp(-4.2), about 0.015.
        constexpr double parts[][3] = {
            {1, 1, 1}, {2.01, 0.5, 0.7}, {2.76, 0.3, 0.5}, {4.1, 0.16, 0.3}, {5.43, 0.1, 0.2}};
        double tone = 0;
        for (const auto& [ratio, strength, lasting] : parts)
            tone += strength * std::sin(tau * pitch * ratio * t) * std::exp(-t * 4.2 / (length * lasting));
        return tone * 0.28 * std::min(1.0, t * 500) * std::clamp((length - t) * 12, 0.0, 1.0);
    });
}

// The length is ignored, as a beat always takes half a second; compose therefore passes 0.
void drum(const Voice& v, double pitch, double) {
    Band skin(unsigned(v.at * 100), 0.9);
    v.add(0.5, [&](double t) {
        // The phase is the sum of a steady and a dying part, so the pitch starts at 1 + 0.05 * 30
        // = 2.5 times its value and sinks quickly: 92 begins at 230.
        const double p = tau * (pitch * t + pitch * 0.05 * (1 - std::exp(-t * 30)));
        return (std::sin(p) * 0.8 * std::exp(-t * 11) + skin.next(900) * 0.2 * std::exp(-t * 55)) *
               std::min(1.0, t * 900);
    });
}

// A knock: a damped tone with a little noise. Hammers, axes, taps and steps differ in pitch and length.
void knock(const Voice& v, double pitch, double lasting, double grit) {
    // The start is part of the seed, so that repeated knocks do not sound like copies.
    Band noise(unsigned(pitch + v.at * 1000), 0.7);
    // After six times lasting the tone is down to exp(-6), about 0.0025, and can be cut there.
    v.add(lasting * 6, [&](double t) {
        return (std::sin(tau * pitch * t) * 0.5 + std::sin(tau * pitch * 1.62 * t) * 0.2 +
                noise.next(pitch * 2.4) * grit) *
               std::exp(-t / lasting) * std::min(1.0, t * 2000);
    });
}

void coin(const Voice& v, double pitch) {
    v.add(0.7, [&](double t) {
        double tone = 0;
        // Higher partials are weaker and die faster: the rate is 14 per second for the lowest and
        // about 22.6 for the highest.
        for (double ratio : {1.0, 1.34, 1.93, 2.71})
            tone += std::sin(tau * pitch * ratio * t) * std::exp(-t * (9 + 5 * ratio)) / ratio;
        return tone * 0.24 * std::min(1.0, t * 1500);
    });
}

// Moving air and water: noise whose pitch and strength rise and fall.
void rush(const Voice& v, double low, double high, double length, double width, double peakAt) {
    Band noise(unsigned(v.at * 991 + low), width);
    v.add(length, [&](double t) {
        // rise climbs from 0 to 1 at peakAt and falls back to 0 at the end, so peakAt has to lie
        // between 0 and 1, both excluded. Halfway up, bow is 0.707: a rush from 160 to 900 is then
        // at about 683 with half its full strength.
        const double x = t / length, rise = x < peakAt ? x / peakAt : (1 - x) / (1 - peakAt),
                     bow = std::sin(std::clamp(rise, 0.0, 1.0) * M_PI / 2);
        return noise.next(low + (high - low) * bow) * bow * bow * 0.5;
    });
}

// A low rush is the bed, and short knocks 0.02 to 0.13 seconds apart are the crackle. The seed is
// fixed, so every fire of one length crackles in the same rhythm.
void fire(const Voice& v, double length) {
    std::mt19937 random(5);
    std::uniform_real_distribution<double> chance(0, 1);
    rush(v, 180, 420, length, 0.8, 0.4);
    for (double t = 0; t < length; t += 0.02 + chance(random) * 0.11)
        knock({v.sound, v.at + t, v.volume * (0.1 + chance(random) * 0.3), v.pan}, 900 + chance(random) * 2400, 0.004,
              0.7);
}

void bird(const Voice& v, double pitch, double length) {
    const int chirps = std::max(1, int(length / 0.13));
    for (int i = 0; i < chirps; ++i)
        Voice{v.sound, v.at + i * 0.13, v.volume, v.pan}.add(0.1, [&](double t) {
            // The chirps take turns at 0.88, 1 and 1.12 times the pitch. As t also stands in the
            // sine, the pitch heard rises twice as fast as the 1.9 suggests, by 0.38 over the 0.1
            // seconds.
            const double sweep = pitch * (1 + (i % 3 - 1) * 0.12 + 1.9 * t);
            return std::sin(tau * sweep * t) * 0.3 * std::sin(M_PI * t / 0.1);
        });
}

void crowd(const Voice& v, double length) {
    std::mt19937 random(unsigned(v.at * 10) + 3);
    std::uniform_real_distribution<double> chance(0, 1);
    // Fourteen narrow rushes stand for the voices, each with its own pitch and place. They set in
    // during the first 0.3 of the length, and all end together.
    for (int voice = 0; voice < 14; ++voice) {
        const double start = chance(random) * length * 0.3, pitch = 260 + chance(random) * 620;
        rush({v.sound, v.at + start, v.volume * 0.3, chance(random)}, pitch, pitch * 1.7, length - start, 0.35, 0.35);
    }
}

// Each mode needs exactly seven steps, because compose counts an octave as seven.
const std::map<std::string, std::vector<int>>& modes() {
    // steps of the scale in half tones, by their ancient names
    static const std::map<std::string, std::vector<int>> all = {
        {"dorian", {0, 1, 3, 5, 7, 8, 10}},     {"phrygian", {0, 2, 3, 5, 7, 9, 10}},
        {"lydian", {0, 2, 4, 5, 7, 9, 11}},     {"mixolydian", {0, 1, 3, 5, 6, 8, 10}},
        {"hypodorian", {0, 2, 3, 5, 7, 8, 10}}, {"hypophrygian", {0, 2, 4, 5, 7, 9, 10}}};
    return all;
}

}  // namespace

// Counts half tones from A4, which is 440. "F#3" is tone 6 in octave 3, so 6 - 9 - 12 = -15 half
// tones, about 185. Text that does not start with a letter from A to G and have a second character
// is read as a plain frequency.
double pitchOf(const std::string& note) {
    static constexpr int tones[] = {9, 11, 0, 2, 4, 5, 7};  // A to G
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') return std::stod(note);
    const int tone = tones[note[0] - 'A'] + (note[1] == '#'), octave = note.back() - '0';
    return 440 * std::pow(2, (tone - 9 + (octave - 4) * 12) / 12.0);
}

// The factors move one common pitch into the range of each instrument. The rushes, fire and crowd
// take no pitch, and knocks, coins and drums take no length. An unknown name throws.
void Sound::play(const std::string& name, double at, double pitch, double volume, double length, double pan) {
    const Voice v{*this, at, volume, pan};
    if (name == "lyre") return lyre(v, pitch, length);
    if (name == "flute") return flute(v, pitch, length);
    if (name == "horn") return horn(v, pitch, length);
    if (name == "choir") return choir(v, pitch, length);
    if (name == "bell") return bell(v, pitch, length);
    if (name == "drum") return drum(v, pitch, length);
    if (name == "tap") return knock(v, pitch * 2, 0.012, 0.12);
    if (name == "hammer") return knock(v, pitch * 3, 0.045, 0.3);
    if (name == "chop") return knock(v, pitch * 0.8, 0.03, 0.8);
    if (name == "step") return knock(v, pitch * 0.5, 0.035, 0.9);
    if (name == "coin") return coin(v, pitch * 8);
    if (name == "wave") return rush(v, 160, 900, length, 0.9, 0.42);
    if (name == "wind") return rush(v, 240, 620, length, 0.25, 0.5);
    if (name == "whoosh") return rush(v, 300, 2200, length, 0.5, 0.6);
    if (name == "splash") return rush(v, 700, 3200, length, 1.1, 0.08);
    if (name == "fire") return fire(v, length);
    if (name == "bird") return bird(v, pitch * 6, length);
    if (name == "crowd") return crowd(v, length);
    throw std::runtime_error("No instrument " + name);
}

void Sound::compose(const std::string& mode, double root, double beat, unsigned seed) {
    const auto& scale = modes().at(mode);
    // Step 0 is the root and 7 the octave above it. floor makes steps below the root work too: -3
    // is octave -1 with step 4 of the scale.
    auto pitch = [&](int step) {
        const int octave = int(std::floor(step / 7.0));
        return root * std::pow(2, octave + scale[std::size_t(step - octave * 7)] / 12.0);
    };
    std::mt19937 random(seed);
    // Takes the remainder and not a standard distribution, whose results differ between libraries,
    // so a seed makes the same choices everywhere.
    auto pick = [&](int n) { return int(random() % unsigned(n)); };
    const double seconds = double(left.size()) / rate, bar = beat * 6;

    // a phrase is four bars of melody; phrases come back, so that the piece has a shape to remember
    struct Note {
        double at, length;
        int step;
    };
    std::vector<std::vector<Note>> phrases(3);
    for (auto& phrase : phrases) {
        int step = 7 + pick(5);
        for (double at = pick(2); at < 22;) {
            constexpr double lengths[] = {1, 1, 2, 2, 3, 4};
            // A phrase has 24 beats. The first note from beat 18 on is stretched to beat 22, which
            // ends the loop and leaves two beats to breathe. Notes before it start by 17 and last
            // at most 4, so it starts by 21 and has at least one beat.
            const double length = at >= 18 ? 24 - at - 2 : lengths[pick(6)];
            if (at >= 18) step = pick(2) ? 7 : 11;  // rest on the root or its fifth
            // One note in six is left out as a rest, but never the closing one.
            if (pick(6) || at >= 18) phrase.push_back({at, length, step});
            at += length;
            constexpr int moves[] = {-2, -1, -1, 1, 1, 2, 0, 3, -3};
            step = std::clamp(step + moves[pick(9)], 5, 15);
        }
    }
    // the piece in sections of four bars; after some, everybody rests for a bar or two
    struct Section {
        int phrase;  // -1: none
        const char* voice;
        bool isAccompanied, hasDrum;
        int rest;
    };
    constexpr Section form[] = {
        {-1, "", true, false, 0},      {0, "flute", true, false, 0}, {1, "flute", true, true, 1},
        {2, "flute", false, false, 1}, {0, "lyre", true, true, 0},   {2, "flute", true, true, 2},
        {1, "lyre", false, false, 1},  {-1, "", true, false, 0},     {0, "flute", true, false, 2}};
    constexpr int chords[] = {0, 3, 4, 0, 0, 5, 4, 0}, figure[] = {0, 4, 7, 9, 7, 4};
    // Three seconds are kept free for the last notes to ring out. With 63 seconds and a beat of
    // 0.5 there are 20 bars: four sections with their rests take 18, and a fifth would not fit. A
    // sound too short for four bars stays as it was.
    const int bars = int((seconds - 3) / bar);
    for (int first = 0, count = 0; first + 4 <= bars; ++count) {
        const Section& section = form[count % std::ssize(form)];
        const double start = 0.4 + first * bar;
        for (int b = 0; b < 4 && section.isAccompanied; ++b) {
            const double at = start + b * bar;
            // Sections take the first and the second half of the chords in turn.
            const int chord = chords[count % 2 * 4 + b];
            // Before a rest the last bar stops after three beats. Beats 0, 2 and 4 are always
            // played, the others four times out of five.
            for (int i = 0; i < (b == 3 && section.rest ? 3 : 6); ++i)
                if (i % 2 == 0 || pick(5))
                    play("lyre", at + i * beat + pick(12) * 0.001, pitch(chord + figure[i]) / (i ? 1 : 2),
                         (i ? 0.2 : 0.34) - 0.04 * (i % 2), 2.6, 0.36 + 0.05 * i);
            // What follows, the choir as well as the drum, belongs only to sections with a drum.
            if (!section.hasDrum) continue;
            play("drum", at, 92, 0.26, 0, 0.5);
            if (b % 2) play("drum", at + 3 * beat, 128, 0.13, 0, 0.56);
            if (b == 0) play("choir", at, pitch(chord - 7), 0.12, bar * 4, 0.5);
        }
        if (section.phrase >= 0) {
            // A plucked note may ring on over the next one; a blown one ends just before it.
            const bool isPlucked = section.voice == std::string("lyre");
            for (const Note& note : phrases[std::size_t(section.phrase)])
                play(section.voice, start + note.at * beat, pitch(note.step), isPlucked ? 0.32 : 0.2,
                     note.length * beat * (isPlucked ? 2.0 : 0.96), 0.6);
        }
        first += 4 + section.rest;
    }
}

// Four echo loops side by side build the tail, and two short ones in a row thicken it. The sound
// does not get longer, so the tail needs free time at the end or is cut. With wet at 0.25 the mix
// is 0.9 of the dry sound and 0.25 of the room.
void Sound::addRoom(double wet) {
    auto reverberate = [&](std::vector<float>& channel, int spread) {
        std::vector<float> out(channel.size());
        // Delays in samples without a common divisor, so that the echoes do not fall together and
        // ring at one pitch.
        for (int delay : {1117, 1361, 1531, 1733}) {
            std::vector<float> line(std::size_t(delay + spread));
            std::size_t at = 0;
            float soft = 0;
            for (std::size_t i = 0; i < channel.size(); ++i) {
                const float echo = line[at];
                soft = echo * 0.6f + soft * 0.4f;
                // soft has lost some treble on each round, as in a real room. The factor has to
                // stay below 1 or the echo would never die.
                line[at] = channel[i] + soft * 0.8f;
                at = (at + 1) % line.size();
                out[i] += echo * 0.25f;
            }
        }
        for (int delay : {241, 83}) {
            std::vector<float> line(std::size_t(delay + spread / 4));
            std::size_t at = 0;
            for (float& v : out) {
                // in must be taken from v before v is overwritten. With the same 0.5 in both lines
                // all pitches pass equally loud and only their timing is smeared.
                const float old = line[at], in = v + old * 0.5f;
                v = old - in * 0.5f;
                line[at] = in;
                at = (at + 1) % line.size();
            }
        }
        for (std::size_t i = 0; i < channel.size(); ++i)
            channel[i] = channel[i] * float(1 - wet * 0.4) + out[i] * float(wet);
    };
    reverberate(left, 0);
    // Slightly longer delays on the right make the two tails differ, which gives the room its
    // width.
    reverberate(right, 23);
}

void Sound::fade(double in, double out) {
    const double total = double(left.size()) / rate;
    for (std::size_t i = 0; i < left.size(); ++i) {
        const double t = double(i) / rate;
        // The smallest of the gains counts, also where the two fades overlap. A time of 0 means no
        // fade at that end and avoids a division by zero.
        const float gain = float(std::min({1.0, in > 0 ? t / in : 1.0, out > 0 ? (total - t) / out : 1.0}));
        left[i] *= gain, right[i] *= gain;
    }
}

// Adds what sounds after the end of the loop to its beginning, so that notes and echoes ring on
// across the seam: 12 seconds looped at 10 have their last 2 laid over the first 2. Only one lap
// is folded back, and a sound shorter than the loop keeps its length.
void Sound::loop(double seconds) {
    const auto length = std::size_t(seconds * rate);
    for (auto* channel : {&left, &right}) {
        for (std::size_t i = length; i < channel->size(); ++i) (*channel)[i - length] += (*channel)[i];
        channel->resize(std::min(length, channel->size()));
    }
}

double Sound::peak() const {
    float most = 0;
    for (std::size_t i = 0; i < left.size(); ++i) most = std::max({most, std::abs(left[i]), std::abs(right[i])});
    return most;
}

// The loudest half second sets the gain, held back by the loudest twentieth, which may be 4
// decibels louder. A lone knock of 0.05 seconds at -20 measures -30 over half a second; for a
// target of -20 that would allow 10 decibels more, but the short window allows 4.
void Sound::level(double decibels) {
    auto loudest = [&](double seconds) {
        const std::size_t window = std::min(left.size(), std::size_t(seconds * rate));
        auto power = [&](std::size_t i) { return (left[i] * left[i] + right[i] * right[i]) / 2.0; };
        // The small start value keeps silence from causing a division by zero.
        double sum = 0, most = 1e-9;
        for (std::size_t i = 0; i < left.size(); ++i) {
            sum += power(i);
            // The sum slides along: each sample adds its power and the one that leaves the window
            // is taken out, so the cost does not depend on the window.
            if (i >= window) sum -= power(i - window);
            most = std::max(most, sum / double(window));
        }
        return std::sqrt(most);
    };
    // short knocks would be too loud if only their average counted
    const double wanted =
        std::min(std::pow(10, decibels / 20) / loudest(0.5), std::pow(10, (decibels + 4) / 20) / loudest(0.05));
    // No peak goes beyond 2.2 before the bend below, which limits how much of it gets flattened.
    const float gain = float(std::min(wanted, 2.2 / std::max(1e-9, peak())));
    constexpr float knee = 0.6f, ceiling = 0.84f;  // room for what the compression adds
    for (auto* channel : {&left, &right})
        for (float& v : *channel) {
            v *= gain;
            // Up to the knee nothing changes; above it tanh bends the wave smoothly towards the
            // ceiling. 0.84 becomes about 0.78, and 2.2 ends at 0.84.
            const float size = std::abs(v);
            if (size > knee)
                v = std::copysign(knee + (ceiling - knee) * std::tanh((size - knee) / (ceiling - knee)), v);
        }
}

std::vector<std::uint8_t> Sound::mp3(int kilobits, bool stereo) const {
    lame_t lame = lame_init();
    lame_set_in_samplerate(lame, rate);
    lame_set_out_samplerate(lame, rate);
    lame_set_num_channels(lame, 2);
    // Both channels are handed over in either case; for MONO the encoder mixes them itself.
    lame_set_mode(lame, stereo ? JOINT_STEREO : MONO);
    lame_set_brate(lame, kilobits);
    lame_set_quality(lame, 3);
    if (lame_init_params(lame) < 0) throw std::runtime_error("The sound encoder refuses its settings");
    // Room for the worst case, a quarter more bytes than samples, with a reserve that also has to
    // hold the flush.
    std::vector<std::uint8_t> file(left.size() + left.size() / 4 + 16384);
    int size =
        lame_encode_buffer_ieee_float(lame, left.data(), right.data(), int(left.size()), file.data(), int(file.size()));
    // The encoder holds back its last samples, and without the flush the end of the sound would be
    // missing. A negative size is an error and is thrown only after the encoder is closed.
    if (size >= 0) size += lame_encode_flush(lame, file.data() + size, int(file.size()) - size);
    std::uint8_t tag[2880];
    // The tag describes the whole stream, so it can be asked for only after the flush and before
    // the close. It replaces the frame that the encoder reserved at the start. A size above that
    // of the buffer means that the tag did not fit, so it is not copied.
    const std::size_t tagSize = size > 0 ? lame_get_lametag_frame(lame, tag, sizeof tag) : 0;
    lame_close(lame);
    if (size <= 0) throw std::runtime_error("A sound cannot be encoded");
    file.resize(std::size_t(size));
    if (tagSize > 0 && tagSize <= sizeof tag && tagSize <= file.size()) std::copy_n(tag, tagSize, file.begin());
    return file;
}

}  // namespace korvadia::art
