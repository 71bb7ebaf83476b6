/*
 * Fills the help of the contest with seven pages, each a text and a picture from the current skin.
 * The mediator builds all pages in one go, and only once the athlete's discipline duration is
 * known, because durations are written into the texts as they are added. Page numbers tie things
 * together: the index of a text selects the skin's picture and also the labels that createImage
 * lays over it. Whoever moves a text has to move those with it.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/account/MarketModel.h"
#include "models/contest/KorvathlonAthleteModel.h"
#include "models/contest/KorvathlonSkinData.h"
#include "ui/Kit.h"
#include "ui/SetTitleEvent.h"
#include "ui/WaitingMediator.h"
#include "ui/boxes/FrameWithText.h"
#include "widgets/events/BaseInfoScreen.h"

namespace korvadia {

class KorvathlonInfoScreen : public BaseInfoScreen {};

class KorvathlonInfoScreenMediator : public Mediator {
    // Waits for the athlete's data, which tell how long a discipline lasts.
    void onRegister() override {
        // A duration of zero means that the athlete's data have not arrived; pages built now would
        // tell the player that a discipline lasts no time. The pages then wait for the next
        // update.
        if (_athlete->get_disciplineDuration() > 0) return initialiseView();
        // Listens for one update only, since initialiseView appends pages: a lasting listener
        // would add the seven pages again with each change of the athlete.
        _athlete->get_updateSignal().addOnce(this, &KorvathlonInfoScreenMediator::initialiseView);
    }

    void initialiseView() {
        _view->bubble(SetTitleEvent::SET_TITLE, _gettext("How the contest works"));
        // The order here is the order of the pages, counted from zero. The tabs rely on it too:
        // INFO_PAGE_INDEX is 2 for the training and 3 for the skills.
        const std::string texts[] = {
            _gettext("The contest has four disciplines, one after the other. Each of them lasts %1s.",
                     DateUtils::getHumanReadableDuration(_athlete->get_disciplineDuration())),
            _gettext("Soldiers of your cities train your athlete. Put them into a free training slot; they don't come "
                     "back. For gold you can open further slots, and boost the training for a while."),
            _gettext("Training brings points. Whenever they have filled the bar, your athlete gains a skill point."),
            _gettext("Spend skill points on strength, speed and endurance. The better your athlete is at what a "
                     "discipline asks for, the more he scores. For gold you can take all points back and spend them "
                     "anew."),
            _gettext(
                "Send your athlete into the stadium. After a free attempt the next one comes in %1s; others cost gold.",
                DateUtils::getHumanReadableDuration(_athlete->get_participationIntervalDuration())),
            _gettext("His best result decides on your rank among all players."),
            _gettext("Every attempt wins laurels. What they are worth, you can read on the web site: %1s",
                     _market->get_marketUrl())};
        const auto& skin = _skins->get_skinData();
        // The count comes from the array, so a new text becomes a page by itself, but the skin
        // must then have a picture for that index.
        for (int page = 0; page < static_cast<int>(std::size(texts)); ++page)
            _view->addPage(texts[page], createImage(page, skin.getInfoPageImage(page)), true);
    }

    // Adds to a page's picture the texts that belong on it.
    static Ref<LayoutGroup> createImage(int page, const std::string& textureId) {
        auto image = make<LayoutGroup>(make<AnchorLayout>());
        image->add<AssetLoadedImage>(textureId);
        // Places a text on a plate of its own: x is the distance from the picture's left edge, y
        // the shift from its middle. The three skills on page 3 thus stand 86 units apart, at -86,
        // 0 and 86.
        const auto write = [&](const std::string& text, double x, double y) {
            auto* const plate = image->add<FrameWithText>(text, "light_box_background");
            plate->set_unscaledHorizontalPadding(12);
            plate->anchor().left(scaled(x)).centerY(scaled(y));
        };
        if (page == 2) {
            write(_gettext("Next skill point"), 200, -60);  // above the progress bar
        } else if (page == 3) {
            write(_gettext("Strength"), 138, -86);  // beside the signs of the skills
            write(_gettext("Speed"), 138, 0);
            write(_gettext("Endurance"), 138, 86);
        } else if (page == 4) {
            // This button is part of the illustration, and no listener is attached to it here.
            auto* const button =
                image->add<KorvaButton>(_gettext("Compete"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
            button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
            button->anchor().center();
        }
        return image;
    }

    Inject<KorvathlonAthleteModel> _athlete;
    Inject<KorvathlonInfoScreen> _view;
    Inject<KorvathlonSkinDataFactory> _skins;
    Inject<MarketModel> _market;
};

void wireKorvathlonInfoScreen(Wiring& wiring) {
    wiring.screen<KorvathlonInfoScreen, KorvathlonInfoScreenMediator>(ViewStates::KORVATHLON_INFO_POPUP);
}

}  // namespace korvadia
