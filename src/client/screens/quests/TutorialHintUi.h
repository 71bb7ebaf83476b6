#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

struct GuideProperties;

// The guide's speech bubble. The person who gives the quest looks over its left edge.
class TutorialHintUi : public Control {
public:
    TutorialHintUi();

    void set_properties(const GuideProperties& properties);

protected:
    void draw() override;

private:
    DisplayObject *_bg, *_border;
    AssetLoadedImage* _npc;
    GlowTextFieldTextRenderer* _hintTextRenderer;
};

}  // namespace korvadia
