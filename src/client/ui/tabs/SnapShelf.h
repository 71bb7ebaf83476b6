#pragma once

#include "ui/tabs/BaseSnapToElementScroller.h"

namespace korvadia {

// A strip of pictures on a band, from edge to edge of a page with margins. An item that bubbles itself as TRIGGERED is
// selected.
class SnapShelf : public LayoutGroup {
public:
    explicit SnapShelf(const char* separatorTextureId);

    void addItem(Ref<BaseSnapElement> item);  // once it is on the stage

    BaseSnapToElementScroller* strip;

private:
    const char* _separatorTextureId;
};

}  // namespace korvadia
