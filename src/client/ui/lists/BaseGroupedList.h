#pragma once

#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/GameList.h"

namespace korvadia {

class TextRenderer;

// The game's list of groups.
class BaseGroupedList : public GameList<GroupedList> {
public:
    using GameList::GameList;

    void updateListElements();  // every row reads its item again, but for the headers
};

struct GroupTitleVo : Counted {
    explicit GroupTitleVo(std::string title) : title(std::move(title)) {}
    std::string title;
};

// A title on a band between two lines.
class GroupTitleBand : public LayoutGroup {
public:
    GroupTitleBand();
    void set_title(std::string title);

private:
    TextRenderer* _labelRenderer;
};

// The usual header of a group.
class BaseGroupHeaderOrFooterRenderer : public AbstractItemRenderer<GroupTitleVo> {
public:
    BaseGroupHeaderOrFooterRenderer();

protected:
    void show(const GroupTitleVo& group) override { _band->set_title(group.title); }

private:
    GroupTitleBand* _band;
};

}  // namespace korvadia
