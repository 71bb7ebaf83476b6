#include "ui/dialogs/FlexibleDialog.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/dialogs/FlexibleDialogData.h"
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
    LayoutableDialog::createComponents();
    _titleWithOrnamentalLine = make<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    _descriptionTextRenderer = make<Label>("", "ALIGN_CENTER MULTILINE");
    _buttonContainer = make<LayoutGroup>();
}

void FlexibleDialog::setupLayout() {
    LayoutableDialog::setupLayout();
    const double gap = scaled(20);
    _titleWithOrnamentalLine->anchor().top(gap).sides(gap);
    _buttonContainer->anchor().sides(gap).bottom(gap);
}

void FlexibleDialog::addComponents() {
    addChild(_titleWithOrnamentalLine);
    addChild(_buttonContainer);
    _lastAboveButtons = _titleWithOrnamentalLine;
    placeAboveButtons(_descriptionTextRenderer);
    LayoutableDialog::addComponents();
}

void FlexibleDialog::placeAboveButtons(Ref<DisplayObject> view) {
    const double gap = scaled(20);
    view->anchor().top(gap, _lastAboveButtons.get()).sides(gap);
    _buttonContainer->anchor().top(gap, view.get());
    addChild(view);
    _lastAboveButtons = std::move(view);
}

void FlexibleDialog::populateTexts() {
    _titleWithOrnamentalLine->set_text(_dialogData->headline);
    _descriptionTextRenderer->set_text(_dialogData->copytext);
}

void FlexibleDialog::populateButtons() {
    if (as<FlexibleDialogData>(_dialogData))
        populateButtonsFromFlexibleDialogData();
    else
        populateButtonsFromLegacyDialogData();
}

KorvaButton* FlexibleDialog::addButton(const std::string& label, double minWidth, const char* style) {
    auto* const button = _buttonContainer->add<KorvaButton>(label, style);
    button->set_minWidth(scaled(minWidth));
    return button;
}

void FlexibleDialog::populateButtonsFromLegacyDialogData() {
    _buttonContainer->set_layout(row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
    bool isCut = false;
    const auto add = [&](const std::string& own, std::string_view usual, auto event, const char* style) {
        const std::string label = own.empty() ? _gettext(usual) : own;
        auto* const button = addButton(label, KorvaButton::MEDIUM_WIDTH, style);
        button->set_maxWidth(scaled(KorvaButton::FIT_DIALOG_WIDTH));
        button->set_customTriggered(event, _dialogData);
        button->validate();
        isCut |= button->get_label() != label;
    };
    _closeButton->set_visible(_dialogData->isCancelShown);
    if (_dialogData->isCancelShown) {
        add(_dialogData->cancelText, _id("Cancel"), CANCEL_EVENT, KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
        _closeButton->set_customTriggered(CANCEL_EVENT, _dialogData);
    }
    if (_dialogData->isConfirmShown)
        add(_dialogData->confirmText, _id("OK"), CONFIRM_EVENT, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    if (isCut) _buttonContainer->set_layout(column({.gap = scaled(10), .across = Align::stretch}));
}

void FlexibleDialog::populateButtonsFromFlexibleDialogData() {
    const auto& choices = data<FlexibleDialogData>();
    const bool isVertical = choices.isButtonListVertical;
    _buttonContainer->set_layout(isVertical ? column({.gap = scaled(10), .across = Align::stretch})
                                            : row({.gap = scaled(10), .along = Align::center}));
    for (auto& choice : choices.buttonList)
        addButton(choice.label, isVertical ? KorvaButton::BIG_WIDTH : KorvaButton::MEDIUM_WIDTH,
                  KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
            ->set_customTriggered(ACTION_PACK_EVENT, choice.action);
    _closeButton->set_visible(static_cast<bool>(choices.closeButtonAction));
    _closeButton->set_customTriggered(ACTION_PACK_EVENT, choices.closeButtonAction);
}

}  // namespace korvadia
