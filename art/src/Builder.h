#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "Icons.h"
#include "Page.h"
#include "Recipe.h"

namespace korvadia::art {

struct DensityClass {
    const char* name;
    double scale;
};
inline constexpr DensityClass densityClasses[] = {{"HDPI", 1}, {"MDPI", 0.75}, {"LDPI", 0.5}};

// 32 hexadecimal digits that change with the text.
std::string digest(std::string_view text);

// Writes beside the file and then replaces it: what is there is whole, also after a full disk.
void write(const std::filesystem::path& file, std::string_view bytes);

// Draws the pictures of the recipes and writes what the client reads.
class Builder {
public:
    // program: what stands for the drawing code, so that a change of it draws everything anew
    Builder(const Icons& icons, const Recipes& recipes, std::string program, std::filesystem::path out,
            std::string downloads);

    void build();
    // Files of others in the same folder, which stay there.
    void keep(const std::vector<std::filesystem::path>& files) {
        _kept.insert(_kept.end(), files.begin(), files.end());
    }
    void writeCredits(const std::filesystem::path& people);  // with the silhouettes that the pictures use
    void copyFonts(const std::filesystem::path& packages, const std::filesystem::path& system);
    void saveSheets(const std::filesystem::path& folder, const std::string& only);
    void savePictures(const std::filesystem::path& folder, const std::string& only);

private:
    struct Listed {
        std::string path;
        std::uintmax_t size;
    };
    void buildAtlas(const DensityClass& density, const std::string& group, const std::vector<const Picture*>& pictures);
    void writeMetadata(const DensityClass& density);
    void writeResourceLists();
    void writeLogos();
    void removeOld();
    std::filesystem::path keep(const std::filesystem::path& relative);
    // For the client all frames and tiles; else whole pictures and the first frames, to look at.
    std::vector<Region> draw(const std::vector<const Picture*>& pictures, double scale, bool forClient = true) const;

    const Icons& _icons;
    const Recipes& _recipes;
    std::string _program;
    std::filesystem::path _out;
    std::string _downloads;
    std::map<std::string, std::vector<const Picture*>> _groups;
    std::vector<std::filesystem::path> _kept;
    std::map<std::string, std::vector<Listed>> _listed;
    std::set<std::string> _silhouettes;
    Errors _s3tc, _etc2;
    int _drawn = 0;
};

}  // namespace korvadia::art
