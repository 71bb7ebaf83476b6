/*
 * Declares page dots whose separators come from a factory and whose two end lines are handed over
 * ready made.
 */
#pragma once

#include "controls/PageDots.h"

namespace korvadia {

// Page dots with a separator between two dots, and a line at both ends.
class KorvaPageIndicator : public PageDots {
public:
    static constexpr const char* CLASSIC_STYLE = "KorvaPageIndicator.Classic";
    static constexpr const char* OVERLAY_STYLE = "KorvaPageIndicator.Overlay";

    using PageDots::PageDots;

    // Invalidates STYLES, which makes refreshSymbols() rebuild every separator.
    void set_separatorFactory(Factory<DisplayObject> factory) { change(_separatorFactory, std::move(factory), STYLES); }
    void set_leftLine(Ref<DisplayObject> line) { setLine(_leftLine, std::move(line), &Insets::left); }
    void set_rightLine(Ref<DisplayObject> line) { setLine(_rightLine, std::move(line), &Insets::right); }

protected:
    void refreshSymbols() override;
    void layoutSymbols() override;

private:
    // Replaces the line held in end; side names the padding that has to make room for it.
    void setLine(Ref<DisplayObject>& end, Ref<DisplayObject> line, double Insets::* side);

    Factory<DisplayObject> _separatorFactory;
    // A container of their own lets the separators be counted and indexed apart from the dots.
    Container* _separators = add<Container>();
    Ref<DisplayObject> _leftLine, _rightLine;
};

}  // namespace korvadia
