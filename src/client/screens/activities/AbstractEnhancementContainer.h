#pragma once

#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// The row of a spell or an effect: its picture beside its name, and below them what it does.
class EnhancementRow : public PlainRow {
protected:
    EnhancementRow();

    void showEnhancement(const std::string& icon, std::string name, const Markup& effects);

    LayoutGroup* _headInformationContainer;  // what is added here stands below the name
    Label* _effectsText;

private:
    AssetLoadedScale3Image* _line;  // between this row and the one above
    AssetLoadedImage* _icon;
    TextRenderer* _titleText;
};

template <class Item>
using AbstractEnhancementContainer = Row<Item, EnhancementRow>;

}  // namespace korvadia
