/*
 * Lays out a bubble around a text of varying length, with an optional picture at its left.
 * `set_properties` fills the parts and invalidates; `draw` measures the text and sizes background,
 * border and control from it.
 */
#include "screens/quests/TutorialHintUi.h"

#include "stage/Stage.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

TutorialHintUi::TutorialHintUi()
    : _bg(add<AssetLoadedScale9Image>("hint_bg")),
      _border(add<AssetLoadedScale9Image>("frame")),
      _npc(add<AssetLoadedImage>("")),
      _hintTextRenderer(add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::center, TextFormatPool::INK)))) {
    _hintTextRenderer->set_glowAmount(0);
    _hintTextRenderer->set_wordWrap(true);
}

void TutorialHintUi::set_properties(const GuideProperties& properties) {
    _hintTextRenderer->set_text(properties.hintLabel.value_or(""));
    _npc->set_visible(!properties.npcTextureName.empty());
    if (_npc->get_visible()) showPicture(*_npc, properties.npcTextureName);
    invalidate();
}

void TutorialHintUi::draw() {
    const Point figure = _npc->get_visible() ? Point(_npc->get_width(), _npc->get_height()) : Point();
    const double textX = figure.x + scaled(10), margin = scaled(15);
    _hintTextRenderer->set_maxWidth(Stage::current().get_stageWidth() - textX - scaled(180));
    _hintTextRenderer->validate();
    const double width = textX + _hintTextRenderer->get_width() + 2 * margin;
    const double height = _hintTextRenderer->get_height() + 2 * margin;
    // A picture higher than the bubble pushes it down, so that the picture ends 1 above the
    // bubble's lower edge: 200 and 120 give a top of 81, and the picture starts at 0.
    const double top = std::max(0.0, figure.y + 1 - height);

    _npc->place(0, top + height - figure.y - 1);
    _hintTextRenderer->place(textX, top + margin);
    _bg->place(0, top);
    _bg->resize(width, height);
    _border->place(-2, top - 2);
    _border->resize(width + 4, height + 4);
    takeSize(width, top + height);
}

}  // namespace korvadia
