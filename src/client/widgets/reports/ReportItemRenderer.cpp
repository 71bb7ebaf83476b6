#include "widgets/reports/ReportItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

ReportItemRenderer::ReportItemRenderer()
    : BaseSingleSelectItemRenderer(row({.gap = scaled(20), .padding = scaled(10), .across = Align::center})),
      _icon(add<ImageWithBorder>()) {
    _icon->set_squareLength(scaled(76));
    auto* const texts = add<LayoutGroup>(column({.across = Align::stretch}));
    texts->anchor().percentWidth(100);
    _subject = texts->add<GlowTextFieldTextRenderer>();
    _subject->set_wordWrap(true);
    _date = texts->add<GlowTextFieldTextRenderer>();
    _arrow = add<AssetLoadedImage>("");
    set_isUsingBrightTextColors(false);
}

void ReportItemRenderer::set_isShowingArrow(bool isShown) { setShown(*_arrow, isShown); }

void ReportItemRenderer::set_isUsingBrightTextColors(bool areBright) {
    using Formats = TextFormatPool;
    _subject->set_textFormat(Formats::getCalibriBoldText(TextAlign::left, areBright ? Formats::YELLOW : Formats::INK));
    _date->set_textFormat(Formats::getCalibriDefaultText(TextAlign::left, areBright ? Formats::BEIGE : Formats::INK));
    for (auto* text : {_subject, _date}) text->set_glowAmount(0);
    showPicture(*_arrow, areBright ? "icon-button-next" : "arrow_flat_right");
}

void ReportItemRenderer::show(const ReportData& report) {
    _icon->set_imageTextureId(report.iconTextureId);
    _subject->set_text(report.subject);
    _date->set_text(DateUtils::getColloquialDate(report.timestamp));
}

}  // namespace korvadia
