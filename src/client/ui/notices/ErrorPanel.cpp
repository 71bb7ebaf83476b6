/*
 * Puts one error at a time on its layer, over a shade and behind a raised key barrier. The error
 * appears as a framed notification if the dialog pictures are known, otherwise as a plain sheet
 * that covers the stage. Closing lowers the barrier and empties the layer.
 */
#include "ui/notices/ErrorPanel.h"

#include "assets/TextureIdDictionary.h"
#include "messages/ErrorSignals.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/frames/StageShade.h"
#include "ui/notices/UIErrorNotification.h"

namespace korvadia {

void ErrorPanel::show(const AError& error) {
    // A former error goes first, so a second call replaces the panel instead of stacking another
    // shade and panel on it.
    close();
    _layer.add<StageShade>(0.3);
    _keys.raise();
    if (TextureIdDictionary::get_instance().isTextureIdKnown("new_dialog_bg"))
        showFramed(error);
    else
        showPlain(error);
}

void ErrorPanel::showFramed(const AError& error) {
    // No listener is added to the buttons here: the view reports taps through its own signal,
    // which ErrorNotificationMediator listens to.
    auto* const panel = _layer.add<UIErrorNotification>();
    panel->setContinuousText(error.copytextKey, error.isCopyTextTranslated);
    panel->setHeadlineText(error.headlineTextKey, error.isHeadlineTextTranslated);
    panel->set_buttonData(error.buttonData);
    panel->set_backgroundIconTextureName(error.imageId);
}

void ErrorPanel::showPlain(const AError& error) {
    auto* const sheet = _layer.add<LayoutGroup>(
        column({.gap = scaled(30), .padding = scaled(60), .along = Align::center, .across = Align::stretch}));
    sheet->set_background(make<Quad>(1, 1, 0xF1E3C4));
    sheet->resize(Stage::current().get_stageWidth(), Stage::current().get_stageHeight());
    sheet->add<Label>(NotificationUI::textOf(error.headlineTextKey, error.isHeadlineTextTranslated),
                      "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW BOLD HEADER_TEXT");
    sheet->add<Label>(NotificationUI::textOf(error.copytextKey, error.isCopyTextTranslated),
                      "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW");
    for (const auto& data : error.buttonData) {
        auto* const button =
            sheet->add<Button>(NotificationUI::textOf(data.labelKey, data.isTextTranslated), "label_button");
        button->set_skin(make<Quad>(1, scaled(72), 0x2F4F58));
        // The target is captured by value, since `error` is only a reference and the tap comes
        // after this method has returned.
        button->on(TRIGGERED, this, [this, target = data.target] { _respond.dispatch(target); });
    }
}

void ErrorPanel::close() {
    _keys.lower();
    _layer.removeChildren(true);
}

}  // namespace korvadia
