/*
 * Builds a section out of a tappable title and a room below it, both driven by one number, the
 * openness from 0 to 1. The room stores that number and cuts its height by it, while the title
 * turns its arrow by it. A tap is merely reported as TITLE_TAPPED; the owner decides which fold
 * opens.
 */
#include "screens/mail/Fold.h"

#include <numbers>

#include "controls/ItemRenderer.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"

namespace korvadia {

class Fold::Title : public TapRow {
public:
    explicit Title(const std::string& text) : TapRow(make<AnchorLayout>()) {
        set_height(scaled(60));
        auto* const label = add<Label>(text, "BOLD BLACK_TEXT NO_GLOW");
        label->anchor().left(scaled(15)).centerY();
        add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().sides(0).bottom(0);
        const Rect picture = _arrow->localBounds();
        // With the pivot in the middle the arrow turns on the spot, and place() in draw() sets its
        // centre.
        _arrow->set_pivot(picture.width / 2, picture.height / 2);
        _arrow->set_includeInLayout(false);
    }

    void turnArrow(double openness) { _arrow->set_rotation(openness * std::numbers::pi / 2); }

private:
    void draw() override {
        TapRow::draw();
        _arrow->place(get_width() - scaled(30), get_height() / 2);
    }
    void tapped() override { bubble(TITLE_TAPPED); }

    AssetLoadedImage* _arrow = add<AssetLoadedImage>("communication_arrow");
};

// The room for the fold's content, which is as high as the open part.
class Fold::Room : public LayoutGroup {
public:
    Room() : LayoutGroup(column({.across = Align::stretch})) {}

    double get_openness() const { return _openness; }
    void set_openness(double openness) {
        change(_openness, openness, SIZE);
        setShown(*this, openness > 0);
    }

private:
    void draw() override {
        LayoutGroup::draw();
        // The base has just laid out the full height, so the cut starts from it: content 200 high
        // at openness 0.25 takes 50.
        if (_openness < 1) takeSize(get_width(), std::round(get_height() * _openness));
        set_clip(_openness < 1 ? std::optional(Rect(0, 0, get_width(), get_height())) : std::nullopt);
    }

    double _openness = 0;
};

Fold::Fold(const std::string& title, Ref<Control> content)
    : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})),
      _title(add<Title>(title)),
      _room(add<Room>()) {
    _room->addChild(std::move(content));
    // The openness is 0 already, but it takes this call to hide the room.
    set_openness(0);
}

double Fold::get_openness() const { return _room->get_openness(); }

void Fold::set_openness(double openness) {
    _room->set_openness(openness);
    _title->turnArrow(openness);
}

void Fold::set_isOpen(bool isOpen) {
    if (!get_stage()) return set_openness(isOpen);
    const auto slide = make<Tween>(this, SECONDS, ease::cubicOut);
    slide->to(&Fold::get_openness, &Fold::set_openness, isOpen);
    // An earlier slide of this fold has to go before the new one is added, or both would set the
    // openness.
    get_stage()->clock().removeAll(this);
    get_stage()->clock().add(slide);
}

}  // namespace korvadia
