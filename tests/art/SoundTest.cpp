/*
 * Performs the scores in memory and measures the loudness of the resulting waves, stretch by
 * stretch, to check how the sounds relate to each other and how they change over time. The
 * measurements use the left channel only. The last test writes a real sound file instead, and
 * makes the writing fail once by limiting the size of files for the whole process.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <fstream>

#include "art/src/Orchestra.h"

namespace korvadia::art {
namespace {

const std::vector<Score>& scores() {
    static const auto all = readScores(KORVADIA_SOURCE "/art/scores.txt");
    return all;
}

// Takes the first score whose name contains the part. There must be one, since the result of the
// search is used unchecked.
Sound soundOf(std::string_view part) {
    return perform(
        *std::ranges::find_if(scores(), [&](auto& score) { return score.name.find(part) != std::string::npos; }));
}

// The loudness in decibels, for each stretch of that length.
std::vector<double> levelsOf(const std::vector<float>& wave, double seconds) {
    // A rest shorter than a full stretch at the end is left out. The tiny starting power keeps the
    // logarithm finite for silence.
    std::vector<double> levels;
    const auto length = std::size_t(seconds * Sound::rate);
    for (std::size_t from = 0; from + length <= wave.size(); from += length) {
        double power = 1e-12;
        for (std::size_t i = from; i < from + length; ++i) power += wave[i] * wave[i];
        levels.push_back(10 * std::log10(power / double(length)));
    }
    return levels;
}

// The loudest moment on a phone, which plays nothing below 400 Hz.
double levelOnAPhone(Sound sound) {
    // A simple high-pass filter at 260 Hz, run four times over the wave. At 400 Hz each pass takes
    // away about 1.5 dB, together about 6 dB, and lower tones lose far more. The sound is passed
    // by value, so filtering it in place leaves the caller's wave alone.
    const float keep = 1 / (1 + 2 * float(M_PI) * 260 / Sound::rate);
    for (int pass = 0; pass < 4; ++pass) {
        float in = 0, out = 0;
        for (float& value : sound.left) out = keep * (out + value - in), in = value, value = out;
    }
    return std::ranges::max(levelsOf(sound.left, 0.05));
}

TEST(Sounds, AlarmsStandOutOnAPhone) {
    double quietestAlarm = 0, loudestOther = -99;
    for (const Score& score : scores()) {
        if (score.isMusic()) continue;
        const double level = levelOnAPhone(perform(score));
        if (score.name.starts_with("000001_Angriff") || score.name == "incoming_attack.mp3")
            quietestAlarm = std::min(quietestAlarm, level);
        else
            loudestOther = std::max(loudestOther, level);
    }
    EXPECT_GE(quietestAlarm, loudestOther + 5);
}

TEST(Sounds, TheTownMurmursOnAcrossItsSeam) {
    const auto [quietest, loudest] = std::ranges::minmax(levelsOf(soundOf("(LOOP)").left, 0.5));
    EXPECT_LT(loudest - quietest, 9);
}

TEST(Sounds, TheMusicRests) {
    const auto levels = levelsOf(soundOf("BGmusic01").left, 1);
    const double loudest = std::ranges::max(levels);
    // Leaves out the first 5 and the last 15 seconds, so that a slow start or a fading end doesn't
    // count as a rest. At least 5 of the other seconds must be 30 dB below the loudest.
    EXPECT_GE(std::count_if(levels.begin() + 5, levels.end() - 15, [&](double level) { return level < loudest - 30; }),
              5);
}

TEST(Sounds, AreWholeOnceAFullDiskHasRoomAgain) {
    const auto folder = std::filesystem::temp_directory_path() / ("korvadia-sounds-" + std::to_string(getpid()));
    std::filesystem::create_directory(folder);
    std::ofstream(folder / "scores.txt") << "tap 0.5 | tap 0";
    const auto play = [&] { playScores(folder / "scores.txt", "", folder); };
    const auto sound = folder / "sounds/tap.mp3";

    rlimit room{};
    getrlimit(RLIMIT_FSIZE, &room);
    // Only the soft limit drops, to 1000 bytes. The hard limit stays, as an ordinary process
    // couldn't raise it again.
    const rlimit none{1000, room.rlim_max};
    // By default this signal ends the process when a file grows past the limit. While it is
    // ignored, the write fails with an error instead.
    const auto old = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &none);
    EXPECT_THROW(play(), std::runtime_error);
    setrlimit(RLIMIT_FSIZE, &room);
    std::signal(SIGXFSZ, old);
    EXPECT_FALSE(exists(sound));

    play();
    // The finished file is larger than the limit was, which shows that the first attempt really
    // couldn't have written it whole.
    EXPECT_GT(file_size(sound), none.rlim_cur);
    remove_all(folder);
}

}  // namespace
}  // namespace korvadia::art
