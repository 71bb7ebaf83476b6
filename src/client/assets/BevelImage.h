#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class AssetLoadedScale9Image;

// A frame with one view inside its border.
class BevelImage : public LayoutGroup {
public:
    static constexpr const char* FLAT_FRAME = "frame_brown_flat";
    static constexpr const char* BLUE_BEVEL = "bevel_blue";
    static constexpr const char* BLUE_BEVEL_PRESSED = "bevel_blue_pressed";
    static constexpr const char* BROWN_BEVEL = "bevel_brown";
    static constexpr const char* BROWN_BEVEL_PRESSED = "bevel_brown_pressed";

    void set_bevelTextureName(const std::string& name);
    // Puts the view so far from the frame's edges or, without an inset, into the frame's middle slice.
    void set_scaledInnerDisplayObject(Ref<DisplayObject> inner, std::optional<double> inset = {});

protected:
    void initialize() override;

private:
    std::string _bevelTextureName = BLUE_BEVEL;
    AssetLoadedScale9Image* _frame = nullptr;
    Ref<DisplayObject> _inner;
    std::optional<double> _inset;
};

}  // namespace korvadia
