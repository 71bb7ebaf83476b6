/*
 * Keeps the values of a level display together with the label and the marker container that draw
 * arranges from them. The glow alone goes straight to the label.
 */
#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// "Level: 4", and a marker for each level. The markers of reached levels are filled.
class LevelBar : public Control {
public:
    void set_text(std::string text) { change(_text, std::move(text)); }
    void set_textFormat(PooledTextFormat format) { change(_format, std::move(format), STYLES); }
    void set_textGlowAmount(int pixels) { _label->set_glowAmount(pixels); }
    void set_gap(int gap) { change(_gap, gap, STYLES); }
    int get_levels() const { return _levels; }
    void set_levels(int levels) { change(_levels, levels); }
    int get_level() const { return _level; }
    void set_level(int level) { change(_level, level); }
    // Adding in double keeps the largest int from overflowing before boundedInt makes an int of
    // the sum. The number of levels is no limit: level 5 of 5 gives 6.
    int get_nextLevel() const { return boundedInt(_level + 1.0); }

protected:
    void draw() override;

private:
    void updateLevelBarItems();

    PooledTextFormat _format = TextFormatPool::getDefaultText();
    // Has to be declared after _format, which its initializer reads.
    GlowTextFieldTextRenderer* _label = add(glowText(_format));
    Container* _markers = add<Container>();
    std::string _text;
    int _levels = 0, _level = 0, _gap = 0;
};

}  // namespace korvadia
