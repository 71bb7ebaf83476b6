#pragma once

#include "ui/captions/IconWithText.h"

namespace korvadia {

// An icon and a text on a plate. The plate reaches beyond the control by a negative outside padding, but not at the
// left.
class FrameWithIconAndText : public LayoutGroup {
public:
    // Design sizes.
    static constexpr int DEFAULT_OUTSIDE_PADDING = -12;
    static constexpr int DEFAULT_INSIDE_PADDING = 0;

    explicit FrameWithIconAndText(int outsidePadding = DEFAULT_OUTSIDE_PADDING,
                                  int insidePadding = DEFAULT_INSIDE_PADDING);

    void set_text(std::string text) { _content->set_text(std::move(text)); }
    void set_iconTextureName(const std::string& name) { _content->set_iconTextureName(name); }
    void set_fontSize(std::string token) { _content->set_fontSize(std::move(token)); }
    void set_bold(bool isBold) { _content->set_isBold(isBold); }
    void set_backgroundTextureName(const std::string& name) { _frame->set_textureName(name); }

private:
    AssetLoadedScale9Image* _frame = add<AssetLoadedScale9Image>("light_box_background");
    IconWithText* _content;
};

}  // namespace korvadia
