/*
 * Turns lines of a score file into MP3 files. readScores splits each line into name, seconds and
 * text; perform cuts the text at its bars, has readPart read each piece, and plays the pieces into
 * one Sound. playScores does this in parallel and uses stamp files to pass over scores that are
 * already played. Errors in a score are thrown, not skipped.
 */
#include "Orchestra.h"

#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>

#include "Builder.h"
#include "Parallel.h"

namespace korvadia::art {

namespace {

namespace fs = std::filesystem;

// One piece of a score between two bars. The same fields serve real instruments and the words
// room, tune and loop, which perform treats apart.
struct Part {
    std::string instrument;
    double volume = 0.6, length = 1.2, wet = 0, pan = 0.5, beat = 0.62, level = -21;
    std::string mode;
    std::vector<std::pair<double, double>> notes;  // when, and which pitch
};

Part readPart(const std::string& text) {
    Part part;
    std::istringstream in(text);
    in >> part.instrument;
    for (std::string word; in >> word;) {
        if (const auto equals = word.find('='); equals != word.npos) {
            const std::string key = word.substr(0, equals), value = word.substr(equals + 1);
            if (key == "mode") {
                part.mode = value;
                continue;
            }
            double* field = key == "vol"     ? &part.volume
                            : key == "long"  ? &part.length
                            : key == "wet"   ? &part.wet
                            : key == "pan"   ? &part.pan
                            : key == "beat"  ? &part.beat
                            : key == "level" ? &part.level
                                             : nullptr;
            if (!field) throw std::runtime_error("What is " + word);
            *field = std::stod(value);
        } else if (const auto colon = word.find(':'); colon != word.npos) {
            // A word such as 1.5:x is a time and a pitch name; a bare number is a time alone and
            // gets the pitch 440.
            part.notes.emplace_back(std::stod(word.substr(0, colon)), pitchOf(word.substr(colon + 1)));
        } else {
            part.notes.emplace_back(std::stod(word), 440);
        }
    }
    return part;
}

}  // namespace

std::vector<Score> readScores(const fs::path& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("Missing file " + file.string());
    std::vector<Score> scores;
    for (std::string line; std::getline(in, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream head(line.substr(0, line.find('|')));
        Score score;
        // The bar is required even when nothing follows it, and everything after the first one is
        // left for perform.
        if (!(head >> score.name >> score.seconds) || line.find('|') == line.npos)
            throw std::runtime_error("Not a score: " + line);
        score.text = line.substr(line.find('|') + 1);
        scores.push_back(score);
    }
    return scores;
}

Sound perform(const Score& score) {
    // Looked for before any part is read, because the length of the Sound depends on it. The space
    // before the word is part of the search.
    const bool loop = score.text.find(" loop") != std::string::npos, music = score.isMusic();
    Sound sound(score.seconds + (loop ? 20 : 0));
    double wet = music ? 0.3 : 0.2, level = music ? -24 : -21;
    std::istringstream parts(score.text);
    for (std::string text; std::getline(parts, text, '|');) {
        const Part part = readPart(text);
        if (part.instrument == "room") {
            // A room part replaces both values, so one that names only level sets wet to the
            // default of Part, 0, and not to the 0.3 or 0.2 above.
            wet = part.wet, level = part.level;
        } else if (part.instrument == "tune") {
            // A tune uses only its first note, whose time is cut to a whole number and passed on
            // as the last argument.
            sound.compose(part.mode, part.notes.at(0).second, part.beat, unsigned(part.notes[0].first));
        } else if (part.instrument != "loop") {
            for (const auto& [at, pitch] : part.notes)
                sound.play(part.instrument, at, pitch, part.volume, part.length, part.pan);
        }
    }
    sound.addRoom(wet);
    if (loop)
        sound.loop(score.seconds);
    else
        sound.fade(0.002, std::min(4.0, score.seconds * 0.3));
    sound.level(level);
    return sound;
}

std::vector<fs::path> playScores(const fs::path& file, const std::string& program, const fs::path& out) {
    const std::vector<Score> scores = readScores(file);
    std::vector<fs::path> files(scores.size() * 2);
    std::atomic<int> played = 0;
    parallel(scores.size(), [&](std::size_t i) {
        const Score& score = scores[scores.size() - 1 - i];  // the long ones come last in the list: begin with them
        const fs::path target = out / "sounds" / (score.name.ends_with(".mp3") ? score.name : score.name + ".mp3");
        const fs::path stamp =
            out / "stamps/sounds" / digest(program + score.name + std::to_string(score.seconds) + score.text);
        // Each score writes only its own two slots, so no lock is needed. This comes before the
        // early return, so that kept files are listed too.
        files[i * 2] = target, files[i * 2 + 1] = stamp;
        if (fs::exists(target) && fs::exists(stamp)) return;
        std::vector<std::uint8_t> mp3;
        try {
            mp3 = perform(score).mp3(score.isMusic() ? 64 : 48, score.isMusic());
        } catch (const std::exception& error) {
            throw std::runtime_error(score.name + ": " + error.what());
        }
        write(target, {reinterpret_cast<const char*>(mp3.data()), mp3.size()});
        // The stamp is written after the sound: if the run breaks off in between, the stamp is
        // missing and the score is played again.
        write(stamp, score.name);
        ++played;
    });
    std::cout << scores.size() << " sounds, " << played << " played" << std::endl;
    return files;
}

}  // namespace korvadia::art
