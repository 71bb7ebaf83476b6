#pragma once

#include "controls/ProgressBar.h"
#include "stage/TextFormat.h"

namespace korvadia {

class GlowTextFieldTextRenderer;

// A progress bar with a caption on it. It grows with the caption; but if a layout sets the width, a longer caption is
// cropped. Without a size of its own the bar is as large as the caption.
class ProgressBarWithText : public ProgressBar {
public:
    static constexpr int DEFAULT_HEIGHT = 36;

    explicit ProgressBarWithText(bool snapToPixels = false, std::string styleName = {});
    explicit ProgressBarWithText(const char* styleName) : ProgressBarWithText(false, styleName) {}

    void set_text(std::string text) { change(_text, std::move(text), DATA); }  // an empty text changes nothing
    void set_textFormat(Ref<const TextFormat> format) { change(_textFormat, std::move(format), STYLES); }
    void set_textPadding(const Insets& padding) { change(_textPadding, padding, STYLES); }

protected:
    void initialize() override;
    void draw() override;
    virtual void refreshData() {}  // before the caption is shown
    virtual double get_captionWidth() const;
    virtual void placeCaption();

    GlowTextFieldTextRenderer* _textRenderer = nullptr;

private:
    void refreshLayout();

    std::string _text;
    Ref<const TextFormat> _textFormat;
    Insets _textPadding;
    bool _snapToPixels;
};

}  // namespace korvadia
