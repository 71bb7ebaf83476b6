/*
 * Starts the art build from the command line: option pairs are laid over built-in defaults, then
 * typefaces, icons and recipes are loaded and handed to a Builder with a digest of the drawing
 * sources. The options select one of three jobs: single pictures, sheets, or the full build with
 * scores, fonts and credits. An exception from any of this ends in exit code 1.
 */
#include <algorithm>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <string>
#include <vector>

#include "Builder.h"
#include "Lettering.h"
#include "Orchestra.h"

using namespace korvadia::art;
namespace fs = std::filesystem;

namespace {

// The text of all sources: when any of them changes, every picture may look different.
std::string sources(const fs::path& folder, const char* only = "") {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename().string().starts_with(only))
            files.push_back(entry.path());
    // Directories are listed in no fixed order; unsorted, equal sources could give different
    // digests.
    std::ranges::sort(files);
    std::string all;
    for (const fs::path& file : files) {
        std::ifstream in(file, std::ios::binary);
        all.append(std::istreambuf_iterator<char>(in), {});
    }
    // Only contents count, so a renamed file that keeps its place in the order changes nothing.
    return digest(all);
}

int run(std::map<std::string, std::string> options) {
    const fs::path art = options["--art"], packages = art / "node_modules";
    openTypefaces(packages / "@expo-google-fonts/cinzel/700Bold/Cinzel_700Bold.ttf",
                  options["--system"] + "/fonts/truetype/crosextra/Carlito-Bold.ttf");
    const Icons icons(packages / "@iconify-json/game-icons/icons.json");
    const Recipes recipes(art);
    Builder builder(icons, recipes,
                    sources(art / "src") + sources(art / "drawings") +
                        sources(art / "../src/client/models/buildings", "TownWall") +
                        sources(art / "../src/practice", "IslandPlaces"),
                    options["--out"], options["--downloads"]);
    // Asked with contains, because reading a missing key with [] would add it as an empty string.
    // Pictures win over sheets.
    if (options.contains("--pictures")) {
        builder.savePictures(options["--pictures"], options["--only"]);
    } else if (options.contains("--sheets")) {
        builder.saveSheets(options["--sheets"], options["--only"]);
    } else {
        // The scores get a narrower digest, so a changed drawing leaves it as it was.
        builder.keep(playScores(art / "scores.txt", sources(art / "src", "Sound") + sources(art / "src", "Orchestra"),
                                options["--out"]));
        builder.build();
        builder.copyFonts(packages, options["--system"]);
        builder.writeCredits(art / "CREDITS.md");
    }
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    std::map<std::string, std::string> options{{"--art", KORVADIA_ART},
                                               {"--out", KORVADIA_ASSETS},
                                               {"--system", KORVADIA_SYSTEM},
                                               {"--downloads", KORVADIA_DOWNLOADS}};
    // Arguments come in pairs; a key without a value returns 2 before any work starts.
    for (int i = 1; i < count; i += 2) {
        const std::string key = arguments[i];
        if (i + 1 == count || !key.starts_with("--")) {
            std::cerr << "Usage: art_builder [--out FOLDER] [--sheets FOLDER | --pictures FOLDER] [--only ATLAS]\n";
            return 2;
        }
        options[key] = arguments[i + 1];
    }
    try {
        return run(options);
    } catch (const std::exception& error) {
        std::cerr << "art: " << error.what() << '\n';
        return 1;
    }
}
