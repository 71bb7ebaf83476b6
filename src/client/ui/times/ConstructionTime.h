#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// An icon and a time, which the owner writes. The width stays that of the first text, so that a countdown stands still.
class ConstructionTime : public Control {
public:
    explicit ConstructionTime(std::string styleName = {}) : Control(std::move(styleName)) { set_touchable(false); }

    const std::string& get_text() const { return _label->get_text(); }
    void set_text(std::string text);
    void startAnew(std::string text);  // takes the width of the new text: for a row that shows another item
    void countDown(std::string text);  // takes the width of the new text only if that has another length

    void set_textFormat(PooledTextFormat format);
    void set_glowAmount(int pixels);  // -1 changes nothing
    void set_icon(Ref<AssetLoadedImage> icon);
    void set_gap(int gap) { change(_gap, gap, SIZE); }
    void setGapByTotalWidth(double totalWidth);

protected:
    void draw() override;

private:
    double iconWidth() const { return _icon ? _icon->get_width() : 0; }

    GlowTextFieldTextRenderer* _label =
        add(glowText(TextFormatPool::getDefaultText(TextAlign::center, TextFormatPool::BEIGE), "00H 00M 00S"));
    Ref<AssetLoadedImage> _icon;
    int _gap = 0, _keptWidth = 0;
    bool _hasText = false, _isWidthKept = false;
};

}  // namespace korvadia
