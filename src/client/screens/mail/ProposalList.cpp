/*
 * Shows name proposals in a list whose height follows the row count, and remembers the proposal
 * when there is exactly one. set_proposals() sets both, and takeOnly() later relies on that memory
 * to send the same event as a tap.
 */
#include "screens/mail/ProposalList.h"

#include "core/Text.h"
#include "ui/WidgetTools.h"
#include "ui/text/CroppedLabel.h"

namespace korvadia {

AutoCompletionItemRenderer::AutoCompletionItemRenderer() : BaseSingleSelectItemRenderer(make<AnchorLayout>()) {
    set_height(scaled(HEIGHT));
    _name = add<CroppedLabel>("", "BLACK_TEXT NO_GLOW");
    _name->anchor().sides(scaled(15)).centerY();
    auto* const line = add<AssetLoadedScale3Image>("subscreen_h_line");
    line->anchor().sides(0).bottom(0);
}

void AutoCompletionItemRenderer::show(const AutoCompletionResponseData& proposal) {
    const std::string& owner = proposal.playerName;
    _name->set_text(proposal.autoCompletionName + (owner.empty() ? "" : " (" + owner + ")"));
}

ProposalList::ProposalList() : LayoutGroup(column({.padding = 2, .across = Align::stretch})) {
    set_background(ground("light_box_background"));
    _list = add<BaseList>();
    _list->set_layout(column({.across = Align::stretch}));
    _list->set_rowClass<AutoCompletionItemRenderer>();
    _list->set_isSelectable(false);
    set_proposals({});
}

void ProposalList::set_proposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals) {
    // The cap limits the height, not the content: 8 proposals give the height of 5 rows, yet all 8
    // go to the list.
    const int rows = std::min<int>(static_cast<int>(proposals.size()), MOST_ROWS);
    _list->set_height(rows * scaled(AutoCompletionItemRenderer::HEIGHT));
    _list->show(proposals);
    setShown(*this, rows > 0);
    _only = rows == 1 ? proposals.front() : nullptr;
}

void ProposalList::takeOnly(std::string_view typed) {
    // The proposal may stem from earlier typing, hence the prefix check, which ignores case.
    if (_only && lowerCase(_only->autoCompletionName).starts_with(lowerCase(typed)))
        bubble(AutoCompletionItemRenderer::TAPPED, _only);
}

}  // namespace korvadia
