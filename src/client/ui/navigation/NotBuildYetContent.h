#pragma once

#include "foundation/ScreenTable.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

// Stands in either frame or in a tab for a screen that has no row.
class NotBuildYetContent : public BaseOverlayFrameScreen {
public:
    NotBuildYetContent();
    // Makes the screen of this row, or the placeholder.
    static Factory<DisplayObject> unlessThereIs(const ScreenRow::Key& key);

protected:
    void initialize() override;
};

}  // namespace korvadia
