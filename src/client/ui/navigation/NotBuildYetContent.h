#pragma once

#include "foundation/ScreenTable.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

// The placeholder for a screen that has no row, in either frame or in a tab.
class NotBuildYetContent : public BaseOverlayFrameScreen {
public:
    NotBuildYetContent();
    // Makes the screen of this row, or the placeholder.
    static Factory<DisplayObject> unlessThereIs(const ScreenRow::Key& key);

protected:
    void initialize() override;
};

}  // namespace korvadia
