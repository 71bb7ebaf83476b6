#include "assets/BevelImage.h"

#include "assets/AssetLoadedScale9Image.h"
#include "assets/LayoutHelper.h"

namespace korvadia {

void BevelImage::set_bevelTextureName(const std::string& name) {
    _bevelTextureName = name;
    if (_frame) _frame->set_textureName(name);
}

void BevelImage::set_scaledInnerDisplayObject(Ref<DisplayObject> inner, std::optional<double> inset) {
    _inner = std::move(inner);
    _inset = inset;
    addChild(_inner);
}

void BevelImage::initialize() {
    LayoutGroup::initialize();
    const auto frame = make<AssetLoadedScale9Image>(_bevelTextureName);
    _frame = frame.get();
    set_layout(make<AnchorLayout>());
    frame->anchor().fill();
    if (_inner && _inset)
        _inner->anchor().fill(*_inset);
    else if (_inner)
        _inner->set_layoutData(
            LayoutHelper::createScale9InnerFrameLayoutData(static_cast<Scale9TextureId&>(*frame->get_textureId())));
    addChildAt(frame, 0);
}

}  // namespace korvadia
