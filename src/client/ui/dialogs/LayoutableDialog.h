#pragma once

#include "controls/LayoutGroup.h"
#include "messages/DialogData.h"
#include "ui/dialogs/ReturnKey.h"

namespace korvadia {

class KorvaButton;
class KorvaScrollContainer;

// The panel of every dialog, with a button to close it. It stands in the middle, as high as its content.
class LayoutableDialog : public LayoutGroup {
public:
    static constexpr EventId<> CLOSE_BUTTON_EVENT{"CloseButtonTriggered"};

    LayoutableDialog();
    ~LayoutableDialog() override;
    static bool isAnyOpen() { return _openDialogs > 0; }

    virtual void set_dialogData(Ref<DialogData> data);  // once, before it is shown
    bool isDue() const;                                 // what it asks about is still there

protected:
    // Runs the three steps. Subclasses call the base's first, and may read the data in them.
    void initialize() override;
    virtual void createComponents();
    virtual void setupLayout();
    virtual void addComponents();
    void draw() override;
    void onEnterStage() override;
    void onLeaveStage() override;

    virtual bool confirm() { return false; }  // by the return key, where there is one answer beside closing

    Ref<DialogData> _dialogData;
    // For texts and what goes with them. It scrolls where the stage has no room for all, so that title and buttons stay
    // in sight. A subclass gives it its place.
    Ref<KorvaScrollContainer> _body;
    Ref<KorvaButton> _closeButton;

private:
    void onStageResized() { invalidate(SIZE); }

    static inline int _openDialogs = 0;
    bool _hasAsker = false;
    ReturnKey _returnKey{[this] { return confirm(); }};
};

}  // namespace korvadia
