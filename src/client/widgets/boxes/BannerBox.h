#pragma once

#include "controls/LayoutGroup.h"
#include "controls/LinearLayout.h"

namespace korvadia {

class AssetLoadedImage;
class Label;

// A box with a ribbon round its upper end, for a title. The children stand below the ribbon, one under the other.
class BannerBox : public LayoutGroup {
public:
    explicit BannerBox(const std::string& bannerTextureName = "units_banner_blue");

    void set_title(std::string title);
    void setPadding(int top, int right, int bottom, int left);  // within the box, in pixels

private:
    Ref<LinearLayout> _column;
    AssetLoadedImage* _ornament;
    Label* _title;
};

}  // namespace korvadia
