#pragma once

#include "stage/Markup.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

class AssetLoadedImage;
class Label;

// A title, a picture and a text, for notices and welcomes. A subclass gives them by the functions below, and calls
// `refresh` when it has learned more from the navigation.
class BaseImageTextScreen : public ScrollableOverlayFrameScreen {
protected:
    BaseImageTextScreen();
    void initialize() override;

    virtual std::string getTitle() const { return {}; }
    virtual Markup getScreenText() const { return {}; }             // may have tags
    virtual std::string getImageTextureName() const { return {}; }  // empty: there is no picture

    void refresh();  // title, picture and text

    Label* _textRenderer;

private:
    AssetLoadedImage* _image;
};

}  // namespace korvadia
