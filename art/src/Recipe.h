#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Color.h"

namespace korvadia::art {

// One step of a recipe, "word 0.6 gold x=0.3 flip": what to draw, its size, its colour, and more. Numbers that move are
// written from~to (there and back) or from>to (round and round) and follow the clip's time.
class Layer {
public:
    explicit Layer(std::string_view text);

    std::string word;

    bool has(std::string_view flag) const { return _values.contains(flag); }
    double number(std::string_view key, double otherwise) const;
    Color color(std::string_view key, Color otherwise) const;
    std::string text(std::string_view key, std::string otherwise = {}) const;
    // The plain number and the plain colour.
    double size(double otherwise) const { return number("size", otherwise); }
    Color color(Color otherwise) const { return color("color", otherwise); }

    void set(const std::string& key, const std::string& value) { _values[key] = value; }
    Layer at(double time) const;
    // With the other one's values on top of its own.
    Layer with(const Layer& other) const;

private:
    std::map<std::string, std::string, std::less<>> _values;
    double _time = 0;
};

enum class Kind { image, scale3, scale9, tile, clip, slices };

struct Picture {
    std::string name, group;
    double width = 0, height = 0;
    Kind kind = Kind::image;
    int frames = 1;
    double left = 0, top = 0, right = 0, bottom = 0;  // what keeps its size in scale3 and scale9
    bool repeats = false;                             // its middle is repeated, not stretched
    std::vector<int> slices;                          // the tiles of 128 x 128 that are cut out of it
    std::vector<Layer> layers;
    std::string source;
    std::string inFull;  // with the motifs' text, to tell whether it has changed
};

// One of art/drawings: the layer that it is by default, and its lines.
struct Strokes {
    std::string head;
    std::vector<std::string> strokes;
};

// All recipes, with the motifs that they share put in.
class Recipes {
public:
    explicit Recipes(const std::filesystem::path& art);

    std::vector<Picture> pictures;
    const std::vector<Layer>& motif(const std::string& name) const;
    bool hasDrawing(const std::string& name) const { return _drawings.contains(name); }
    const Strokes& drawing(const std::string& name) const;

private:
    void readDrawings(const std::filesystem::path& file);
    void readMotifs(const std::filesystem::path& file);
    void readGroup(const std::filesystem::path& file);
    void add(std::string_view head, std::string_view body, const std::string& group);
    void addMotif(const std::string& name, const std::string& text);
    std::string inFull(const std::string& source) const;
    std::string expand(std::string_view body) const;

    std::map<std::string, std::string> _motifText;
    std::map<std::string, std::vector<Layer>> _motifs;
    std::map<std::string, Strokes> _drawings;
};

}  // namespace korvadia::art
