#pragma once

#include "stage/Markup.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

class AssetLoadedImage;
class Label;

// A title, a picture and a text, for notices and welcomes. A subclass says what they show by the hooks. What it learns
// only from the navigation it shows by calling `refresh` again.
class BaseImageTextScreen : public ScrollableOverlayFrameScreen {
protected:
    BaseImageTextScreen();
    void initialize() override;

    virtual std::string getTitle() const { return {}; }
    virtual Markup getScreenText() const { return {}; }             // its tags count
    virtual std::string getImageTextureName() const { return {}; }  // empty: it has no picture

    void refresh();  // title, picture and text

    Label* _textRenderer;

private:
    AssetLoadedImage* _image;
};

}  // namespace korvadia
