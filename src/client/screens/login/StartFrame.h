/*
 * Declares the start page, whose flags choose between playing as a new guest and as the stored
 * one. Its setters and a change of language merely invalidate; the texts are written at the next
 * draw.
 */
#pragma once

#include "ui/Kit.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class FrameWithButton;

// The first choice: to play at once, to log in or to register.
class StartFrame : public LayoutGroup, public ILocalizable {
public:
    // These events bubble.
    static constexpr EventId<> NEW_DIRECT_PLAY{"NEW_DIRECT_PLAY"};
    static constexpr EventId<> LOGIN_DIRECT_PLAY{"LOGIN_DIRECT_PLAY"};
    static constexpr EventId<> SHOW_LOGIN{"SHOW_LOGIN"};
    static constexpr EventId<> SHOW_REGISTER{"SHOW_REGISTER"};

    StartFrame();

    // LAYOUT is needed as well, because the entry button can appear or vanish and move the others.
    void set_isSupposedToShowNewPlayerButton(bool isShown) { change(_offersNewPlayer, isShown, DATA | LAYOUT); }
    void set_isSupposedToShowDirectPlayButton(bool isShown) { change(_offersDirectPlay, isShown, DATA | LAYOUT); }
    // Which buttons are shown doesn't depend on the language.
    void onChangeLanguage() override { invalidate(DATA); }

protected:
    void draw() override;

private:
    void refreshData();

    bool _offersNewPlayer = false, _offersDirectPlay = false;
    FrameWithButton* _entry;
    KorvaButton *_login, *_register;
};

}  // namespace korvadia
