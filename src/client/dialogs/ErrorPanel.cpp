/*
 * Shows an error as a UIErrorNotification over a shade that covers the stage, one at a time, since
 * show empties the layer first.
 */
#include "dialogs/ErrorPanel.h"

#include "dialogs/UIErrorNotification.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace korvadia {

void ErrorPanel::show(const AError& error) {
    close();
    const Stage& stage = Stage::current();
    // Added before the panel, so the shade lies beneath it.
    _layer.add<Quad>(stage.get_stageWidth(), stage.get_stageHeight(), 0x000000)->set_alpha(0.3);
    auto* const panel = _layer.add<UIErrorNotification>();
    panel->setContinuousText(error.copytextKey, error.isCopyTextTranslated);
    panel->setHeadlineText(error.headlineTextKey, error.isHeadlineTextTranslated);
    panel->set_buttonData(error.buttonData);
    panel->set_backgroundIconTextureName(error.imageId);
}

void ErrorPanel::close() { _layer.removeChildren(true); }

}  // namespace korvadia
