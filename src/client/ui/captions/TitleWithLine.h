#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A heading with a line below. The line is as long as the control or, without a set width, as the text.
class TitleWithLine : public Control {
public:
    explicit TitleWithLine(const Markup& text = {});

    const std::string& get_text() const { return _title->get_text(); }
    void set_text(const Markup& text);  // an empty text is ignored
    void set_textFormat(PooledTextFormat format) { change(_format, std::move(format), STYLES); }
    void set_textGlowAmount(int pixels) { _title->set_glowAmount(pixels); }
    void set_wordWrap(bool wordWrap) { change(_wordWrap, wordWrap, STYLES); }
    void set_horizontalAlign(Align align) { change(_horizontalAlign, align, STYLES); }
    void set_verticalAlign(Align align) { change(_verticalAlign, align, STYLES); }  // end: below the line
    void set_lineTextureId(const std::string& id);
    void dressForPaper();                                                // dark letters over an ornament
    void set_hideLine(bool isHidden) { _line->set_visible(!isHidden); }  // the line keeps its room

protected:
    void draw() override;

private:
    GlowTextFieldTextRenderer* _title = add(glowText(TextFormatPool::getDefaultText()));
    AssetLoadedScale3Image* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    PooledTextFormat _format;
    Align _horizontalAlign = Align::start, _verticalAlign = Align::start;
    bool _wordWrap = false;
};

// Above a section of a dark screen.
struct SectionHeading : TitleWithLine {
    explicit SectionHeading(const Markup& text = {}) : TitleWithLine(text) {
        set_textFormat(TextFormatPool::getDefaultText(TextAlign::center));
        set_horizontalAlign(Align::center);
        set_wordWrap(true);
    }
};

}  // namespace korvadia
