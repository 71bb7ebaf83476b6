#pragma once

#include "models/quests/IQuest.h"
#include "ui/Kit.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// A row of the quest list: a tutorial quest or an island quest.
class QuestsGroupedListItemRenderer : public BaseSingleSelectItemRenderer<IQuest> {
public:
    QuestsGroupedListItemRenderer();

private:
    void show(const IQuest& quest) override;
    void showState(const IQuest& quest);
    bool isLit() const override { return isPressed(); }

    ImageWithBorder* _image;
    Label *_title, *_status;
    LayoutGroup* _badge;
    GlowTextFieldTextRenderer* _description;
};

}  // namespace korvadia
