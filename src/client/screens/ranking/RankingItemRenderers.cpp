/*
 * Builds the rows of the ranking lists. The base row has one line with rank, name and points;
 * subclasses append lines with `addLine` and extend `show`, calling the inherited one first.
 * `show` writes into labels made once in the constructors, so it must set every text anew, also
 * the empty ones. `BaseRankingItemRenderer::of` picks the row class for a kind of ranking.
 */
#include "screens/ranking/RankingItemRenderers.h"

#include "ui/WidgetTools.h"
#include "ui/text/CroppedLabel.h"

namespace korvadia {

BaseRankingItemRenderer::BaseRankingItemRenderer()
    : BaseMultiSelectInfiniteItemRenderer(
          row({.gap = scaled(16), .padding = {scaled(12), scaled(30)}, .across = Align::center})) {
    _line->set_alpha(0.8);
    // Kept out of the row's layout, as `draw` puts it on the lower edge itself.
    _line->set_includeInLayout(false);
    _texts = add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
    _texts->anchor().percentWidth(100);
    auto* const head = addLine();
    _name = head->add<CroppedLabel>("", "BOLD YELLOW_TEXT");
    _name->anchor().percentWidth(100);
    _points = head->add<Figure>("filter_points_icon");
}

LayoutGroup* BaseRankingItemRenderer::addLine() {
    return _texts->add<LayoutGroup>(row({.gap = scaled(20), .across = Align::center}));
}

// The player's own row is only lit faintly, so that it can be read.
void BaseRankingItemRenderer::draw() {
    BaseMultiSelectInfiniteItemRenderer::draw();
    // Set after the inherited `draw`, so that this alpha is the one that remains.
    _highlight->set_alpha(isPressed() ? 1 : 0.3);
    _line->place(scaled(30), get_height() - _line->get_height());
    _line->set_width(get_width() - 2 * scaled(30));
}

void BaseRankingItemRenderer::show(const RankVO& entry) {
    set_name("rank." + std::to_string(entry.rank));
    _name->set_text(std::to_string(entry.rank) + ". " + entry.get_name());
    _points->set_number(entry.points);
}

namespace {

// Adds a text whose line keeps its height when the text is empty.
Label* addText(LayoutGroup& line) {
    auto* const text = line.add<CroppedLabel>("", "BEIGE_TEXT");
    text->anchor().percentWidth(100);
    line.set_minHeight(scaled(32));
    return text;
}

// Adds its parts to a line of the row and keeps plain pointers to them, so it must not outlive
// that row.
struct TownFigures {
    explicit TownFigures(LayoutGroup& line)
        : _towns(line.add<Figure>("city_info_city")), _average(line.add<Label>("", "BEIGE_TEXT")) {}
    void show(const RankVO& entry) {
        _towns->set_number(entry.villages);
        // A negative average is shown as 0: -1 gives "Ø 0".
        _average->set_text("Ø " + std::to_string(std::max(0, entry.averagePoints)));
    }

private:
    Figure* _towns;
    Label* _average;
};

}  // namespace

// A player in a ranking of fighters, with the name of the player's alliance.
class AttDefFightRankingItemRenderer : public BaseRankingItemRenderer {
protected:
    void show(const RankVO& entry) override {
        BaseRankingItemRenderer::show(entry);
        _alliance->set_text(entry.allianceName);
    }

    // Hides the private `_line` of the base class, which is the separator. Members are initialised
    // in order of declaration, so this one must stay ahead of those that add to it.
    LayoutGroup* _line = addLine();

private:
    Label* _alliance = addText(*_line);
};

// Puts the town figures into the inherited `_line`, to the right of the alliance's name.
class PlayerRankingItemRenderer : public AttDefFightRankingItemRenderer {
    void show(const RankVO& entry) override {
        AttDefFightRankingItemRenderer::show(entry);
        _figures.show(entry);
    }

    TownFigures _figures{*_line};
};

class AllyRankingitemRenderer : public BaseRankingItemRenderer {
    void show(const RankVO& entry) override {
        BaseRankingItemRenderer::show(entry);
        _members->set_number(std::max(0, entry.playerCount));
        _figures.show(entry);
    }

    LayoutGroup* _line = addLine();
    Figure* _members = _line->add<Figure>("city_info_player");
    TownFigures _figures{*_line};
};

// An alliance, with its highest wonder.
class WorldWonderItemRenderer : public BaseRankingItemRenderer {
    void show(const RankVO& entry) override {
        BaseRankingItemRenderer::show(entry);
        _count->set_text(_ngettext("%s World Wonder", "%s World Wonders", int(entry.worldWonderList.size())));
        // Null if there is no wonder to show: the head line is then hidden and the place emptied,
        // while the line with the count stays.
        const WorldWonderVO* const highest = entry.get_highestWonder();
        setShown(*_head, highest);
        _highest->set_text(highest ? highest->worldWonderName : "");
        _place->set_text(
            highest ? _gettext("Level %1s", highest->level) + ", " + _gettext("Ocean %1s", highest->oceanId) : "");
    }

    LayoutGroup* _head = addLine();
    Label* _highest = addText(*_head);
    LayoutGroup* _line = addLine();
    Label* _place = addText(*_line);
    Label* _count = _line->add<Label>("", "BEIGE_TEXT");
};

Factory<ItemRenderer> BaseRankingItemRenderer::of(Ranking::Kind kind) {
    switch (kind) {
        case Ranking::PLAYERS:
            return Factory<ItemRenderer>::of<PlayerRankingItemRenderer>();
        case Ranking::FIGHTERS:
            return Factory<ItemRenderer>::of<AttDefFightRankingItemRenderer>();
        case Ranking::ALLIANCES:
            return Factory<ItemRenderer>::of<AllyRankingitemRenderer>();
        // These rows need no second line, so the base class serves as it is.
        case Ranking::ALLIANCE_FIGHTERS:
            return Factory<ItemRenderer>::of<BaseRankingItemRenderer>();
        // Leaves the switch instead of returning, so that the function also returns a row for a
        // value outside the enumeration.
        case Ranking::WONDERS:
            break;
    }
    return Factory<ItemRenderer>::of<WorldWonderItemRenderer>();
}

}  // namespace korvadia
