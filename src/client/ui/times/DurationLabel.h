/*
 * Keeps the content and formats of a title, an optional line, an icon and a value apart from the
 * display objects that show them, which draw() brings up to date. The glow is the exception, as it
 * goes straight to the two texts. Seconds given to set_duration() replace whatever set_text()
 * wrote before, and the other way round.
 */
#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A title with a value below it: a duration, or any text. The label grows with its texts and never shrinks.
class DurationLabel : public Control {
public:
    explicit DurationLabel(Markup titleText = {});

    void set_titleText(Markup text) { change(_titleText, std::move(text)); }
    const Markup& get_text() const { return _text; }
    void set_text(Markup text) { change(_text, std::move(text)); }
    void set_duration(int seconds);
    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }  // before the value

    void set_titleTextFormat(PooledTextFormat format) { change(_titleFormat, std::move(format), STYLES); }
    void set_durationTextFormat(PooledTextFormat format) { change(_valueFormat, std::move(format), STYLES); }
    void set_textGlowAmount(int pixels);
    void set_lineVisibility(bool isVisible) { change(_hasLine, isVisible, STYLES); }
    void set_gap(int gap) { change(_gap, gap, STYLES); }

protected:
    void draw() override;
    // Runs when the seconds have changed. A subclass whose value is no duration overrides it.
    virtual void updateDurationLabel();

    int _duration = 0;

private:
    void refreshLayout();

    Markup _titleText, _text = "~ 00:00:00";
    std::string _iconTextureId;
    PooledTextFormat _titleFormat = TextFormatPool::getDefaultText();
    PooledTextFormat _valueFormat = TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BEIGE);
    int _gap = 5;
    bool _hasLine = false;

    // Members are initialised in the order of their declaration, so the formats have to stay above
    // the texts built from them.
    GlowTextFieldTextRenderer* _title = add(glowText(_titleFormat));
    DisplayObject* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    GlowTextFieldTextRenderer* _value = add(glowText(_valueFormat));
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
};

}  // namespace korvadia
