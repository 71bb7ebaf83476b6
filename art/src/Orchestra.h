#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace korvadia::art {

// Plays the scores of sounds.txt into MP3 files; a file is made anew only when its score has changed.
// Returns all files that belong there.
std::vector<std::filesystem::path> playScores(const std::filesystem::path& scores, const std::string& program,
                                              const std::filesystem::path& out);

}  // namespace korvadia::art
