#include "ui/notices/ErrorPanel.h"

#include "ui/frames/StageShade.h"
#include "ui/notices/UIErrorNotification.h"

namespace korvadia {

void ErrorPanel::show(const AError& error) {
    close();
    _layer.add<StageShade>(0.3);
    auto* const panel = _layer.add<UIErrorNotification>();
    panel->setContinuousText(error.copytextKey, error.isCopyTextTranslated);
    panel->setHeadlineText(error.headlineTextKey, error.isHeadlineTextTranslated);
    panel->set_buttonData(error.buttonData);
    panel->set_backgroundIconTextureName(error.imageId);
}

void ErrorPanel::close() { _layer.removeChildren(true); }

}  // namespace korvadia
