#pragma once

#include "ui/PaddedControl.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

// Stands between two `LinkHeader`s, and shows by an arrow and an icon what one party did to the other. The owner sets
// the width.
class ArrowHeader : public PaddedControl {
public:
    static constexpr const char* STYLE_GRADIENT_LINES = "GRADIENT_LINES";
    static constexpr const char* STYLE_REPORT_SCREEN = "STYLE_REPORT_SCREEN";

    using PaddedControl::PaddedControl;

    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }  // an empty id changes nothing

protected:
    void initialize() override;
    void draw() override;

private:
    void layoutBand();
    void layoutLines();

    std::string _iconTextureId;
    DisplayObject *_arrow, *_band = nullptr, *_topLine = nullptr, *_bottomLine = nullptr;
    ImageWithBorder* _icon;
};

}  // namespace korvadia
