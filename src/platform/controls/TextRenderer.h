#pragma once

#include "controls/Control.h"
#include "controls/Factory.h"
#include "stage/Text.h"

namespace korvadia {

// A control that shows a text. Without a set width it is as wide as the text; with word wrap, up to its greatest width.
class TextRenderer : public Control {
public:
    explicit TextRenderer(std::string text = {}, std::string styleName = {});

    // Makes the labels of all controls that have no factory of their own.
    static Factory<TextRenderer> defaultFactory;

    const std::string& get_text() const { return _field->get_text(); }
    void set_text(std::string text);  // shown as it stands
    void set_markup(const Markup& markup);
    bool get_isHTML() const { return _field->get_isHTML(); }  // the text is markup
    const Ref<const TextFormat>& get_textFormat() const { return _field->get_format(); }
    virtual void set_textFormat(Ref<const TextFormat> format);
    const TextGlow& get_glow() const { return _field->get_glow(); }
    void set_glow(TextGlow glow);
    bool get_wordWrap() const { return _field->get_wordWrap(); }
    void set_wordWrap(bool wordWrap);
    bool get_embedFonts() const { return _field->get_embedFonts(); }
    void set_embedFonts(bool embedFonts);
    void set_snapToPixels(bool snap) { _field->set_snapToPixels(snap); }

    // The text object, which knows lines, characters and their places.
    const Text& get_textField() const { return *_field; }

protected:
    void draw() override;
    // Lays the text out anew. A subclass that puts views over characters places them here, after calling the base.
    virtual void drawText();
    virtual void onTextRestored() {}  // the text was drawn again because the GPU had lost its picture

private:
    class Field;
    Text* _field;
};

}  // namespace korvadia
