/*
 * Reads the drawings and recipe texts of a folder and turns them into pictures, each with its
 * size, kind and layers. Text is cut in stages: Lines joins raw lines, readGroup parts the head of
 * a row from its layers at the first bar, add reads the head, and the Layer constructor reads the
 * words between two bars. Motifs are kept twice, as layers to draw and as text that goes into a
 * picture's inFull. The order of reading matters, since a picture can take over only the layers of
 * pictures that are already in the list. Whatever cannot be understood ends the reading with an
 * exception.
 */
#include "Recipe.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace korvadia::art {

namespace {

// Any run of blanks parts two words, and blank text gives an empty list.
std::vector<std::string> words(std::string_view text) {
    std::istringstream in{std::string(text)};
    std::vector<std::string> all;
    for (std::string word; in >> word;) all.push_back(word);
    return all;
}

// Separators side by side give empty parts, and empty text gives one empty part. So there is
// always a first and a last entry, which add needs when it reads "64" without an "x".
std::vector<std::string> split(std::string_view text, char by) {
    std::vector<std::string> parts;
    while (true) {
        const auto end = text.find(by);
        parts.emplace_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

// The search goes on behind the inserted text, so a replacement that contains what it replaces
// does not run forever.
std::string replaced(std::string text, std::string_view what, std::string_view by) {
    for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size())
        text.replace(at, what.size(), by);
    return text;
}

// The first digit may follow at most two signs or points: "-.5" has it at index 2 and counts,
// "+_down" does not. Only the start is looked at, so "64x32" counts too.
bool startsNumber(std::string_view word) {
    const auto first = word.find_first_not_of("-+.");
    return first != word.npos && std::isdigit(static_cast<unsigned char>(word[first])) && first <= 2;
}

struct Lines {
    explicit Lines(const std::filesystem::path& file) : in(file) {
        if (!in) throw std::runtime_error("Missing file " + file.string());
    }
    // The next line that says something; one that ends in a backslash goes on in the next.
    bool next(std::string& line) {
        line.clear();
        for (std::string part; std::getline(in, part);) {
            // A comment between the parts of a continued line is left out without ending that
            // line.
            if (part.starts_with('#')) continue;
            line += part;
            if (line.ends_with('\\')) {
                // The blank keeps the last word of this part apart from the first word of the
                // next.
                line.back() = ' ';
                continue;
            }
            if (line.find_first_not_of(' ') != line.npos) return true;
            line.clear();
        }
        return false;
    }
    std::ifstream in;
};

}  // namespace

// The first word is what to draw; each other one is tried as key=value, then as a number, a colour
// and a flag. "ring 0.6 gold x=0.3 flip" gives size 0.6, color gold, x 0.3 and flip 1. A later
// value replaces an earlier one with the same key.
Layer::Layer(std::string_view text) {
    for (const std::string& part : words(text)) {
        Color color;
        if (word.empty())
            word = part;
        else if (const auto equals = part.find('='); equals != part.npos)
            set(part.substr(0, equals), part.substr(equals + 1));
        else if (startsNumber(part))
            set("size", part);
        else if (findColor(part, color))
            set("color", part);
        else
            set(part, "1");
    }
}

// For "0.2~0.8" the first stod stops at index 3, the sign there chooses the movement, and the rest
// is the other end. A flag reads as 1, and text that does not begin with a number makes stod
// throw.
double Layer::number(std::string_view key, double otherwise) const {
    const auto found = _values.find(key);
    if (found == _values.end()) return otherwise;
    const std::string& text = found->second;
    std::size_t read = 0;
    const double from = std::stod(text, &read);
    if (read == text.size()) return from;
    const double to = std::stod(text.substr(read + 1));
    // With "~" the cosine starts at 0, reaches 1 at time 0.5 and is back at 0 at time 1, so a clip
    // closes without a jump. With ">" progress is the time itself.
    const double progress = text[read] == '~' ? 0.5 - 0.5 * std::cos(_time * 2 * M_PI) : _time;
    return std::lerp(from, to, progress);
}

// A bare flag, stored as "1", names no colour and leaves the fallback in place; any other value
// must be a known colour.
Color Layer::color(std::string_view key, Color otherwise) const {
    const auto found = _values.find(key);
    if (found != _values.end() && found->second != "1" && !findColor(found->second, otherwise))
        throw std::runtime_error("No colour " + found->second + " for " + word);
    return otherwise;
}

std::string Layer::text(std::string_view key, std::string otherwise) const {
    const auto found = _values.find(key);
    return found == _values.end() ? otherwise : found->second;
}

// Works on a copy, so that the layer in the recipe keeps its own time.
Layer Layer::at(double time) const {
    Layer copy = *this;
    copy._time = time;
    return copy;
}

// Only the values are taken over; the word and the time stay those of this layer.
Layer Layer::with(const Layer& other) const {
    Layer both = *this;
    for (const auto& [key, value] : other._values) both.set(key, value);
    return both;
}

Recipes::Recipes(const std::filesystem::path& art) {
    for (const auto& entry : std::filesystem::directory_iterator(art / "drawings")) readDrawings(entry.path());
    // A folder lists its files in no fixed order. The set sorts them, because "&name" finds only
    // pictures from earlier files or lines.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(art / "recipes"))
        if (entry.path().extension() == ".txt") files.insert(entry.path());
    // The motifs of all files come before the first picture, since add looks up their text for
    // inFull.
    for (const auto& file : files) readMotifs(file);
    for (const auto& file : files) readGroup(file);
}

const std::vector<Layer>& Recipes::motif(const std::string& name) const {
    const auto found = _motifs.find(name);
    if (found == _motifs.end()) throw std::runtime_error("No motif " + name);
    return found->second;
}

const Strokes& Recipes::drawing(const std::string& name) const {
    const auto found = _drawings.find(name);
    if (found == _drawings.end()) throw std::runtime_error("No drawing " + name);
    return found->second;
}

// "[name]" begins a drawing.
void Recipes::readDrawings(const std::filesystem::path& file) {
    Lines lines(file);
    // Stays valid while more drawings are added, as the entries of a std::map do not move. Lines
    // before the first head belong to no drawing and are dropped.
    Strokes* drawing = nullptr;
    for (std::string line; lines.next(line);) {
        if (line.starts_with('[')) {
            // The whole head is kept as the default layer, and its first word is the key.
            const std::string head = line.substr(1, line.find(']') - 1);
            const auto [entry, isNew] = _drawings.try_emplace(words(head).at(0), Strokes{head, {}});
            if (!isNew) throw std::runtime_error("Two drawings named " + entry->first);
            drawing = &entry->second;
        } else if (drawing) {
            drawing->strokes.push_back(line);
        }
    }
}

// "= name | layers" gives a motif its name.
void Recipes::readMotifs(const std::filesystem::path& file) {
    Lines lines(file);
    for (std::string line; lines.next(line);) {
        if (!line.starts_with("= ")) continue;
        const auto bar = line.find('|');
        if (bar == line.npos) throw std::runtime_error("Motif without layers: " + line);
        addMotif(words(line.substr(2, bar - 2)).at(0), line.substr(bar + 1));
    }
}

// "[atlas]" begins an atlas, "name size | layers" is a picture. "each head | layers" lines apply to the rows after
// them, "name word | layers": every row makes a picture of each, with its name for {}, its word for {1} and its layers
// for *.
void Recipes::readGroup(const std::filesystem::path& file) {
    Lines lines(file);
    std::string group;
    std::vector<std::string> patterns;
    // Set by the first row after some "each" lines, so that the next "each" begins a new set of
    // patterns instead of adding to the old one.
    bool patternsEnded = false;
    for (std::string line; lines.next(line);) {
        if (line.starts_with("= ")) continue;
        if (line.starts_with('[')) {
            group = line.substr(1, line.find(']') - 1);
            patterns.clear();
            continue;
        }
        if (line.starts_with("each ")) {
            if (std::exchange(patternsEnded, false)) patterns.clear();
            patterns.push_back(line.substr(5));
            continue;
        }
        patternsEnded = true;
        const auto bar = line.find('|');
        const std::string head = line.substr(0, bar), body = bar == line.npos ? "" : line.substr(bar + 1);
        const auto parts = words(head);
        // A number as second word is a size, so such a row is a picture of its own even where
        // patterns apply.
        if (patterns.empty() || (parts.size() > 1 && startsNumber(parts[1]))) {
            add(head, body, group);
            continue;
        }
        // In the atlas "icons", the row "ship gold | hull" under "each {}_big 64 | *" stores its
        // layers as the motif "row-icons-ship" and adds the picture "ship_big 64 |
        // @row-icons-ship".
        const std::string motif = "row-" + group + "-" + parts[0];
        addMotif(motif, body);
        for (std::string pattern : patterns) {
            pattern = replaced(pattern, "{}", parts[0]);
            pattern = replaced(pattern, "{1}", parts.size() > 1 ? parts[1] : "clay");
            pattern = replaced(pattern, "*", "@" + motif);
            // "atlas: head" puts the picture elsewhere
            const auto colon = pattern.find(": "), cut = pattern.find('|');
            // Only a colon before the bar counts, and only with a blank behind it, so the edges in
            // "9:8,6" are not taken for an atlas.
            const bool elsewhere = colon < cut;
            const std::size_t from = elsewhere ? colon + 2 : 0;
            add(pattern.substr(from, cut - from), pattern.substr(cut + 1),
                elsewhere ? words(pattern.substr(0, colon)).at(0) : group);
        }
    }
}

// Names are shared by all files and by the motifs that readGroup makes from rows, so the same row
// name twice in one atlas is an error as well.
void Recipes::addMotif(const std::string& name, const std::string& text) {
    if (!_motifText.emplace(name, text).second) throw std::runtime_error("Two motifs named " + name);
    for (const auto& layer : split(text, '|')) _motifs[name].emplace_back(layer);
}

// All that the picture depends on, motifs included.
std::string Recipes::inFull(const std::string& source) const {
    std::string text = source;
    // Follows motifs within motifs: "@wave | rim" gets " ; " and the text of wave added, then what
    // wave itself uses. Motifs must not name each other in a circle, as nothing else ends the
    // recursion. An unknown name is passed over here and throws only in motif().
    for (const auto& layer : split(source, '|'))
        if (const auto parts = words(layer); !parts.empty() && parts[0].starts_with('@'))
            if (const auto found = _motifText.find(parts[0].substr(1)); found != _motifText.end())
                text += " ; " + inFull(found->second);
    return text;
}

void Recipes::add(std::string_view head, std::string_view body, const std::string& group) {
    const auto parts = words(head);
    if (parts.size() < 2) throw std::runtime_error("Picture without a size: " + std::string(head));
    Picture picture;
    picture.name = parts[0];
    picture.group = group;
    // "64x32" is width and height; with "64" alone, front and back are the same part and the
    // picture is square.
    const auto size = split(parts[1], 'x');
    picture.width = std::stod(size[0]);
    picture.height = std::stod(size.back());
    std::vector<std::pair<std::string, std::string>> variants;
    for (std::size_t i = 2; i < parts.size(); ++i) {
        const std::string& part = parts[i];
        if (part == "tile") {
            picture.kind = Kind::tile;
        } else if (part == "repeat") {
            picture.repeats = true;
        } else if (part.starts_with("clip:")) {
            picture.kind = Kind::clip;
            picture.frames = std::stoi(part.substr(5));
        } else if (part.starts_with("cut:")) {
            // "cut:..##/.###" names the tiles that the client shows, row by row
            picture.kind = Kind::slices;
            // Dots count as tiles but slashes do not, so "..##/.###" gives 2, 3, 5, 6 and 7. The
            // numbers are right only if every row is written out in full width.
            int tile = 0;
            for (char sign : part.substr(4)) {
                if (sign == '#') picture.slices.push_back(tile);
                tile += sign != '/';
            }
        } else if (part.starts_with("3:") || part.starts_with("9:")) {
            picture.kind = part[0] == '3' ? Kind::scale3 : Kind::scale9;
            const auto edges = split(part.substr(2), ',');
            // The order is left, top, right, bottom, and what is left out mirrors its opposite:
            // "9:8,6" keeps 8 at both sides and 6 above and below, "9:8" keeps 8 all round.
            picture.left = picture.right = std::stod(edges[0]);
            picture.top = picture.bottom = std::stod(edges.size() > 1 ? edges[1] : edges[0]);
            if (edges.size() > 2) picture.right = std::stod(edges[2]);
            if (edges.size() > 3) picture.bottom = std::stod(edges[3]);
        } else if (const auto equals = part.find('='); part.starts_with('+') && equals != part.npos) {
            variants.emplace_back(part.substr(1, equals - 1), part.substr(equals + 1));
        } else {
            throw std::runtime_error("What is " + part + " in " + std::string(head));
        }
    }
    picture.source = expand(body);
    // Takes a copy, so picture itself stays without layers and can serve as the start of every
    // variant. Empty pieces between bars are passed over, but one layer must remain.
    auto finish = [&](Picture made) {
        for (const auto& layer : split(made.source, '|'))
            if (!words(layer).empty()) made.layers.emplace_back(layer);
        if (made.layers.empty()) throw std::runtime_error("Picture without layers: " + made.name);
        made.inFull = inFull(made.source);
        pictures.push_back(std::move(made));
    };
    finish(picture);
    // "+_down=press" adds the same picture with a last layer
    for (const auto& [suffix, effect] : variants) {
        Picture variant = picture;
        variant.name += suffix;
        // The head is cut at blanks, so an effect has commas in their place: "+_down=press,0.5"
        // adds the layer "press 0.5". Each variant starts from the plain source, not from the
        // variant before it.
        variant.source += " | " + replaced(effect, ",", " ");
        finish(variant);
    }
}

// Puts the layers of another picture in place of "&name".
std::string Recipes::expand(std::string_view body) const {
    std::string text;
    for (const auto& layer : split(body, '|')) {
        const auto parts = words(layer);
        if (!text.empty()) text += " | ";
        if (parts.empty() || !parts[0].starts_with('&')) {
            text += layer;
            continue;
        }
        // The first picture of that name in any atlas is taken. Its source has been expanded
        // already, so one step is enough, and variants can be named too. Other words in the same
        // layer are dropped.
        const auto found = std::ranges::find(pictures, parts[0].substr(1), &Picture::name);
        if (found == pictures.end()) throw std::runtime_error("No picture before it named " + parts[0].substr(1));
        text += found->source;
    }
    return text;
}

}  // namespace korvadia::art
