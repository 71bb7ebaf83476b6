#pragma once

#include "ui/tabs/BaseSnapToElementScroller.h"

namespace korvadia {

// A strip of pictures on a band, from edge to edge of a page with margins. An item is selected when it raises TRIGGERED
// with itself, bubbling.
class SnapShelf : public LayoutGroup {
public:
    explicit SnapShelf(const char* separatorTextureId);

    void addItem(Ref<BaseSnapElement> item);  // call it when the shelf is on the stage

    BaseSnapToElementScroller* strip;

private:
    const char* _separatorTextureId;
};

}  // namespace korvadia
