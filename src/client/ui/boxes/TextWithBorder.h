/*
 * Centres one text renderer in a framed box and hands text and format straight to it, with no copy
 * of its own.
 */
#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A short text in the middle of a dark plate with a frame.
class TextWithBorder : public LayoutGroup {
public:
    TextWithBorder() : LayoutGroup(row({.padding = scaled(8), .along = Align::center, .across = Align::center})) {
        set_background(ground("resources_background", "frame"));
    }

    const std::string& get_text() const { return _text->get_text(); }
    void set_text(std::string text) { _text->set_text(std::move(text)); }
    void set_textFormat(PooledTextFormat format) { _text->set_textFormat(std::move(format)); }
    // Takes the final size: unlike the padding, width and height are not passed through scaled()
    // here.
    void set_frameWidth(int width) { set_width(width); }
    void set_frameHeight(int height) { set_height(height); }

private:
    // Is added after the base class is constructed, so the group can already take children.
    TextRenderer* _text = add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::center)));
};

}  // namespace korvadia
