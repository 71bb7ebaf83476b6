/*
 * Keeps a column of wrapped texts together with the two formats that draw() applies to them. The
 * formats can be set before or after the texts, since they reach them only in draw().
 */
#pragma once

#include "controls/Control.h"
#include "stage/Markup.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

class TextRenderer;

// Paragraphs and items with a bullet, one below the other. The owner sets the width.
class ListTextfield : public Control {
public:
    void reset();
    // Paddings are design sizes.
    void addTextBlock(const Markup& text, int paddingBottom = 0) { addItem(text, paddingBottom, false); }
    void addListItem(const Markup& text, int paddingBottom = 2) { addItem(text, paddingBottom, true); }

    void set_textFormat(PooledTextFormat format) { change(_textFormat, std::move(format), STYLES); }
    void set_textFormatBulletPoints(PooledTextFormat format) { change(_bulletFormat, std::move(format), STYLES); }

protected:
    void draw() override;

private:
    struct TextItemVO {
        // `bullet` is null for a plain paragraph, which then starts at x = 0.
        TextRenderer *textField, *bullet;
        // Already scaled and cut to whole pixels: at a scale of 1.5 the default of 2 becomes 3.
        int paddingBottom;
    };
    void addItem(const Markup& text, int paddingBottom, bool hasBullet);

    std::vector<TextItemVO> _textItems;
    PooledTextFormat _textFormat = TextFormatPool::getCalibriDefaultText();
    PooledTextFormat _bulletFormat = TextFormatPool::getArialTextformat();
};

}  // namespace korvadia
