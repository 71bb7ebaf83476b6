#pragma once

#include "ui/Kit.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

class DaysLeftBox;
class KorvaScrollContainer;
class TitleWithOrnamentalLine;

// An illustration as wide as its room allows.
void fitPicture(AssetLoadedImage& picture, double room);

// A tab of the Olympus window. Its head says how far the contest has come.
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
    KorvaScrollContainer* addScroller();  // with the head, for a page that scrolls as a whole

    const Ref<LayoutGroup> _head = make<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));

private:
    TitleWithOrnamentalLine* _headline;
    DaysLeftBox* _daysLeftBox;
    Label* _topDescription;
};

}  // namespace korvadia
