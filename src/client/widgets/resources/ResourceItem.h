#pragma once

#include <optional>

#include "stage/Color.h"
#include "ui/PaddedControl.h"

namespace korvadia {

class AssetLoadedImage;
class GlowTextFieldTextRenderer;
struct TextFormat;

// An icon with an amount beside it. Set the icon before the item is first shown.
class ResourceItem : public PaddedControl {
public:
    static constexpr const char* HEADER_STYLE = "HEADER_STYLE";

    using PaddedControl::PaddedControl;

    const std::string& get_text() const { return _text; }
    void set_text(std::string text) { change(_text, std::move(text), DATA); }
    int get_amount() const;  // 0 when the text is no number

    std::string resourceType;  // for the owner's use
    void set_resourceIcon(Ref<AssetLoadedImage> icon);
    Point get_iconPosition() const;  // on the stage: where rewards fly to

    const Ref<const TextFormat>& get_textFormat() const { return _textFormat; }
    void set_textFormat(Ref<const TextFormat> format);
    void set_displayColor(Color color) { change(_displayColor, color, "display_color"); }  // in place of the format's
    void set_glowAmount(int pixels) { _glowAmount = pixels; }  // set it before the item is first shown
    void set_horizontalAlign(Align align) { change(_horizontalAlign, align, STYLES); }
    void set_gap(int gap) { change(_gap, gap, SIZE); }

protected:
    void initialize() override;
    void draw() override;

private:
    std::string _text;
    Ref<AssetLoadedImage> _icon;
    GlowTextFieldTextRenderer* _renderer = nullptr;
    Ref<const TextFormat> _textFormat;
    std::optional<Color> _displayColor;
    std::optional<int> _glowAmount;
    Align _horizontalAlign = Align::start;
    int _gap = 0;
};

}  // namespace korvadia
