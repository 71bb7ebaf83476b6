/*
 * Builds the title band that heads a group, and makes the item rows of a grouped list read their
 * items again. In the band, the background hangs on the upper line, and the title and the lower
 * line hang on the background.
 */
#include "ui/lists/BaseGroupedList.h"

#include "ui/Kit.h"

namespace korvadia {

void BaseGroupedList::updateListElements() {
    const auto groups = get_dataProvider();
    // Without a data provider the loop ends at once, and an empty group has nothing to update.
    for (int group = 0; groups && group < groups->get_length(); ++group)
        for (int item = 0; item < groups->getLength(group); ++item) groups->updateItemAt(group, item);
}

GroupTitleBand::GroupTitleBand() : LayoutGroup(make<AnchorLayout>()) {
    auto* const separatorTop = add<AssetLoadedScale3Image>("subscreen_h_line");
    separatorTop->anchor().sides(0).top(0);
    auto* const background = add<AssetLoadedImage>("list_header_bg");
    background->anchor().top(0, separatorTop).centerX();
    _labelRenderer = add<Label>("", "TRAJAN MEDIUM_TEXT YELLOW_TEXT");
    _labelRenderer->anchor().centerX().centerY(1, background);
    add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().sides(0).top(0, background);
}

void GroupTitleBand::set_title(std::string title) { _labelRenderer->set_text(std::move(title)); }

BaseGroupHeaderOrFooterRenderer::BaseGroupHeaderOrFooterRenderer()
    : AbstractItemRenderer(column({.across = Align::stretch})), _band(add<GroupTitleBand>()) {}

}  // namespace korvadia
