#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Sound.h"

namespace korvadia::art {

struct Score {
    std::string name, text;
    double seconds = 0;

    bool isMusic() const { return seconds > 30; }
};

std::vector<Score> readScores(const std::filesystem::path& file);
Sound perform(const Score& score);

// Plays the scores of scores.txt into MP3 files; a file is made anew only when its score has changed.
// Returns all files that belong there.
std::vector<std::filesystem::path> playScores(const std::filesystem::path& scores, const std::string& program,
                                              const std::filesystem::path& out);

}  // namespace korvadia::art
