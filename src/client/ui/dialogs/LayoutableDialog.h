#pragma once

#include "controls/LayoutGroup.h"
#include "messages/DialogData.h"
#include "ui/dialogs/ReturnKey.h"

namespace korvadia {

class KorvaButton;
class KorvaScrollContainer;

// Base of all dialogs: a panel with a button to close it, in the middle of the stage and as high as its content.
class LayoutableDialog : public LayoutGroup {
public:
    static constexpr EventId<> CLOSE_BUTTON_EVENT{"CloseButtonTriggered"};

    LayoutableDialog();
    ~LayoutableDialog() override;
    static bool isAnyOpen() { return _openDialogs > 0; }

    virtual void set_dialogData(Ref<DialogData> data);  // call it once, before the dialog is shown
    bool isDue() const;                                 // the question's subject and whoever asked still exist

protected:
    // Calls the three functions below. An override calls the base's, too, and may read the data.
    void initialize() override;
    virtual void createComponents();
    virtual void setupLayout();
    virtual void addComponents();
    void draw() override;
    void onEnterStage() override;
    void onLeaveStage() override;

    // presses the main button, for the return key; false: there is none, or it is disabled
    virtual bool confirm() { return false; }

    Ref<DialogData> _dialogData;
    // For texts and what belongs to them. This part scrolls if the stage is too small, so that title and buttons stay
    // in sight. A subclass places it.
    Ref<KorvaScrollContainer> _body;
    Ref<KorvaButton> _closeButton;

private:
    void onStageResized() { invalidate(SIZE); }

    static inline int _openDialogs = 0;
    bool _hasAsker = false;
    ReturnKey _returnKey{[this] { return confirm(); }};
};

}  // namespace korvadia
