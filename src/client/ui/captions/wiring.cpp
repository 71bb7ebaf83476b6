/*
 * Registers the look for ImageWithText::BLACK_CALIBRI, which gives such captions a left-aligned
 * Calibri format in the ink colour.
 */
#include "ui/captions/ImageWithText.h"

namespace korvadia {

void wireCaptions(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        theme.set<ImageWithText>(ImageWithText::BLACK_CALIBRI, [](ImageWithText& caption) {
            caption.set_textFormat(TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::INK));
        });
    });
}

}  // namespace korvadia
