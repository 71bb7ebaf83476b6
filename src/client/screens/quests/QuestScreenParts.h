#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

struct QuestTaskVo;

// A heading of a quest's pop-up, over an ornament.
struct QuestHeading : LayoutGroup {
    explicit QuestHeading(std::string text);
};

// One task of a quest, with a tick once it is fulfilled.
class ConditionRenderer : public LayoutGroup {
public:
    explicit ConditionRenderer(bool showTitle = false);

    void set_conditionData(const QuestTaskVo& task);
    void set_complete(bool isComplete);

protected:
    void draw() override;

private:
    LayoutGroup* _box;
    AssetLoadedImage* _picture;
    Label* _description;
    DisplayObject* _tick;
    Markup _markup;
};

// A tip for the quest.
class HintRenderer : public LayoutGroup {
public:
    HintRenderer();
    void set_hintText(const std::string& text);  // an empty text changes nothing

private:
    Label* _hint;
};

}  // namespace korvadia
