#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A text on a piece of paper.
class FrameWithText : public LayoutGroup {
public:
    static constexpr int VERTICAL_PADDING = 5;

    explicit FrameWithText(std::string text = {}, const std::string& backgroundTextureName = "quest_bg_tasks");

    const std::string& get_text() const { return _text; }
    void set_text(std::string text) { change(_text, std::move(text)); }
    void set_backgroundTextureName(const std::string& name) { set_background(ground(name)); }
    void set_isRed(bool isRed);
    void set_isBold(bool isBold);

    // Before it is shown.
    void set_isMultiLine(bool isMultiLine) { _isMultiLine = isMultiLine; }
    void set_isLeftAligned(bool isLeftAligned) { _isLeftAligned = isLeftAligned; }
    void set_unscaledHorizontalPadding(int padding) { _horizontalPadding = padding; }
    bool isVerticallyCentered = false;

protected:
    void initialize() override;
    void draw() override;

private:
    std::string _text;
    Label* _label = nullptr;
    int _horizontalPadding = 5;
    bool _isRed = false, _isBold = true, _isMultiLine = false, _isLeftAligned = false;
};

}  // namespace korvadia
