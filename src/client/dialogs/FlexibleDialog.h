#pragma once

#include "controls/LayoutGroup.h"
#include "core/Callable.h"
#include "dialogs/DialogData.h"

namespace korvadia {

class KorvaButton;
class KorvaTextFieldTextRenderer;
class TitleWithOrnamentalLine;

// The panel of every dialog, with a button to close it. It stands in the middle, as high as its content.
class LayoutableDialog : public LayoutGroup {
public:
    static constexpr EventId<> CLOSE_BUTTON_EVENT{"CloseButtonTriggered"};

    LayoutableDialog();
    virtual void set_dialogData(Ref<DialogData> data) { _dialogData = std::move(data); }  // once, before it is shown

protected:
    void initialize() override;
    void draw() override;
    virtual void createComponents();
    virtual void setupLayout();
    virtual void addComponents();

    Ref<DialogData> _dialogData;
    Ref<DisplayObject> _dialogBackground;
    Ref<KorvaButton> _closeButton;
};

// A title, a text and the buttons that its data ask for.
class FlexibleDialog : public LayoutableDialog {
public:
    static constexpr EventId<Ref<DialogData>> CONFIRM_EVENT{"dialogConfirmed"};
    static constexpr EventId<Ref<DialogData>> CANCEL_EVENT{"dialogCancelled"};
    static constexpr EventId<Callable<>> ACTION_PACK_EVENT{"actionPack"};

protected:
    void initialize() override;
    void createComponents() override;
    void setupLayout() override;
    void addComponents() override;
    virtual void populateTexts();
    void populateButtons();

    Ref<TitleWithOrnamentalLine> _titleWithOrnamentalLine;
    Ref<KorvaTextFieldTextRenderer> _descriptionTextRenderer;
    Ref<LayoutGroup> _buttonContainer;

private:
    KorvaButton* addButton(const std::string& label, double minWidth);
    void populateButtonsFromLegacyDialogData();
    void populateButtonsFromFlexibleDialogData();
};

// Says more below the buttons.
class CasualWorldDialog : public FlexibleDialog {
protected:
    void createComponents() override;
    void setupLayout() override;
    void addComponents() override;
    void populateTexts() override;

private:
    Ref<KorvaTextFieldTextRenderer> _additionalDescriptionTextRenderer;
};

}  // namespace korvadia
