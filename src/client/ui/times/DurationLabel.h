#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A title with a value below it, both in markup: a duration, or any text. It grows with them and never shrinks.
class DurationLabel : public Control {
public:
    explicit DurationLabel(std::string titleText = {});

    void set_titleText(std::string markup) { change(_titleText, std::move(markup)); }
    const std::string& get_text() const { return _text; }
    void set_text(std::string markup) { change(_text, std::move(markup)); }
    void set_duration(int seconds);
    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }  // before the value

    void set_titleTextFormat(PooledTextFormat format) { change(_titleFormat, std::move(format), STYLES); }
    void set_durationTextFormat(PooledTextFormat format) { change(_valueFormat, std::move(format), STYLES); }
    void set_textGlowAmount(int pixels);
    void set_lineVisibility(bool isVisible) { change(_hasLine, isVisible, STYLES); }
    void set_gap(int gap) { change(_gap, gap, STYLES); }

protected:
    void draw() override;
    virtual void updateDurationLabel();

    int _duration = 0;

private:
    void refreshLayout();

    std::string _titleText, _text = "~ 00:00:00", _iconTextureId;
    PooledTextFormat _titleFormat = TextFormatPool::getDefaultText();
    PooledTextFormat _valueFormat = TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BEIGE);
    int _gap = 5;
    bool _hasLine = false;

    GlowTextFieldTextRenderer* _title = add(markupText(_titleFormat));
    DisplayObject* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    GlowTextFieldTextRenderer* _value = add(markupText(_valueFormat));
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
};

}  // namespace korvadia
