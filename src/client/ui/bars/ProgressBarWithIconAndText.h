#pragma once

#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

class AssetLoadedImage;

// A progress bar whose caption begins with a small picture.
class ProgressBarWithIconAndText : public ProgressBarWithText {
public:
    using ProgressBarWithText::ProgressBarWithText;

    void set_iconTextureName(const std::string& name);

protected:
    void initialize() override;
    double get_captionWidth() const override;
    void placeCaption() override;

private:
    std::string _iconTextureName;
    AssetLoadedImage* _icon = nullptr;
};

}  // namespace korvadia
