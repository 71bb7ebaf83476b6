/*
 * Keeps a text and its style flags, and leaves the building to draw(). The style setters only
 * store a value and mark the styles as invalid, so several changes in a row cost one new label.
 */
#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A text on a piece of paper.
class FrameWithText : public LayoutGroup {
public:
    static constexpr int VERTICAL_PADDING = 5;

    explicit FrameWithText(std::string text = {}, const std::string& backgroundTextureName = "quest_bg_tasks");

    // Comes from the stored text and not from the label, so it is right even before the next draw.
    const std::string& get_text() const { return _text; }
    void set_text(std::string text) { change(_text, std::move(text)); }
    void set_backgroundTextureName(const std::string& name) { set_background(ground(name)); }
    void set_isRed(bool isRed) { change(_isRed, isRed, STYLES); }
    void set_isBold(bool isBold) { change(_isBold, isBold, STYLES); }
    void set_isMultiLine(bool isMultiLine) { change(_isMultiLine, isMultiLine, STYLES); }  // in small letters
    void set_isLeftAligned(bool isLeftAligned) { change(_isLeftAligned, isLeftAligned, STYLES); }
    void set_isVerticallyCentered(bool isCentred) { change(_isVerticallyCentered, isCentred, STYLES); }
    // Takes design units, as makeLabel() does the scaling; a value that is already scaled would be
    // scaled twice.
    void set_unscaledHorizontalPadding(int padding) { change(_horizontalPadding, padding, STYLES); }

protected:
    void draw() override;

private:
    void makeLabel();

    std::string _text;
    // Is null until the first draw and is replaced whenever a style changes, so no pointer to it
    // should be kept.
    Label* _label = nullptr;
    int _horizontalPadding = 5;
    bool _isRed = false, _isBold = true, _isMultiLine = false, _isLeftAligned = false, _isVerticallyCentered = false;
};

}  // namespace korvadia
