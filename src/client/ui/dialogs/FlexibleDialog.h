#pragma once

#include "ui/dialogs/LayoutableDialog.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

class Label;
class TitleWithOrnamentalLine;

// A dialog with a title, a text and the buttons that its data name.
class FlexibleDialog : public LayoutableDialog {
public:
    static constexpr EventId<Ref<DialogData>> CONFIRM_EVENT{"dialogConfirmed"};
    static constexpr EventId<Ref<DialogData>> CANCEL_EVENT{"dialogCancelled"};
    static constexpr EventId<Callable<>> ACTION_PACK_EVENT{"actionPack"};

    FlexibleDialog();
    ~FlexibleDialog() override;

protected:
    void initialize() override;
    void createComponents() override;
    void setupLayout() override;
    void addComponents() override;
    void draw() override;
    bool confirm() override;
    virtual void populateTexts();

    // Adds a part of the subclass below the others. It scrolls with the text.
    template <class T>
    T* addAboveButtons(Ref<T> view) {
        return _body->add(std::move(view));
    }
    template <class Data>
    Data& data() const {
        return static_cast<Data&>(*_dialogData);
    }

    Ref<LayoutGroup> _buttonContainer;
    KorvaButton* _confirmButton = nullptr;  // "OK", once the dialog is ready; while it is disabled, no key confirms

private:
    void populateButtons();
    void populateButtonsFromLegacyDialogData();
    void populateButtonsFromFlexibleDialogData();
    KorvaButton* addButton(const std::string& label, const char* style);

    Ref<TitleWithOrnamentalLine> _titleWithOrnamentalLine;
    Label* _descriptionTextRenderer = nullptr;
    std::function<void()> _confirm;  // presses the main button, for the return key; empty: there is none
};

}  // namespace korvadia
