/*
 * Gives dialogs their frame, close button and scrolling body, and keeps them centred on the stage.
 * set_dialogData() has to come before initialize(), whose steps may read the data. While on stage,
 * a dialog is counted as open and listens for the return key.
 */
#include "ui/dialogs/LayoutableDialog.h"

#include <algorithm>
#include <cmath>

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

LayoutableDialog::LayoutableDialog() : LayoutGroup(make<AnchorLayout>()) {}

LayoutableDialog::~LayoutableDialog() = default;

void LayoutableDialog::set_dialogData(Ref<DialogData> data) {
    _dialogData = std::move(data);
    // Remembered now, because an empty callback later means two things: there never was one, or
    // whoever asked is gone. isDue() is false only in the second case. The data must not be null.
    _hasAsker = bool(_dialogData->callback);
}

bool LayoutableDialog::isDue() const {
    if (_hasAsker && !_dialogData->callback) return false;
    return !_dialogData->isDue || _dialogData->isDue();
}

void LayoutableDialog::initialize() {
    createComponents();
    setupLayout();
    addComponents();
    Stage::current().resized.add(this, &LayoutableDialog::onStageResized);
}

void LayoutableDialog::createComponents() {
    set_background(make<Scale9ImageWithFrame>());
    _body = make<KorvaScrollContainer>(column({.gap = scaled(20), .across = Align::stretch}));
    _body->set_gradients(make<SimpleScrollerGradients>());
    _closeButton = make<KorvaButton>("BUTTON_CLOSE");
    _closeButton->set_customTriggered(CLOSE_BUTTON_EVENT);
}

void LayoutableDialog::setupLayout() { _closeButton->anchor().top(scaled(-35)).right(scaled(-35)); }

void LayoutableDialog::addComponents() { addChild(_closeButton); }

void LayoutableDialog::onEnterStage() {
    ++_openDialogs;
    LayoutGroup::onEnterStage();
    _returnKey.listen();
}

void LayoutableDialog::onLeaveStage() {
    --_openDialogs;
    _returnKey.ignore();
    LayoutGroup::onLeaveStage();
}

void LayoutableDialog::draw() {
    const Stage& stage = Stage::current();
    set_width(std::trunc(stage.get_stageWidth() * 0.85));
    LayoutGroup::draw();
    const double free = stage.get_stageHeight() - 2 * scaled(45) - get_height();
    // Whatever the panel is too high by is taken from the body. On a stage 600 high with margins
    // of 45, a panel of 700 with a body of 400 has free = -190, so the body may be 210 high and
    // the panel shrinks to 510. With room to spare the limit exceeds the body's height and changes
    // nothing.
    const double mostOfBody = std::max(0.0, _body->get_height() + free);
    if (_body->get_maxHeight() != mostOfBody) {
        _body->set_maxHeight(mostOfBody);
        // Lays out again with the new limit, so that the centring below uses the final height.
        LayoutGroup::draw();
    }
    place(std::trunc((stage.get_stageWidth() - get_width()) / 2),
          std::trunc((stage.get_stageHeight() - get_height()) / 2));
}

}  // namespace korvadia
