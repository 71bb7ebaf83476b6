/*
 * Builds a dialog whose title, text and buttons come from its data. The base's initialize()
 * creates, lays out and adds the parts through the functions overridden here; only then are the
 * texts and buttons filled in. A FlexibleDialogData brings its own list of actions, while other
 * data get the usual cancel and confirm buttons. The return key arrives through confirm(), which
 * runs _confirm if one of the two populate functions has set it.
 */
#include "ui/dialogs/FlexibleDialog.h"

#include <cmath>

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/dialogs/FlexibleDialogData.h"
#include "ui/layouts/LayoutWithFallback.h"
#include "ui/text/Label.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

Ref<LayoutableDialog> DialogData::createDialog() const { return make<FlexibleDialog>(); }

FlexibleDialog::FlexibleDialog() = default;
FlexibleDialog::~FlexibleDialog() = default;

void FlexibleDialog::initialize() {
    LayoutableDialog::initialize();
    populateTexts();
    populateButtons();
}

void FlexibleDialog::createComponents() {
    // Has to run first: the base creates _body, to which the description is added below.
    LayoutableDialog::createComponents();
    _titleWithOrnamentalLine = make<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    _descriptionTextRenderer = _body->add<Label>("", "ALIGN_CENTER MULTILINE");
    _buttonContainer = make<LayoutGroup>(buttonRow(scaled(10)));
}

void FlexibleDialog::setupLayout() {
    LayoutableDialog::setupLayout();
    const double gap = scaled(20);
    _titleWithOrnamentalLine->anchor().top(gap).sides(gap);
    _body->anchor().top(gap, _titleWithOrnamentalLine.get()).sides(gap);
    _buttonContainer->anchor().top(gap, _body.get()).sides(gap).bottom(gap);
}

void FlexibleDialog::addComponents() {
    addChild(_titleWithOrnamentalLine);
    addChild(_body);
    addChild(_buttonContainer);
    LayoutableDialog::addComponents();
}

void FlexibleDialog::draw() {
    // Set before the base draws, because the base measures the panel to fit it on the stage. A
    // stage 1010 high leaves the title at most 272.
    _titleWithOrnamentalLine->set_maxHeight(std::trunc(Stage::current().get_stageHeight() * 0.27));
    LayoutableDialog::draw();
}

bool FlexibleDialog::confirm() {
    // A null _confirmButton does not block the key: a dialog with a single action sets _confirm
    // but no _confirmButton.
    if (!_confirm || (_confirmButton && !_confirmButton->get_isEnabled())) return false;
    _confirm();
    return true;
}

void FlexibleDialog::populateTexts() {
    _titleWithOrnamentalLine->set_text(_dialogData->headline);
    _descriptionTextRenderer->set_text(_dialogData->copytext);
    setShown(*_descriptionTextRenderer, !_dialogData->copytext.empty());
}

void FlexibleDialog::populateButtons() {
    if (as<FlexibleDialogData>(_dialogData))
        populateButtonsFromFlexibleDialogData();
    else
        populateButtonsFromLegacyDialogData();
}

KorvaButton* FlexibleDialog::addButton(const std::string& label, const char* style) {
    auto* const button = _buttonContainer->add<KorvaButton>(label, style);
    button->set_minWidth(scaled(KorvaButton::MEDIUM_WIDTH));
    return button;
}

void FlexibleDialog::populateButtonsFromLegacyDialogData() {
    const auto add = [&](const std::string& own, std::string_view usual, auto event, const char* style) {
        auto* const button = addButton(own.empty() ? _gettext(usual) : own, style);
        button->set_customTriggered(event, _dialogData);
        return button;
    };
    _closeButton->set_visible(_dialogData->isCancelShown);
    if (_dialogData->isCancelShown) {
        add(_dialogData->cancelText, _id("Cancel"), CANCEL_EVENT, KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
        // Replaces the plain close event of the base, so that leaving by the corner counts as the
        // answer "cancel".
        _closeButton->set_customTriggered(CANCEL_EVENT, _dialogData);
    }
    // Without a confirm button _confirm stays empty, and the return key does nothing.
    if (!_dialogData->isConfirmShown) return;
    _confirmButton =
        add(_dialogData->confirmText, _id("OK"), CONFIRM_EVENT, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _confirm = [this] { bubble(CONFIRM_EVENT, _dialogData); };
}

void FlexibleDialog::populateButtonsFromFlexibleDialogData() {
    // The cast inside data() is unchecked; populateButtons() has tested the type before.
    const auto& choices = data<FlexibleDialogData>();
    if (choices.isButtonListVertical)
        _buttonContainer->set_layout(column({.gap = scaled(10), .across = Align::stretch}));
    for (auto& choice : choices.buttonList)
        addButton(choice.label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
            ->set_customTriggered(ACTION_PACK_EVENT, choice.action);
    // With two or more buttons none is the main one, so the return key stays without effect. The
    // lambda keeps its own copy of the action and does not depend on buttonList, which dispose()
    // clears.
    if (choices.buttonList.size() == 1)
        _confirm = [this, action = choices.buttonList.front().action] { bubble(ACTION_PACK_EVENT, action); };
    // Without an action for it the close button is hidden, and the player has to pick one of the
    // listed choices.
    _closeButton->set_visible(static_cast<bool>(choices.closeButtonAction));
    _closeButton->set_customTriggered(ACTION_PACK_EVENT, choices.closeButtonAction);
}

}  // namespace korvadia
