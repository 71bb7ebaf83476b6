#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/DisplayObject.h"
#include "stage/Markup.h"
#include "stage/TextFormat.h"
#include "stage/TextGlow.h"

namespace korvadia {

class TextLayout;
class TextPicture;
struct TextLook;
enum class CaretStep;

// Shows a text. Layout and picture are made again only when something has changed, and equal texts share them.
// Positions in the text count UTF-16 code units.
class Text : public DisplayObject {
public:
    explicit Text(std::string text = {}, Ref<const TextFormat> format = {});
    ~Text() override;

    const std::string& get_text() const { return _text; }
    void set_text(std::string text);  // shown as it stands
    void set_markup(const Markup& markup);
    bool get_isHTML() const { return _isHTML; }  // the text is markup
    const Ref<const TextFormat>& get_format() const { return _format; }
    void set_format(Ref<const TextFormat> format);
    const TextGlow& get_glow() const { return _glow; }
    void set_glow(TextGlow glow);
    bool get_embedFonts() const { return _embedFonts; }
    void set_embedFonts(bool embedFonts);  // without: the device's own fonts
    bool get_wordWrap() const { return _wordWrap; }
    void set_wordWrap(bool wordWrap);
    // The width that the lines may take; none: as much as they need.
    void set_wrapWidth(std::optional<double> width);
    void set_snapToPixels(bool snap);  // letters stand on whole pixels of the screen; on by default

    // Exact, and laid out at once if need be.
    double get_textWidth() const;
    double get_textHeight() const;  // counts the leading after every line, the last one included
    int get_lineCount() const;
    // The size that another text would have here, or the same text in another format. Changes nothing.
    Point measure(const std::string& text, Ref<const TextFormat> format = {}) const;

    const std::string& get_plainText() const;               // without markup
    std::optional<Rect> get_characterBox(int index) const;  // empty if that character is not drawn
    int get_characterAt(Point local) const;                 // -1: no character is there
    // What the characters of a range have in common.
    Ref<const TextFormat> get_formatOf(int begin, int end) const;

    int get_caretAt(Point local) const;  // the nearest place between two characters
    Rect get_caretBox(int index) const;
    int get_caretBeside(int index, CaretStep step) const;
    std::vector<Rect> get_rangeBoxes(int begin, int end) const;  // what a selection covers, in any script

    // Brings layout and picture up to date now, not only when the text is next shown.
    void validate();

    Rect localBounds() const override;

protected:
    void draw(Painter& painter) override;
    // Called when the text is first drawn after a change: by validate(), or else while a frame is drawn. `restored`:
    // the text was drawn again only because the GPU had lost its picture.
    virtual void onTextDrawn(bool restored) { (void)restored; }

private:
    static constexpr double smallestScale = 0.5, largestScale = 4;

    template <class Value>
    void change(Value& field, Value value);
    const TextLayout& layout() const;
    TextLook look(const std::string& text, const Ref<const TextFormat>& format) const;
    void drawAt(double scale);

    std::string _text;
    Ref<const TextFormat> _format;
    TextGlow _glow;
    std::optional<double> _wrapWidth;
    bool _isHTML = false, _embedFonts = true, _wordWrap = false, _snapToPixels = true;
    mutable Ref<const TextLayout> _layout;
    Ref<TextPicture> _picture;
    double _scale = 1;  // of the picture
    int _restorations = 0;
};

}  // namespace korvadia
