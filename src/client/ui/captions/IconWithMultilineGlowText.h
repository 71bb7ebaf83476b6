#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// An icon, a text that wraps beside it, and a line below. The owner sets the width.
class IconWithMultilineGlowText : public Control {
public:
    IconWithMultilineGlowText() { _label->set_wordWrap(true); }

    void set_text(Markup text) { change(_text, std::move(text)); }
    void set_iconTextureName(std::string name) { change(_iconTextureName, std::move(name)); }
    void set_gap(int gap) { change(_gap, gap, STYLES); }  // a design size

protected:
    void draw() override;

private:
    Markup _text;
    std::string _iconTextureName;
    int _gap = scaled(5);

    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    TextRenderer* _label = add(glowText(TextFormatPool::getCalibriDefaultText()));
    DisplayObject* _line = add<AssetLoadedScale3Image>("line_1");
};

}  // namespace korvadia
