/*
 * Builds the list of screens that can be opened, by laying the visits over the rows of the
 * ScreenTable. A row supplies a name, a view and a way to navigate there; a visit replaces the row
 * of the same name or adds a place of its own. Nothing is kept between calls, so a lookup joins
 * both sources again. screensIn goes the opposite way, from the views in sight to their rows.
 */
#include "playtest/Places.h"

#include <algorithm>
#include <stdexcept>

#include "core/ClassName.h"
#include "core/Text.h"
#include "messages/NavigationObject.h"

namespace korvadia {

namespace {

// Without a dot, rfind gives npos, and adding 1 wraps it to 0, so the whole id comes back.
std::string lastWordOf(const std::string& id) { return id.substr(id.rfind('.') + 1); }

std::vector<Place> placesOfRows() {
    const auto& rows = ScreenTable::current().get_rows();
    std::vector<Place> places;
    for (auto& row : rows) {
        const std::string view = plainNameOf(*row.view);
        // HUD elements aren't opened, and the screen within a SingleScreenHolder has a row of its own
        if (row.key.kind == ScreenRow::HUD_ELEMENT || view == "SingleScreenHolder") continue;
        // Counts among all rows of the same view, this one included, so a result above 1 means
        // that another row shares the trait.
        const auto countWith = [&](auto isLike) {
            return std::ranges::count_if(rows,
                                         [&](auto& other) { return other.view == row.view && isLike(other.key); });
        };
        const auto isOfSameKind = [&](auto& key) { return key.kind == row.key.kind; };
        std::string name = view;
        const bool sharesId = countWith([&](auto& key) { return key.id == row.key.id; }) > 1;
        if (sharesId && row.key.kind == ScreenRow::POPUP_CONTENT)
            name += ".popUp";
        else if (sharesId && !row.key.owner.empty())
            name += "." + lastWordOf(row.key.owner);
        else if (row.key.kind == ScreenRow::FRAME_CONTENT)
            name = countWith(isOfSameKind) > 1 ? row.key.id : view;
        else if (countWith([](auto&) { return true; }) > 1)
            name += "." + lastWordOf(row.key.id);
        // The row is captured by value, so the place stays usable after the loop and this list are
        // gone.
        const auto go = [row](PracticeGame& game) { game.get<NavigationSignal>().dispatch(navigationTo(row)); };
        places.push_back({{.name = name, .go = go}, view});
    }
    return places;
}

// The row to which a visit belongs: "A.b.empty" belongs to "A.b" or, if there is none, to "A".
const Place* rowOf(const std::vector<Place>& rows, std::string name) {
    // Cuts one word off the end per round: "A.b.empty", "A.b", "A", then null. The result points
    // into `rows`, which must outlive it.
    for (;; name.resize(name.rfind('.'))) {
        if (const auto row = std::ranges::find(rows, name, &Place::name); row != rows.end()) return &*row;
        if (name.find('.') == name.npos) return nullptr;
    }
}

}  // namespace

std::string plainNameOf(const std::type_info& view) {
    return replaceAll(classNameOf(view), "(anonymous namespace)::", "");
}

bool Place::isIn(const PracticeGameSettings& settings) const {
    return (world.empty() || world == settings.world) && (changes.empty() || changes == settings.changes);
}

// Joins rows and visits. A visit without a row, such as that of a dialog, must say its own way.
std::vector<Place> allPlaces() {
    // Kept apart from `places`, which may grow and move its elements while `row` still points in
    // here.
    const auto rows = placesOfRows();
    auto places = rows;
    for (auto& visit : allVisits()) {
        const Place* const row = rowOf(rows, visit.name);
        if (!row && !visit.go && visit.way.empty())
            throw std::logic_error("The visit of " + visit.name + " has neither a row nor a way");
        Place place{visit, row ? row->view : visit.name.substr(0, visit.name.find('.'))};
        if (row && !place.go) place.go = row->go;
        // A visit takes over the entry of the same name, be it a row's or an earlier visit's; else
        // it is appended.
        const auto same = std::ranges::find(places, place.name, &Place::name);
        (same == places.end() ? places.emplace_back() : *same) = place;
    }
    return places;
}

std::vector<Place> placesIn(PracticeGame& game) {
    auto places = allPlaces();
    std::erase_if(places, [&](auto& place) { return !place.isIn(game.settings); });
    return places;
}

Place placeNamed(const std::string& name) {
    const auto places = allPlaces();
    // An exact name wins. A bare view name is the fallback and gives the first place with that
    // view, whatever world it belongs to.
    auto found = std::ranges::find(places, name, &Place::name);
    if (found == places.end()) found = std::ranges::find(places, name, &Place::view);
    if (found == places.end()) throw std::runtime_error("no screen has a row named " + name);
    return *found;
}

std::vector<std::pair<const ScreenRow*, DisplayObject*>> screensIn(const Sight& sight) {
    std::map<const std::type_info*, const ScreenRow*> rows;
    // emplace leaves an existing entry alone, which is why the first row of a view is the one that
    // counts.
    for (auto& row : ScreenTable::current().get_rows()) rows.emplace(row.view, &row);
    std::vector<std::pair<const ScreenRow*, DisplayObject*>> screens;
    for (auto& thing : sight.get_things())
        if (const auto row = rows.find(&typeid(*thing.view)); row != rows.end())
            screens.emplace_back(row->second, thing.view);
    return screens;
}

}  // namespace korvadia
