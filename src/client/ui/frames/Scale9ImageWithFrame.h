#pragma once

#include "assets/AssetLoadedScale9Image.h"
#include "stage/Container.h"

namespace korvadia {

// A picture for any size with a frame drawn over it: the background of dialogs, and the face of most buttons.
class Scale9ImageWithFrame : public Container {
public:
    explicit Scale9ImageWithFrame(const std::string& imageTextureId = "new_dialog_bg",
                                  const std::string& frameImageTextureId = "frame");

    void set_imageTextureId(const std::string& id) { _image->set_textureName(id); }
    void set_frameImageTextureId(const std::string& id) { _frame->set_textureName(id); }

    void set_width(double width) override;
    void set_height(double height) override;

private:
    AssetLoadedScale9Image* _image;
    AssetLoadedScale9Image* _frame;
};

// The background of a button or a text field. Its pictures do not decide its size.
Ref<DisplayObject> ground(const std::string& textureName, const std::string& frame = {});

}  // namespace korvadia
