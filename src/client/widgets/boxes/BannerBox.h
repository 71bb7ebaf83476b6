#pragma once

#include "controls/LayoutGroup.h"
#include "controls/LinearLayout.h"

namespace korvadia {

// A box with a ribbon round its upper end. Its children stand one under the other, below the ribbon.
class BannerBox : public LayoutGroup {
public:
    explicit BannerBox(const std::string& bannerTextureName = "units_banner_blue");

    void setPadding(int top, int right, int bottom, int left);  // within the box, in pixels

private:
    Ref<LinearLayout> _column;
};

}  // namespace korvadia
