/*
 * Lays out a list row once and refills it for each item. A subclass implements show and hands
 * plain texts and texture ids to showReport, which fills the parts and then calls showFormats. The
 * text formats depend on two flags, brightness and unread state, which are set by different
 * callers; showFormats therefore reads both from the fields, and whoever changes one must call it
 * again.
 */
#pragma once

#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// A report in a list: its icon, subject and date, how the fight ended, and the way to it. An unread report is bold and
// has a badge.
template <class Item>
class ReportRow : public BaseMultiSelectInfiniteItemRenderer<Item> {
public:
    void set_isShowingArrow(bool isShown) { setShown(*_arrow, isShown); }

    // For a dark ground.
    void set_isUsingBrightTextColors(bool areBright) {
        // Must be stored before showFormats, which reads it.
        _areBright = areBright;
        showFormats();
        showPicture(*_arrow, areBright ? "icon-button-next" : "arrow_flat_right");
    }

protected:
    ReportRow()
        : BaseMultiSelectInfiniteItemRenderer<Item>(
              row({.gap = scaled(20), .padding = scaled(10), .across = Align::center})) {
        // The base class depends on Item, so a bare call to add would not be looked up there;
        // through the LayoutGroup reference it is found.
        LayoutGroup& self = *this;
        auto* const picture = self.add<LayoutGroup>(make<AnchorLayout>());
        _icon = picture->add<ImageWithBorder>();
        _icon->set_squareLength(scaled(76));
        _badge = picture->add<AssetLoadedImage>("badge_red");
        _badge->resize(scaled(26), scaled(26));
        // Negative distances let the badge stick out by 6 beyond the icon's upper right corner.
        _badge->anchor().top(-scaled(6)).right(-scaled(6));
        auto* const texts = self.add<LayoutGroup>(column({.across = Align::stretch}));
        // The texts take the width that the other parts leave, which pushes the result and the
        // arrow to the right.
        texts->anchor().percentWidth(100);
        _subject = texts->add<GlowTextFieldTextRenderer>();
        _subject->set_wordWrap(true);
        _date = texts->add<GlowTextFieldTextRenderer>();
        for (auto* text : {_subject, _date}) text->set_glowAmount(0);
        _result = self.add<AssetLoadedImage>("");
        _arrow = self.add<AssetLoadedImage>("");
        // Gives the texts their first formats and the arrow its picture, so it has to come after
        // all of them are created.
        set_isUsingBrightTextColors(false);
    }

    void showReport(const std::string& icon, const std::string& subject, const std::string& date,
                    const std::string& resultPicture = {}, bool isUnread = false) {
        _icon->set_imageTextureId(icon);
        _subject->set_text(subject);
        _date->set_text(date);
        _date->set_wordWrap(this->get_isEditable());  // only beside a check box, the date may lack room
        showPicture(*_result, resultPicture);
        // Without a result the picture is hidden, as for an item whose show passes none.
        setShown(*_result, !resultPicture.empty());
        _badge->set_visible(isUnread);
        _isUnread = isUnread;
        showFormats();
    }

private:
    void showFormats() {
        using Formats = TextFormatPool;
        // Holds the function, not a format: the alignment and colour are passed in the next step.
        const auto subject = _isUnread ? Formats::getCalibriBoldText : Formats::getCalibriDefaultText;
        _subject->set_textFormat(subject(TextAlign::left, _areBright ? Formats::YELLOW : Formats::INK));
        _date->set_textFormat(
            Formats::getSmallerCalibriText(TextAlign::left, _areBright ? Formats::BEIGE : Formats::INK));
    }

    ImageWithBorder* _icon;
    GlowTextFieldTextRenderer *_subject, *_date;
    AssetLoadedImage *_badge, *_result, *_arrow;
    bool _areBright = false, _isUnread = false;
};

}  // namespace korvadia
