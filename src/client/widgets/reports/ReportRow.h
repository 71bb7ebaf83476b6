#pragma once

#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// A report of any kind in a list: its icon, subject and date, how the fight ended, and the way to it.
template <class Item>
class ReportRow : public BaseSingleSelectItemRenderer<Item> {
public:
    void set_isShowingArrow(bool isShown) { setShown(*_arrow, isShown); }

    // For a dark ground.
    void set_isUsingBrightTextColors(bool areBright) {
        using Formats = TextFormatPool;
        _subject->set_textFormat(
            Formats::getCalibriBoldText(TextAlign::left, areBright ? Formats::YELLOW : Formats::INK));
        _date->set_textFormat(
            Formats::getCalibriDefaultText(TextAlign::left, areBright ? Formats::BEIGE : Formats::INK));
        for (auto* text : {_subject, _date}) text->set_glowAmount(0);
        showPicture(*_arrow, areBright ? "icon-button-next" : "arrow_flat_right");
    }

protected:
    ReportRow()
        : BaseSingleSelectItemRenderer<Item>(row({.gap = scaled(20), .padding = scaled(10), .across = Align::center})) {
        LayoutGroup& self = *this;
        _icon = self.add<ImageWithBorder>();
        _icon->set_squareLength(scaled(76));
        auto* const texts = self.add<LayoutGroup>(column({.across = Align::stretch}));
        texts->anchor().percentWidth(100);
        _subject = texts->add<GlowTextFieldTextRenderer>();
        _subject->set_wordWrap(true);
        _date = texts->add<GlowTextFieldTextRenderer>();
        _result = self.add<AssetLoadedImage>("");
        _arrow = self.add<AssetLoadedImage>("");
        set_isUsingBrightTextColors(false);
    }

    void showReport(const std::string& icon, const std::string& subject, const std::string& date,
                    const std::string& resultDot = {}) {
        _icon->set_imageTextureId(icon);
        _subject->set_text(subject);
        _date->set_text(date);
        showPicture(*_result, resultDot);
        setShown(*_result, !resultDot.empty());
    }

private:
    ImageWithBorder* _icon;
    GlowTextFieldTextRenderer *_subject, *_date;
    AssetLoadedImage *_result, *_arrow;
};

}  // namespace korvadia
