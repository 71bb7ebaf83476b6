/*
 * Builds an advisor's advertisement and lays it out afresh on each draw. New data make draw call
 * showAdvisor, which sets the name and picture and replaces the bonus lines; placeLines then
 * stacks the header and lines and returns their lower edge, from which the picture, rims,
 * background and button take their size. The height thus follows from the contents, while the
 * width is given from outside. A tap on the button bubbles an event that carries the advisor's
 * type.
 */
#include "widgets/promotion/PromotionFrame.h"

#include <algorithm>

#include "foundation/texts/StringCropper.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// A line of the frame: "+5 Longer queue", behind an icon.
class PromotionBonusItem : public LayoutGroup {
public:
    // Only the icon and the bonus are created here; the description waits for fit, when the width
    // left for it is known.
    explicit PromotionBonusItem(const AdvisorFeatureVo& feature)
        : LayoutGroup(row({.gap = scaled(GAP), .across = Align::center})), _description(feature.longDescription) {
        add<AssetLoadedImage>(feature.get_iconTexture())->resize(scaled(ICON), scaled(ICON));
        _bonusText = add<Label>(feature.amt, "YELLOW_TEXT BOLD SIZE_20_TEXT");
    }

    // Drops the width that an earlier fit has forced on the label, so that the bonus is measured
    // at its natural width again.
    double measureBonus() {
        _bonusText->set_width(NOT_SET);
        _bonusText->validate();
        return _bonusText->get_width();
    }
    // Icon, bonus and the gap after each. Unscaled, a bonus 40 wide gives 32 + 40 + 2 * 6 = 84.
    static double descriptionX(double bonusWidth) { return scaled(ICON) + bonusWidth + 2 * scaled(GAP); }

    // Takes the widest bonus of the whole frame, not its own, so that the descriptions of the
    // lines begin at one x.
    void fit(double width, double bonusWidth) {
        _bonusText->set_width(bonusWidth);
        if (!_descText) _descText = add<Label>("", "BEIGE_TEXT SIZE_20_TEXT");
        // The full text is set again before cropping, as an earlier fit may have shortened it for
        // a narrower frame.
        _descText->set_text(_description);
        if (const double room = width - descriptionX(bonusWidth); room > 0)
            StringCropper::crop(*_descText, room, {.minLettersToKeep = 10, .maxFontSizeReduction = 0});
        validate();
    }

private:
    static constexpr int ICON = 32, GAP = 6;

    const std::string _description;
    Label* _bonusText;
    Label* _descText = nullptr;
};

static constexpr int PICTURE_AREA_HEIGHT = 118, ADVISORS_WIDTH = 190, RIM = 14;

PromotionFrame::PromotionFrame(std::string_view advisorType) : _advisorType(advisorType) {
    _background->set_alpha(0.5);
    // The content lies above the button, so it must let touches through for the button to get the
    // taps.
    _content->set_touchable(false);
    _content->set_visible(false);
    _header->add<AssetLoadedImage>("subscreen_gold_icon");
    _button->on(TRIGGERED, this, [this] { bubble(PROMOTION_FRAME_TRIGGERED, _advisorType); });
}

void PromotionFrame::draw() {
    // Until an advisor is set, the content stays hidden and the frame takes no size.
    if (!_advisor) return;
    if (isInvalid(DATA)) showAdvisor();
    const double width = get_width(), rim = scaled(RIM);
    // The arrow must have its x before placeLines runs, which ends the descriptions in front of
    // it.
    _arrow->set_x(toInt(width - _paddings.right - _arrow->get_width()) - scaled(10));
    const double bottom = std::max<double>(scaled(PICTURE_AREA_HEIGHT), placeLines(rim + _paddings.top));
    const double height = bottom + rim;

    // Scales the picture to the height of the area, which grows beyond its minimum when the lines
    // need more room.
    _picture->set_scale(bottom / _picture->localBounds().height);
    _pictureArea->set_y(toInt(rim / 2));
    _pictureArea->set_clip(Rect{0, 0, width, bottom});
    for (auto* line : {_topLine, _bottomLine}) line->set_width(width);
    _topLine->set_y(_pictureArea->get_y() - _topLine->get_height());
    _bottomLine->set_y(_pictureArea->get_y() + bottom);
    _arrow->set_y(centredIn(height, _arrow->get_height()));
    _background->set_y(_pictureArea->get_y());
    _background->resize(width, bottom);
    _button->resize(width, height);
    takeSize(width, height);
}

void PromotionFrame::showAdvisor() {
    _content->set_visible(true);
    _name->set_text(_advisor->name);
    showPicture(*_picture, "image_advisor_" + _advisorType + "_promotion_frame");
    // The list is emptied before the old lines are removed, so it holds no pointers to them when
    // the new ones are added.
    for (auto* item : std::exchange(_items, {})) item->removeFromParent(true);
    for (const AdvisorFeatureVo& feature : _advisor->features)
        _items.push_back(_content->add<PromotionBonusItem>(feature));
}

// The name stands above the descriptions, which begin behind the widest bonus.
double PromotionFrame::placeLines(double top) {
    const double left = _paddings.left + scaled(ADVISORS_WIDTH);
    double bonusWidth = 0;
    for (auto* item : _items) bonusWidth = std::max(bonusWidth, item->measureBonus());

    // The name has its x within the header only after this layout.
    _header->validate();
    // Moves the header right until the name stands above the descriptions. With descriptions at 84
    // and the name at 70 it moves by 14; a name at 100 is already past them, and the header stays
    // at the left edge.
    _header->place(toInt(left + std::max(0.0, PromotionBonusItem::descriptionX(bonusWidth) - _name->get_x())), top);
    double y = _header->get_bottomEdgePosition();
    for (auto* item : _items) {
        item->fit(_arrow->get_x() - xGap - left, bonusWidth);
        item->place(left, y + yGap);
        y = item->get_bottomEdgePosition();
    }
    return y + scaled(4) + _paddings.bottom;
}

}  // namespace korvadia
