#pragma once

#include "controls/Control.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

class TextRenderer;

// Paragraphs and items with a bullet, in markup, one below the other. Its owner gives it a width.
class ListTextfield : public Control {
public:
    void reset();
    // Paddings are design sizes.
    void addTextBlock(std::string text, int paddingBottom = 0) { addItem(std::move(text), paddingBottom, false); }
    void addListItem(std::string text, int paddingBottom = 2) { addItem(std::move(text), paddingBottom, true); }

    void set_textFormat(PooledTextFormat format) { change(_textFormat, std::move(format), STYLES); }
    void set_textFormatBulletPoints(PooledTextFormat format) { change(_bulletFormat, std::move(format), STYLES); }

protected:
    void draw() override;

private:
    struct TextItemVO {
        TextRenderer *textField, *bullet;
        int paddingBottom;
    };
    void addItem(std::string text, int paddingBottom, bool hasBullet);

    std::vector<TextItemVO> _textItems;
    PooledTextFormat _textFormat = TextFormatPool::getCalibriDefaultText();
    PooledTextFormat _bulletFormat = TextFormatPool::getArialTextformat();
};

}  // namespace korvadia
