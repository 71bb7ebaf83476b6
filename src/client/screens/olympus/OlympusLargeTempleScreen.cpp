/*
 * Shows the large temples on a tab of their own, or a teaser in their place while there are none.
 * The base screen brings the ground, the box and the list; this code adds the teaser. When setData
 * runs, the mediator asks for the large temples and lets the answer decide which of the two is
 * visible. The page table supplies the texts and the kind of box for the stages.
 */
#include "messages/ViewStates.h"
#include "screens/olympus/OlympusTempleListMediator.h"
#include "ui/WidgetTools.h"
#include "ui/lists/PagedList.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/boxes/BannerBox.h"

namespace korvadia {

// The list of the large temples. Until they appear, a box explains them.
class OlympusLargeTempleScreen : public BaseOlympusTempleListScreen {
public:
    OlympusLargeTempleScreen() {
        _teaser = _ground->add<KorvaScrollContainer>(column({.across = Align::stretch}));
        // The teaser claims the full height of the ground, which works because the box and the
        // list are hidden while it is shown.
        _teaser->anchor().percentHeight(100);
        auto* const box = _teaser->add<BannerBox>("units_banner_purple");
        box->add<Label>(_gettext("All Large Temples need to be captured before Olympus reveals itself."),
                        Label::MULTILINE_CENTERED_STYLE)
            ->anchor()
            .percentWidth(100);
        box->add<AssetLoadedImage>("large_temple_silhouette_dark");
    }

    // The teaser is the opposite of the box and the list. Switch the three together, or they will
    // compete for the same space.
    void showBoxTeaser(bool isShown) {
        setShown(*_teaser, isShown);
        setShown(*_ground->box, !isShown);
        setShown(*_baseList, !isShown);
    }

private:
    KorvaScrollContainer* _teaser;
};

constexpr std::string_view LARGE_TEMPLES = _id("Large Temples");
// The countdown belongs to the stage before the large temples spawn, and the count of captures to
// the stage in which they have to be taken. The last row has a title but no description.
constexpr OlympusStagePage LARGE_PAGES[]{
    {OlympusStatusModel::PRE_TEMPLE_STAGE, OlympusStagePage::NO_BOX, LARGE_TEMPLES,
     _id("Prepare your alliance and prove your worth when small temples are open.")},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE, OlympusStagePage::COUNTDOWN, LARGE_TEMPLES,
     _id("Large Temples will spawn when you've proven worthy! Be warned these temples are more challenging and provide "
         "more powers!")},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE, OlympusStagePage::CAPTURES, LARGE_TEMPLES,
     _id("Large temples have spawned, choose wisely and conquer them to prepare for Olympus.")},
    {OlympusStatusModel::OLYMPUS_STAGE, OlympusStagePage::NO_BOX, LARGE_TEMPLES,
     _id("Holding large temples has a great impact when trying to conquer Olympus. Do not underestimate the powers "
         "provided by these temples.")},
    {OlympusStatusModel::POST_TEMPLE_STAGE, OlympusStagePage::NO_BOX, LARGE_TEMPLES},
};

class OlympusLargeTempleScreenMediator : public OlympusTempleListMediator<OlympusLargeTempleScreen> {
public:
    OlympusLargeTempleScreenMediator() : OlympusTempleListMediator(LARGE_PAGES, TempleVO::LARGE) {}

private:
    void setData() override {
        OlympusTempleListMediator::setData();
        // The temples decide here, not the stage. With no large temple known, empty() is true and
        // the teaser shows; a single one is enough to bring back the list.
        _view->showBoxTeaser(_temples->getTemplesOfSize(TempleVO::LARGE).empty());
    }
};

void wireOlympusLargeTempleScreen(Wiring& wiring) {
    wiring.screen<OlympusLargeTempleScreen, OlympusLargeTempleScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN /
                                                                              "OlympusLargeTempleScreen");
}

}  // namespace korvadia
