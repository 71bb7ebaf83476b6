#include "ui/frames/Procession.h"

#include <algorithm>
#include <sstream>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedTileImage.h"
#include "controls/List.h"
#include "controls/ScreenNavigator.h"
#include "controls/Scroller.h"
#include "controls/SlicedImage.h"
#include "controls/TextInput.h"
#include "controls/TextRenderer.h"
#include "controls/ValidationQueue.h"
#include "core/Text.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/frames/SimpleBackground.h"

namespace korvadia {

namespace {

// the largest part of the background's height that figures behind texts may take
constexpr double MOST_OF_HEIGHT = 0.34;
// the highest place of something that counts as the screen's foot, as a part of the background's height
constexpr double HIGHEST_FOOT = 0.4;

struct Look {
    Color color;
    double alpha;
};
constexpr Look CLEAR[]{{0xFFFFFF, 1}, {0xA07040, 0.65}};  // on glaze, and on parchment
constexpr Look BEHIND_TEXTS{0x7A4A36, 0.25};              // on glaze; on parchment the figures would look like a stain

// The first row with a word that stands in the screen's id, in small letters.
constexpr struct {
    const char *procession, *words;
} PROCESSIONS[] = {{"gods", "temple olympus activecitysingle oracle heroes wonders ww"},
                   {"soldiers", "barracks wall troops conquest command domination"},
                   {"sailors", "harbour foundcity lighthouse island"},
                   {"farmers", "farm village"},
                   {"merchants", "market trade storage gold inventory gifts premium"},
                   {"pupils", "academy library quest"},
                   {"messengers", "activities notifications communication report support"},
                   {"dancers", "agora theater happenings event"},
                   {"athletes", "ranking player thermal statue korvathlon"},
                   {"hunters", "hide citydetail tower"},
                   {"craftsmen", "lumber mine quarry senate building"}};

// Whether figures must keep clear of this view. A list that scrolls takes all of its room, wherever it stands now. What
// can't be touched is an ornament.
bool isContent(const DisplayObject& view) {
    if (const auto* const text = dynamic_cast<const TextRenderer*>(&view)) return !text->get_text().empty();
    if (const auto* const scroller = dynamic_cast<const Scroller*>(&view))
        return scroller->get_maxVerticalScrollPosition() > 0;
    return view.get_touchable() && (dynamic_cast<const Image*>(&view) || dynamic_cast<const SlicedImage*>(&view) ||
                                    dynamic_cast<const TextInput*>(&view));
}

bool isUnread(const DisplayObject& view) {
    const auto* const list = dynamic_cast<const List*>(&view);
    return list && !list->get_dataProvider();
}

bool hasOwnGround(const DisplayObject& screen) {
    const auto* const group = dynamic_cast<const Container*>(&screen);
    for (int i = 0; group && i < group->Container::numChildren(); ++i)
        if (dynamic_cast<const SimpleBackground*>(group->Container::childAt(i))) return true;
    return false;
}

}  // namespace

std::string Procession::of(std::string_view screenId) {
    const std::string id = lowerCase(screenId);
    for (const auto& [procession, words] : PROCESSIONS) {
        std::istringstream all(words);
        for (std::string word; all >> word;)
            if (id.find(word) != id.npos) return procession;
    }
    return "elders";
}

Procession::Procession(std::string_view screenId, Ground ground, Control& screen)
    : _ground(ground),
      _screen(screen),
      _clay(add<Quad>(1, 1, 0xC9713A)),
      _figures(add<AssetLoadedImage>("procession_" + of(screenId))),
      _rim(add<AssetLoadedScale3Image>("line_1")),
      _palmettes(add<AssetLoadedTileImage>("tile_ornament")),
      _upperRim(add<AssetLoadedScale3Image>("line_1")),
      _rowOfPalmettes(_palmettes->get_height() / 2) {
    set_touchable(false);
    ValidationQueue::instance().updated.add(this, &Procession::onUpdated);
    ValidationQueue::instance().settled.add(this, &Procession::onSettled);
}

// Notices changes of the page. Changes inside a text or a list are ignored, as its room stays the same.
void Procession::onUpdated(const Control& control) {
    if (_isPageNew) return;
    const DisplayObject* view = &control;
    while (view && view != &_screen && view != get_parent()) {
        view = view->get_parent();
        if (view && isContent(*view)) return;
    }
    _isPageNew = view == &_screen;
}

void Procession::onSettled() {
    if (std::exchange(_isPageNew, false)) invalidate(LAYOUT);
}

void Procession::placeOn(const Rect& area) {
    change(_area, area, SIZE);
    set_x(area.x);
    const Rect figures = _figures->localBounds();
    resize(area.width, std::round(figures.height * area.width / figures.width));
}

// Collects the views of which the figures must keep clear. Pages that slide in count wherever they are, so that the
// figures don't jump behind them.
void Procession::collect(const DisplayObject& view, Content& found) const {
    const bool isWhole = isContent(view), isScroller = dynamic_cast<const Scroller*>(&view);
    if (isWhole || isScroller) {
        const Rect box = view.boundsIn(get_parent());
        if (box.height > 0 && isScroller) found.endOfLists = std::max(found.endOfLists, box.bottom());
        if (box.height > 0 && isWhole) found.boxes.push_back(box);
    }
    found.isBlank |= isUnread(view);
    if (isWhole) return;
    const auto* const group = dynamic_cast<const Container*>(&view);
    const bool isNavigator = dynamic_cast<const ScreenNavigator*>(&view);
    for (int i = 0; group && i < group->Container::numChildren(); ++i) {
        const auto* const child = group->Container::childAt(i);
        if (isNavigator)
            collectPage(*child, found);
        else if (child->get_visible() && child != get_parent())
            collect(*child, found);
    }
}

// Adds a page. It counts as blank while its pictures load, and while it shows no more than a bar at its foot.
void Procession::collectPage(const DisplayObject& page, Content& found) const {
    const auto before = static_cast<std::ptrdiff_t>(found.boxes.size());
    if (!hasOwnGround(page)) collect(page, found);
    const auto isAboveFoot = [this](const Rect& box) { return box.y < highestFoot(); };
    const bool isRead = std::any_of(found.boxes.begin() + before, found.boxes.end(), isAboveFoot);
    found.isBlank |= !isRead || !page.get_visible();
}

double Procession::highestFoot() const { return _area.bottom() - _area.height * HIGHEST_FOOT; }

// Finds the free room between what stands at the foot (a bar, an advisor's offer) and the rest. None: what stands at
// the foot reaches too high.
std::optional<Procession::Room> Procession::findRoom(const std::vector<Rect>& boxes) const {
    Room room{_area.y, _area.bottom()};
    const auto isInTheWay = [&](const Rect& box) {
        return box.bottom() > room.bottom - get_height() - scaled(8) && box.y < room.bottom;
    };
    for (auto box = boxes.end(); (box = std::ranges::find_if(boxes, isInTheWay)) != boxes.end();) room.bottom = box->y;
    if (room.bottom <= highestFoot()) return std::nullopt;
    for (const Rect& box : boxes)
        if (box.y < room.bottom) room.top = std::max(room.top, box.bottom());
    return room;
}

// The upper edge of the screen's foot, where texts reach down to it.
double Procession::findFoot(const Content& content) const {
    if (content.endOfLists > highestFoot()) return std::min(content.endOfLists, _area.bottom());
    const double lowest = _area.bottom() - scaled(30);
    double foot = lowest;
    const auto goesOn = [&](const Rect& box) {
        return box.y < foot && box.y > highestFoot() && box.bottom() > foot - scaled(8);
    };
    const auto& boxes = content.boxes;
    for (auto box = boxes.end(); (box = std::ranges::find_if(boxes, goesOn)) != boxes.end();) foot = box->y;
    return foot < lowest ? foot : _area.bottom();
}

// Whole rows only.
void Procession::showPalmettes(double room) {
    const double height = std::round(std::floor(std::max(0.0, room) / _rowOfPalmettes) * _rowOfPalmettes);
    for (auto* part : {_palmettes, _upperRim}) {
        part->set_visible(height > 0);
        part->set_y(-height);
        part->set_width(get_width());
    }
    _palmettes->set_height(height);
}

void Procession::draw() {
    for (auto* part : std::initializer_list<DisplayObject*>{_clay, _figures}) part->resize(get_width(), get_height());
    _rim->set_width(get_width());

    Content content;
    content.isBlank = _screen.childIndex(get_parent()) > 0;  // the background covers the page
    collect(_screen, content);
    const auto room = findRoom(content.boxes);
    const double bottom = room ? room->bottom : findFoot(content);
    set_y(std::round(bottom - get_height()));
    const bool staysClear = room && _isClear && content.isBlank;  // behind a blank page the figures stay as they were
    _isClear = staysClear || (room && !content.isBlank);
    const bool hasRoomForFaint = get_height() < (bottom - _area.y) * MOST_OF_HEIGHT;
    set_visible(_isClear || (_ground == Ground::GLAZE && hasRoomForFaint));
    const bool isOnClay = _isClear && _ground == Ground::GLAZE;
    _clay->set_visible(isOnClay);
    _rim->set_visible(isOnClay);
    if (!staysClear) showPalmettes(isOnClay ? get_y() - room->top - scaled(40) : 0);
    const Look& look = _isClear ? CLEAR[int(_ground)] : BEHIND_TEXTS;
    _figures->set_color(look.color);
    _figures->set_alpha(look.alpha);
}

}  // namespace korvadia
