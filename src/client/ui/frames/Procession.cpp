#include "ui/frames/Procession.h"

#include <sstream>

namespace korvadia {

namespace {

constexpr double MOST_OF_HEIGHT = 0.34;

// Each with words of the screens' ids.
constexpr struct {
    const char *procession, *words;
} PROCESSIONS[] = {{"soldiers", "barracks wall Troops Conquest command Domination"},
                   {"sailors", "harbour foundcity lighthouse island ISLAND"},
                   {"farmers", "farm Village"},
                   {"craftsmen", "lumber mine quarry Building Senate special"},
                   {"merchants", "market Market trade storage gold Inventory Gifts premium"},
                   {"pupils", "academy Academy library Quest"},
                   {"messengers", "ctivities notifications Communication Report Support"},
                   {"dancers", "gora theater happenings Event"},
                   {"athletes", "ranking profile thermal statue"},
                   {"hunters", "hide citydetail tower"},
                   {"gods", "temple activecitysingle oracle HEROES wonders"}};

}  // namespace

std::string Procession::of(std::string_view screenId) {
    for (const auto& [procession, words] : PROCESSIONS) {
        std::istringstream all(words);
        for (std::string word; all >> word;)
            if (screenId.find(word) != screenId.npos) return procession;
    }
    return "elders";
}

Procession::Procession(std::string_view screenId, Ground ground) : AssetLoadedImage("procession_" + of(screenId)) {
    set_touchable(false);
    set_color(ground == Ground::GLAZE ? 0x7A4A36 : 0x8A5A30);
    set_alpha(ground == Ground::GLAZE ? 0.25 : 0.05);
}

void Procession::placeOn(const Rect& ground) {
    const double height = get_height() * ground.width / get_width();
    resize(ground.width, height);
    place(ground.x, std::round(ground.bottom() - height));
    set_visible(height < ground.height * MOST_OF_HEIGHT);
}

}  // namespace korvadia
