/*
 * Stacks a picture and a frame and passes each width or height on to both, so that they stay
 * equally large. ground makes such a pair, or a single picture if no frame is named.
 */
#include "ui/frames/Scale9ImageWithFrame.h"

namespace korvadia {

Scale9ImageWithFrame::Scale9ImageWithFrame(const std::string& imageTextureId, const std::string& frameImageTextureId)
    : _image(add<AssetLoadedScale9Image>(imageTextureId)), _frame(add<AssetLoadedScale9Image>(frameImageTextureId)) {}

void Scale9ImageWithFrame::set_width(double width) {
    for (auto* part : {_image, _frame}) part->set_width(width);
    layoutChanged();
}

void Scale9ImageWithFrame::set_height(double height) {
    for (auto* part : {_image, _frame}) part->set_height(height);
    layoutChanged();
}

Ref<DisplayObject> ground(const std::string& textureName, const std::string& frame) {
    Ref<DisplayObject> ground;
    if (frame.empty())
        ground = make<AssetLoadedScale9Image>(textureName);
    else
        ground = make<Scale9ImageWithFrame>(textureName, frame);
    // Replaces the size that the textures bring along, which would otherwise count as the
    // background's own.
    ground->resize(1, 1);
    return ground;
}

}  // namespace korvadia
