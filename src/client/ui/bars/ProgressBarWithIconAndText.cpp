/*
 * Counts the icon as a part of the caption's width, so that the base class sizes and centres both
 * as one block, and then divides that block between icon and text.
 */
#include "ui/bars/ProgressBarWithIconAndText.h"

#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "ui/text/GlowTextFieldTextRenderer.h"

namespace korvadia {

void ProgressBarWithIconAndText::set_iconTextureName(const std::string& name) {
    // A name set before initialize() is only stored, and the icon is then made with it.
    if (!change(_iconTextureName, name, STYLES) || !_icon) return;
    _icon->set_textureName(name);
    _icon->readjustSize();
}

void ProgressBarWithIconAndText::initialize() {
    ProgressBarWithText::initialize();
    _icon = add<AssetLoadedImage>(_iconTextureName);
}

double ProgressBarWithIconAndText::get_captionWidth() const {
    return (_iconTextureName.empty() ? 0 : _icon->get_width()) + ProgressBarWithText::get_captionWidth();
}

void ProgressBarWithIconAndText::placeCaption() {
    ProgressBarWithText::placeCaption();
    if (_iconTextureName.empty()) return;
    // The base class has put the text where the whole block begins. In a bar of 200 with an icon
    // of 30 and a text of 70 that is 50, so the icon takes 50 and the text moves to 80.
    _icon->place(_textRenderer->get_x(), std::round((get_height() - _icon->get_height()) / 2));
    _textRenderer->set_x(_icon->get_x() + _icon->get_width());
}

}  // namespace korvadia
