#pragma once

#include "ui/Kit.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

class FrameWithButton;

// Tells that an account is going to be deleted, and offers to save it.
class AccountDeletedUi : public KorvaScrollContainer {
public:
    static constexpr EventId<> REQUEST_ACCOUNT_RESTORE{"REQUEST_ACCOUNT_RESTORE"};  // bubbles

    explicit AccountDeletedUi(const std::string& playerName);

    void showSuccessState();

private:
    Label* _heading = add<Label>("", "CALIBRI MULTILINE NO_GLOW BOLD LARGE_TEXT ALIGN_CENTER");
    Label* _description = add<Label>("", Label::INTERSTITIAL_TEXT_STYLE);
    FrameWithButton* _button;
};

}  // namespace korvadia
