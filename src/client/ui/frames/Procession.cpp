#include "ui/frames/Procession.h"

#include <sstream>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "controls/Scroller.h"
#include "controls/TextInput.h"
#include "controls/TextRenderer.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

namespace {

constexpr double MOST_OF_HEIGHT = 0.34;  // of its ground
constexpr double MOST_OF_FOOT = 0.25;    // of the screen; more than that is free room

struct Look {
    Color color;
    double alpha;
};
constexpr Look LOOKS[][2] = {{{0x7A4A36, 0.25}, {0xFFFFFF, 1}},      // on glaze: behind texts, and alone
                             {{0x8A5A30, 0.05}, {0xA07040, 0.65}}};  // on parchment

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

// A list that scrolls reaches down as far as it is seen, wherever it stands now. What can't be touched is an ornament.
bool isContent(const DisplayObject& view) {
    if (const auto* const text = dynamic_cast<const TextRenderer*>(&view)) return !text->get_text().empty();
    if (const auto* const scroller = dynamic_cast<const Scroller*>(&view))
        return scroller->get_maxVerticalScrollPosition() > 0;
    return view.get_touchable() && (dynamic_cast<const Image*>(&view) || dynamic_cast<const TextInput*>(&view));
}

// The view itself may still be hidden, as a screen is until its pictures are there.
bool hasContentAt(const DisplayObject& view, const Procession& place) {
    if (isContent(view)) {
        const Rect box = view.boundsIn(&place);
        return box.height > 0 && box.bottom() > -scaled(8) && box.y < place.get_height();
    }
    if (const auto* const navigator = dynamic_cast<const ScreenNavigator*>(&view))
        return navigator->get_activeScreen() && hasContentAt(*navigator->get_activeScreen(), place);
    const auto* const group = dynamic_cast<const Container*>(&view);
    for (int i = 0; group && i < group->Container::numChildren(); ++i) {
        const DisplayObject& child = *group->Container::childAt(i);
        if (child.get_visible() && &child != place.get_parent() && hasContentAt(child, place)) return true;
    }
    return false;
}

}  // namespace

std::string Procession::of(std::string_view screenId) {
    for (const auto& [procession, words] : PROCESSIONS) {
        std::istringstream all(words);
        for (std::string word; all >> word;)
            if (screenId.find(word) != screenId.npos) return procession;
    }
    return "elders";
}

Procession::Procession(std::string_view screenId, Ground ground, Control& screen)
    : _ground(ground),
      _screen(screen),
      _clay(add<Quad>(1, 1, 0xC9713A)),
      _figures(add<AssetLoadedImage>("procession_" + of(screenId))),
      _rim(add<AssetLoadedScale3Image>("line_1")) {
    set_touchable(false);
    screen.on(Scroller::MEASURED, this, &Procession::lookAgain);
    screen.on(BaseOverlayFrameScreen::SCREEN_LAYOUT_UPDATED, this, &Procession::lookAgain);
    screen.on(FOOT_COVERED, this, [this](double by) {
        _foot = by < _screen.get_height() * MOST_OF_FOOT ? by : 0;
        placeOn(_area);
        lookAgain();
    });
}

void Procession::placeOn(const Rect& area) {
    _area = area;
    const double foot = (_screen.matrixTo(get_parent()) * Point(0, _screen.get_height() - _foot)).y;
    const double bottom = _foot > 0 ? std::min(area.bottom(), foot) : area.bottom();
    const Rect figures = _figures->localBounds();
    const double height = std::round(figures.height * area.width / figures.width);
    resize(area.width, height);
    place(area.x, std::round(bottom - height));
    change(_coversMuch, height > (bottom - area.y) * MOST_OF_HEIGHT, LAYOUT);
}

void Procession::draw() {
    for (auto* part : std::initializer_list<DisplayObject*>{_clay, _figures}) part->resize(get_width(), get_height());
    _rim->set_width(get_width());

    _isClear = !hasContentAt(_screen, *this);
    set_visible(_isClear || !_coversMuch);
    const bool isOnClay = _isClear && _ground == Ground::GLAZE;
    _clay->set_visible(isOnClay);
    _rim->set_visible(isOnClay);
    const Look& look = LOOKS[int(_ground)][_isClear];
    _figures->set_color(look.color);
    _figures->set_alpha(look.alpha);
}

}  // namespace korvadia
