#pragma once

#include "models/mail/AutoCompletionModel.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

// A name that the player may take over.
class AutoCompletionItemRenderer : public BaseSingleSelectItemRenderer<AutoCompletionResponseData> {
public:
    static constexpr int HEIGHT = 62;

    AutoCompletionItemRenderer();

private:
    void show(const AutoCompletionResponseData& proposal) override;

    Label* _name;
};

// Names that begin with what the player has typed. It is as high as its rows, and there only while it has some. A tap
// bubbles as AutoCompletionItemRenderer::TAPPED.
class ProposalList : public LayoutGroup {
public:
    static constexpr int MOST_ROWS = 5;  // that are seen at once

    ProposalList();

    void set_proposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals);
    void takeOnly(std::string_view typed);  // as a tap does, if one is left that begins so

private:
    Ref<AutoCompletionResponseData> _only;
    BaseList* _list;
};

}  // namespace korvadia
