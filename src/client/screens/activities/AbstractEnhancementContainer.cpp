/*
 * Lays out and fills the row that the spell and effect lists share. The constructor builds the
 * fixed parts once; derived rows call showEnhancement from their show method to put an item into
 * them.
 */
#include "screens/activities/AbstractEnhancementContainer.h"

#include "ui/WidgetTools.h"

namespace korvadia {

EnhancementRow::EnhancementRow()
    : PlainRow(column({.gap = scaled(14), .padding = {scaled(10), scaled(30)}, .across = Align::center})),
      _line(add<AssetLoadedScale3Image>("subscreen_h_line")) {
    // The line was added in the initialiser list, so it is the first child and stands above the
    // head.
    _line->anchor().percentWidth(80);
    auto* const head = add<LayoutGroup>(row({.gap = scaled(15), .across = Align::center}));
    head->anchor().percentWidth(100);
    _icon = head->add<AssetLoadedImage>("");
    _headInformationContainer = head->add<LayoutGroup>(column({.gap = scaled(5), .across = Align::stretch}));
    _headInformationContainer->anchor().percentWidth(100);
    _titleText = _headInformationContainer->add(
        glowText(TextFormatPool::getHeadlineText(TextAlign::left, TextFormatPool::BEIGE)));
    _titleText->set_wordWrap(true);
    _effectsText = add<Label>("", "MULTILINE BEIGE_TEXT");
    _effectsText->anchor().percentWidth(100);
}

void EnhancementRow::showEnhancement(const std::string& icon, std::string name, const Markup& effects) {
    // Row 0 has nothing above it to be separated from. The test is repeated at each call, as it
    // depends on the row's index.
    setShown(*_line, get_index() > 0);
    showPicture(*_icon, icon);
    _titleText->set_text(std::move(name));
    _effectsText->set_markup(effects);
}

}  // namespace korvadia
