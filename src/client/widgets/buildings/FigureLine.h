/*
 * Puts a caption and an integer in one row, where the caption wraps within the width it is given.
 */
#pragma once

#include "ui/Kit.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// A caption at the left and its number at the right.
class FigureLine : public LayoutGroup {
public:
    explicit FigureLine(std::string title = {}) : LayoutGroup(row({.gap = scaled(16), .across = Align::end})) {
        set_title(std::move(title));
        _title->set_wordWrap(true);
        _title->anchor().percentWidth(100);
    }
    void set_title(std::string title) { _title->set_text(std::move(title)); }
    void set_amount(int amount) { _amount->set_text(std::to_string(amount)); }

private:
    // Both texts are added by these initializers, which run after the base is built and in this
    // order, so the caption is the first child and exists before the constructor's body uses it.
    TextRenderer* _title = add(glowText(TextFormatPool::getCalibriDefaultText()));
    TextRenderer* _amount = add(glowText(TextFormatPool::getCalibriBoldText(TextAlign::right, TextFormatPool::WHITE)));
};

}  // namespace korvadia
