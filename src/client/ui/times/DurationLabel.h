#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A title with a value below it: a duration, or any text. It grows with them and never shrinks.
class DurationLabel : public Control {
public:
    explicit DurationLabel(const Markup& titleText = {});

    const Markup& get_text() const { return _text; }
    void set_text(Markup text) { change(_text, std::move(text)); }
    void set_duration(int seconds);
    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }  // before the value

    void set_textGlowAmount(int pixels);
    void set_lineVisibility(bool isVisible) { change(_hasLine, isVisible, STYLES); }

protected:
    void draw() override;
    virtual void updateDurationLabel();

    int _duration = 0;

private:
    void refreshLayout();

    Markup _text = "~ 00:00:00";
    std::string _iconTextureId;
    bool _hasLine = false;

    GlowTextFieldTextRenderer* _title = add(glowText(TextFormatPool::getDefaultText()));
    DisplayObject* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    GlowTextFieldTextRenderer* _value =
        add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BEIGE)));
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
};

}  // namespace korvadia
