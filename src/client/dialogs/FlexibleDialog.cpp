#include "dialogs/FlexibleDialog.h"

#include <cmath>

#include "controls/Button.h"
#include "dialogs/FlexibleDialogData.h"
#include "dialogs/TitleWithOrnamentalLine.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "foundation/Underscore.h"
#include "stage/Stage.h"
#include "ui/KorvaTextFieldTextRenderer.h"
#include "ui/KorvaTheme.h"

namespace korvadia {

LayoutableDialog::LayoutableDialog() : LayoutGroup(make<AnchorLayout>()) {}

void LayoutableDialog::initialize() {
    createComponents();
    setupLayout();
    addComponents();
}

void LayoutableDialog::createComponents() {
    _dialogBackground = framedSkin("new_dialog_bg", "frame");
    _closeButton = make<Button>("headerclosebutton");
    _closeButton->on(TRIGGERED, this, &LayoutableDialog::closeTapped);
}

void LayoutableDialog::setupLayout() { _closeButton->anchor().top(scaled(-24)).right(scaled(-24)); }

void LayoutableDialog::addComponents() {
    set_background(_dialogBackground);
    addChild(_closeButton);
}

void LayoutableDialog::draw() {
    const Stage& stage = Stage::current();
    set_width(std::trunc(stage.get_stageWidth() * 0.85));
    LayoutGroup::draw();
    place(std::trunc((stage.get_stageWidth() - get_width()) / 2),
          std::trunc((stage.get_stageHeight() - get_height()) / 2));
}

void FlexibleDialog::initialize() {
    LayoutableDialog::initialize();
    if (!_dialogData) return;
    populateTexts();
    populateButtons();
}

void FlexibleDialog::createComponents() {
    LayoutableDialog::createComponents();
    _titleWithOrnamentalLine = make<TitleWithOrnamentalLine>("HEADER_TEXT");
    _descriptionTextRenderer = make<KorvaTextFieldTextRenderer>("", "ALIGN_CENTER MULTILINE");
    _buttonContainer = make<LayoutGroup>();
}

void FlexibleDialog::setupLayout() {
    LayoutableDialog::setupLayout();
    const double gap = scaled(20);
    _titleWithOrnamentalLine->anchor().top(gap).sides(gap);
    _descriptionTextRenderer->anchor().top(gap, _titleWithOrnamentalLine.get()).sides(gap);
    _buttonContainer->anchor().top(gap, _descriptionTextRenderer.get()).sides(gap).bottom(gap);
}

void FlexibleDialog::addComponents() {
    addChild(_titleWithOrnamentalLine);
    addChild(_descriptionTextRenderer);
    addChild(_buttonContainer);
    LayoutableDialog::addComponents();
}

void FlexibleDialog::populateTexts() {
    _titleWithOrnamentalLine->set_text(_dialogData->headline);
    _descriptionTextRenderer->set_text(_dialogData->copytext);
}

void FlexibleDialog::populateButtons() {
    _buttonContainer->removeChildren(true);
    if (as<FlexibleDialogData>(_dialogData))
        populateButtonsFromFlexibleDialogData();
    else
        populateButtonsFromLegacyDialogData();
}

Button* FlexibleDialog::addButton(const std::string& label, const char* styleName) {
    return _buttonContainer->add<Button>(label, styleName);
}

void FlexibleDialog::populateButtonsFromLegacyDialogData() {
    _buttonContainer->set_layout(row({.gap = double(scaled(10)), .along = Align::center, .across = Align::center}));
    const auto limit = [](Button* button) {
        button->set_minWidth(scaled(200));
        button->set_maxWidth(scaled(235));
        return button;
    };
    const auto labelled = [](const std::string& own, std::string_view usual) {
        return own.empty() ? _gettext(usual) : own;
    };
    _closeButton->set_visible(_dialogData->isCancelShown);
    if (_dialogData->isCancelShown)
        limit(addButton(labelled(_dialogData->cancelText, _id("Cancel")), "cancel-button"))
            ->on(TRIGGERED, this, &FlexibleDialog::cancel);
    if (_dialogData->isConfirmShown)
        limit(addButton(labelled(_dialogData->confirmText, _id("OK")), "button-confirm"))
            ->on(TRIGGERED, this, &FlexibleDialog::confirm);
}

void FlexibleDialog::populateButtonsFromFlexibleDialogData() {
    const auto& data = *as<FlexibleDialogData>(_dialogData);
    const double gap = scaled(10);
    _buttonContainer->set_layout(data.isButtonListVertical
                                     ? column({.gap = gap, .across = Align::center})
                                     : row({.gap = gap, .along = Align::center, .across = Align::center}));
    for (auto& choice : data.buttonList) {
        auto* const button = addButton(choice.label, choice.styleName.c_str());
        button->set_minWidth(scaled(data.isButtonListVertical ? 345 : 200));
        button->on(TRIGGERED, this, &FlexibleDialog::act);
    }
    _closeButton->set_visible(static_cast<bool>(data.closeButtonAction));
}

void FlexibleDialog::act(Ref<Counted>, Event& event) {
    const int index = _buttonContainer->childIndex(static_cast<DisplayObject*>(event.current));
    bubble(ACTION_PACK_EVENT, as<FlexibleDialogData>(_dialogData)->buttonList.at(index).action);
}

void FlexibleDialog::closeTapped() {
    if (const auto data = as<FlexibleDialogData>(_dialogData))
        bubble(ACTION_PACK_EVENT, data->closeButtonAction);
    else
        cancel();
}

void CasualWorldDialog::createComponents() {
    FlexibleDialog::createComponents();
    _additionalDescriptionTextRenderer = make<KorvaTextFieldTextRenderer>("", "ALIGN_CENTER MULTILINE");
    _additionalDescriptionTextRenderer->set_isHTML(true);
}

void CasualWorldDialog::setupLayout() {
    FlexibleDialog::setupLayout();
    const double gap = scaled(20);
    _buttonContainer->anchor().bottom(std::nullopt);
    _additionalDescriptionTextRenderer->anchor().top(gap, _buttonContainer.get()).sides(gap).bottom(gap);
}

void CasualWorldDialog::addComponents() {
    FlexibleDialog::addComponents();
    addChild(_additionalDescriptionTextRenderer);
}

void CasualWorldDialog::populateTexts() {
    FlexibleDialog::populateTexts();
    if (const auto data = as<CasualWorldDialogData>(_dialogData))
        _additionalDescriptionTextRenderer->set_text("<i>" + data->additionalDescription + "</i>");
}

}  // namespace korvadia
