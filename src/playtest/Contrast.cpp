#include "playtest/Contrast.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "core/Text.h"
#include "stage/Stage.h"
#include "stage/Text.h"

namespace korvadia {

namespace {

constexpr double MOST_CONTRAST = 21;

// How bright a colour looks that covers another one with this alpha.
double lightOf(Color color, double alpha = 1, Color under = 0) {
    const auto linear = [&](int shift) {
        const double value = std::lerp(under >> shift & 0xff, color >> shift & 0xff, alpha) / 255;
        return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(16) + 0.7152 * linear(8) + 0.0722 * linear(0) + 0.05;
}

// Equal but for small differences, as pictures may be rounded in another way when no letters are drawn over them.
bool isSame(Color one, Color other) {
    constexpr int LEAST = 3;
    for (const int shift : {0, 8, 16})
        if (std::abs(int(one >> shift & 0xff) - int(other >> shift & 0xff)) >= LEAST) return false;
    return true;
}

double alphaOf(const DisplayObject* view) { return view ? view->get_alpha() * alphaOf(view->get_parent()) : 1; }

// Asks for the pixels of one line, as the window's area may be rounded.
std::size_t pixelsAcross(Stage& stage) {
    const Rect area = stage.get_windowArea();
    return stage.readPixels({area.x, area.center().y, area.width, 0.01}).size();
}

// Compares the window's pixels with the texts and without them.
class Grounds {
public:
    Grounds(Stage& stage, const std::vector<const Sight::Thing*>& texts)
        : _stage(stage), _with(stage.readPixels()), _width(pixelsAcross(stage)) {
        std::vector<double> alphas;
        for (auto* text : texts) alphas.push_back(text->view->get_alpha()), text->view->DisplayObject::set_alpha(0);
        _without = stage.readPixels();
        for (auto alpha = alphas.begin(); auto* text : texts) text->view->DisplayObject::set_alpha(*alpha++);
    }

    // Checks each word alone, since colours may change within a line.
    double contrastOf(const Sight::Thing& thing) const {
        const Text& text = *thing.as<Text>();
        if (isLostIn(thing.inView(), text.get_formatOf(0, 1)->color)) return 1;
        const Matrix matrix = text.matrixTo(nullptr);
        const std::string_view words = text.get_plainText();
        double least = MOST_CONTRAST;
        for (std::size_t from = 0, to, begin = 0, end; from < words.size(); from = to + 1, begin = end + 1) {
            to = std::min(words.find_first_of(" \n", from), words.size());
            end = begin + textLength(words.substr(from, to - from));
            const Color ink = text.get_formatOf(int(begin), int(begin + 1))->color;
            for (const Rect& box : text.get_rangeBoxes(int(begin), int(end)))
                least = std::min(least, contrastIn(matrix.bounds(box).intersected(thing.room), ink, text));
        }
        return least;
    }

private:
    Rect pixelsOf(const Rect& area) const {
        return _stage.inWindow(area).intersected({0, 0, double(_width), double(_with.size() / _width)});
    }

    // Whether the letters have the colour of what lies behind them, and so change no pixel.
    bool isLostIn(const Rect& area, Color ink) const {
        const Rect part = pixelsOf(area);
        int same = 0;
        for (int y = toInt(part.y); y < toInt(part.bottom()); ++y)
            for (int x = toInt(part.x); x < toInt(part.right()); ++x) {
                const std::size_t at = y * _width + x;
                if (!isSame(_with.at(at), _without[at])) return false;
                same += isSame(_with[at], ink);
            }
        return same > part.width * part.height / 2;
    }

    double contrastIn(const Rect& area, Color ink, const Text& text) const {
        const Rect part = pixelsOf(area);
        const double alpha = alphaOf(&text);
        std::vector<double> behind, around;
        bool isCovered = true;  // whether no pixel has the brightness of the letters
        for (int y = toInt(part.y); y < toInt(part.bottom()); ++y)
            for (int x = toInt(part.x); x < toInt(part.right()); ++x) {
                const std::size_t at = y * _width + x;
                if (isSame(_with.at(at), _without[at])) continue;
                const double letter = lightOf(ink, alpha, _without[at]);
                const auto against = [&](double ground) { return std::max(letter / ground, ground / letter); };
                isCovered = isCovered && against(lightOf(_with[at])) > 1.5;
                behind.push_back(against(lightOf(_without[at])));
                around.push_back(against(lightOf(_with[at])));
            }
        if (isCovered || behind.size() < part.width * part.height / 20) return MOST_CONTRAST;
        // Three quarters of the pixels behind the letters must have enough contrast. A strong glow round the letters
        // may make up for that.
        return std::max(quarter(behind, 1), text.get_glow().blur > 0 ? quarter(around, 3) : 1);
    }

    static double quarter(std::vector<double>& values, int which) {
        const auto nth = values.begin() + values.size() * which / 4;
        std::ranges::nth_element(values, nth);
        return *nth;
    }

    Stage& _stage;
    const std::vector<Color> _with;
    const std::size_t _width;
    std::vector<Color> _without;
};

}  // namespace

std::vector<double> contrastsOf(Stage& stage, const std::vector<const Sight::Thing*>& texts) {
    const Grounds grounds(stage, texts);
    std::vector<double> contrasts;
    for (auto* text : texts) contrasts.push_back(grounds.contrastOf(*text));
    return contrasts;
}

}  // namespace korvadia
