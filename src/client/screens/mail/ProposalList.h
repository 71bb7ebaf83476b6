#pragma once

#include "models/mail/AutoCompletionModel.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

// A proposed name, which a tap takes over.
class AutoCompletionItemRenderer : public BaseSingleSelectItemRenderer<AutoCompletionResponseData> {
public:
    static constexpr int HEIGHT = 62;

    AutoCompletionItemRenderer();

private:
    void show(const AutoCompletionResponseData& proposal) override;

    Label* _name;
};

// Names that begin with what the player has typed. The list is as high as its rows, and hidden without any. A tap
// bubbles as AutoCompletionItemRenderer::TAPPED.
class ProposalList : public LayoutGroup {
public:
    static constexpr int MOST_ROWS = 5;  // the rows that are visible at once

    ProposalList();

    void set_proposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals);
    // if only one name is left, takes that as if it was tapped, provided that it begins with `typed`
    void takeOnly(std::string_view typed);

private:
    Ref<AutoCompletionResponseData> _only;
    BaseList* _list;
};

}  // namespace korvadia
