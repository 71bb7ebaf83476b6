/*
 * Builds dialogs in fixed steps: LayoutableDialog::initialize creates the parts, anchors them and
 * adds them, and the subclasses extend these steps by calling their base. FlexibleDialog then
 * fills in texts and buttons from _dialogData, so the data must be there before initialize runs;
 * nothing here fills them in later. The buttons send confirm or cancel with the data or, for
 * FlexibleDialogData, an action of their own. Drawing sets the width from the stage, lets the
 * layout find the height, and only then centres the panel.
 */
#include "dialogs/FlexibleDialog.h"

#include <cmath>

#include "dialogs/FlexibleDialogData.h"
#include "dialogs/TitleWithOrnamentalLine.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "foundation/Underscore.h"
#include "stage/Stage.h"
#include "ui/KorvaButton.h"
#include "ui/KorvaTextFieldTextRenderer.h"
#include "ui/Scale9ImageWithFrame.h"

namespace korvadia {

LayoutableDialog::LayoutableDialog() : LayoutGroup(make<AnchorLayout>()) {}

void LayoutableDialog::initialize() {
    // This order is needed because setupLayout anchors the parts that createComponents makes.
    createComponents();
    setupLayout();
    addComponents();
}

void LayoutableDialog::createComponents() {
    _dialogBackground = ground("new_dialog_bg", "frame");
    _closeButton = make<KorvaButton>("BUTTON_CLOSE");
    _closeButton->set_customTriggered(CLOSE_BUTTON_EVENT);
}

// The negative offsets push the button out past the top right corner.
void LayoutableDialog::setupLayout() { _closeButton->anchor().top(scaled(-24)).right(scaled(-24)); }

void LayoutableDialog::addComponents() {
    set_background(_dialogBackground);
    addChild(_closeButton);
}

void LayoutableDialog::draw() {
    const Stage& stage = Stage::current();
    // On a stage 1000 wide the dialog is 850 wide and stands at x = 75; truncation keeps both
    // numbers whole.
    set_width(std::trunc(stage.get_stageWidth() * 0.85));
    LayoutGroup::draw();
    place(std::trunc((stage.get_stageWidth() - get_width()) / 2),
          std::trunc((stage.get_stageHeight() - get_height()) / 2));
}

void FlexibleDialog::initialize() {
    LayoutableDialog::initialize();
    // Without data the dialog stays an empty panel whose close button still sends
    // CLOSE_BUTTON_EVENT.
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
    // The only one of the three tied to the bottom, which closes the chain, so title, text and
    // buttons together decide the height of the panel.
    _buttonContainer->anchor().top(gap, _descriptionTextRenderer.get()).sides(gap).bottom(gap);
}

void FlexibleDialog::addComponents() {
    addChild(_titleWithOrnamentalLine);
    addChild(_descriptionTextRenderer);
    addChild(_buttonContainer);
    // The base comes last here, so that the close button lies above the content.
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

KorvaButton* FlexibleDialog::addButton(const std::string& label, double minWidth) {
    auto* const button = _buttonContainer->add<KorvaButton>(label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    // minWidth comes in unscaled; a caller that scaled it first would scale it twice.
    button->set_minWidth(scaled(minWidth));
    return button;
}

void FlexibleDialog::populateButtonsFromLegacyDialogData() {
    _buttonContainer->set_layout(row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
    const auto add = [&](const std::string& own, std::string_view usual, auto event) {
        // A label from the data wins; an empty one falls back to the usual word, so an empty
        // cancelText gives the translation of "Cancel".
        auto* const button = addButton(own.empty() ? _gettext(usual) : own, KorvaButton::MEDIUM_WIDTH);
        button->set_maxWidth(scaled(KorvaButton::FIT_DIALOG_WIDTH));
        button->set_customTriggered(event, _dialogData);
    };
    _closeButton->set_visible(_dialogData->isCancelShown);
    if (_dialogData->isCancelShown) {
        add(_dialogData->cancelText, _id("Cancel"), CANCEL_EVENT);
        // Closing counts as cancelling, so the same answer goes out as from the cancel button.
        // Where cancel is not offered, the close button is hidden as well.
        _closeButton->set_customTriggered(CANCEL_EVENT, _dialogData);
    }
    if (_dialogData->isConfirmShown) add(_dialogData->confirmText, _id("OK"), CONFIRM_EVENT);
}

void FlexibleDialog::populateButtonsFromFlexibleDialogData() {
    const auto& data = *as<FlexibleDialogData>(_dialogData);
    const LinearLayout::Style style{.gap = scaled(10), .along = Align::center, .across = Align::center};
    _buttonContainer->set_layout(data.isButtonListVertical ? column(style) : row(style));
    const double minWidth = data.isButtonListVertical ? KorvaButton::BIG_WIDTH : KorvaButton::MEDIUM_WIDTH;
    for (auto& choice : data.buttonList)
        addButton(choice.label, minWidth)->set_customTriggered(ACTION_PACK_EVENT, choice.action);
    // Without a close action the button is hidden, which also keeps the empty action from being
    // sent.
    _closeButton->set_visible(static_cast<bool>(data.closeButtonAction));
    _closeButton->set_customTriggered(ACTION_PACK_EVENT, data.closeButtonAction);
}

void CasualWorldDialog::createComponents() {
    FlexibleDialog::createComponents();
    _additionalDescriptionTextRenderer = make<KorvaTextFieldTextRenderer>("", "ALIGN_CENTER MULTILINE");
    // populateTexts wraps this text in an italic tag, which needs HTML to be read as one.
    _additionalDescriptionTextRenderer->set_isHTML(true);
}

void CasualWorldDialog::setupLayout() {
    FlexibleDialog::setupLayout();
    const double gap = scaled(20);
    // Frees the buttons from the bottom edge, which the extra text below them takes over.
    _buttonContainer->anchor().bottom(std::nullopt);
    _additionalDescriptionTextRenderer->anchor().top(gap, _buttonContainer.get()).sides(gap).bottom(gap);
}

void CasualWorldDialog::addComponents() {
    FlexibleDialog::addComponents();
    addChild(_additionalDescriptionTextRenderer);
}

void CasualWorldDialog::populateTexts() {
    FlexibleDialog::populateTexts();
    // With data of another type the extra text simply stays empty.
    if (const auto data = as<CasualWorldDialogData>(_dialogData))
        _additionalDescriptionTextRenderer->set_text("<i>" + data->additionalDescription + "</i>");
}

}  // namespace korvadia
