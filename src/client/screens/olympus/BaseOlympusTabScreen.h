#pragma once

#include "ui/Kit.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

class DaysLeftBox;
class KorvaScrollContainer;
class TitleWithOrnamentalLine;

// Scales an illustration to the width of its room, up to 486 design pixels.
void fitPicture(AssetLoadedImage& picture, double room);

// Base of the tabs of the Olympus window. Its head tells the stage of the contest.
class BaseOlympusTabScreen : public BaseOverlayFrameScreen {
public:
    BaseOlympusTabScreen();

    // An empty text takes no room.
    void setHeadline(const std::string& text);
    void setTopDescription(const std::string& text);
    void showDaysLeftBox(bool isShown);
    DaysLeftBox& get_daysLeftBox() const { return *_daysLeftBox; }

    std::string getTitleBarTextureName() const override { return "overlay_title_bar_purple"; }

protected:
    static Ref<LinearLayout> tabColumn();
    KorvaScrollContainer* addScroller();  // adds a container that scrolls the whole page, with the head on top

    const Ref<LayoutGroup> _head = make<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));

private:
    TitleWithOrnamentalLine* _headline;
    DaysLeftBox* _daysLeftBox;
    Label* _topDescription;
};

}  // namespace korvadia
