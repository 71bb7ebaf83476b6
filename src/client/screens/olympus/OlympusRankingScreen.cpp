/*
 * Shows the alliances of the contest in a table, or a short notice while there is no ranking. The
 * mediator shows what the model already holds, asks it to read afresh, and fills the table again
 * when that succeeds. Once a second the heartbeat updates the rows, so that the present holder's
 * time counts on. A tap on an alliance's name bubbles from its row to the mediator, which hands
 * the link's target to the link helper.
 */
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "messages/TextLink.h"
#include "messages/ViewStates.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/olympus/OlympusRankingModel.h"
#include "screens/olympus/BaseOlympusTabScreen.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WaitingMediator.h"
#include "ui/WidgetTools.h"
#include "ui/lists/BaseList.h"
#include "widgets/endgames/RankingItemRenderer.h"
#include "widgets/endgames/RankingItemRendererMediator.h"

namespace korvadia {

// A row of the ranking. The last column is how long the alliance has held Olympus; for the present holder it counts on.
class OlympusRankingItemRenderer : public RankingItemRenderer {
public:
    static constexpr EventId<const std::string&> ALLIANCE_LINK_TRIGGERED{"ALLIANCE_LINK_TRIGGERED"};  // bubbles

    // The helper needs _allianceName at once. It comes from the base class, which is built before
    // this class's own members.
    OlympusRankingItemRenderer() : _linkClickHelper(*_allianceName) {
        _allianceName->on(TextFieldTextRendererLinkClickHelper::LINK, this,
                          [this](const std::string& target) { bubble(ALLIANCE_LINK_TRIGGERED, target); });
    }

private:
    void show(const RankingVo& alliance) override {
        RankingItemRenderer::show(alliance);
        // An invalid alliance gets its name in italics, with no link and no touch. Touch and text
        // are set in both cases, so a row that is given another alliance keeps nothing of the
        // former one.
        _allianceName->set_touchable(!alliance.isInvalidAlliance);
        _allianceName->set_markup(alliance.isInvalidAlliance
                                      ? Markup::written("<i>") + alliance.allianceName + Markup::written("</i>")
                                      : linkTo(alliance));
        _rankingRowBackground->set_visible(true);
    }

    // The name is black in the present holder's row, as brown can't be read on its red.
    static Markup linkTo(const RankingVo& alliance) {
        const Markup name = alliance.allianceName;
        return Markup::written("<a href=\"") +
               TextLink::target(ViewStates::ALLIANCE_PROFILE, std::to_string(alliance.allianceId)) +
               Markup::written("\">") +
               (alliance.isInLastStand ? StringHelper::toFontColor(name, 0) : StringHelper::toFontColorBrown(name)) +
               Markup::written("</a>");
    }

    // The text passed in is ignored, and the time is worked out from the row's item, which must be
    // set. Despite its name, dominationPercentage holds seconds here. The present holder also gets
    // the seconds since creationTimestampInSec: with 3600 held, a timestamp of 1000 and a clock at
    // 1060000 ms, 60 are added and 3660 are shown.
    void setDominationText(const std::string&) override {
        const RankingVo& alliance = *get_item();
        double held = alliance.dominationPercentage;
        if (alliance.isInLastStand)
            held += HeartbeatModel::currentServerTimeMs / 1000 - alliance.creationTimestampInSec;
        // If the clock is behind the timestamp, the sum can fall below zero; the row then shows
        // zero.
        RankingItemRenderer::setDominationText(DateUtils::convertSecondsToFormattedString(std::max(0.0, held)));
    }

    TextFieldTextRendererLinkClickHelper _linkClickHelper;
};

class OlympusRankingScreen : public BaseOlympusTabScreen {
public:
    OlympusRankingScreen() {
        auto* const parts = add<LayoutGroup>(tabColumn());
        parts->anchor().fill();
        parts->addChild(_head);
        // The header and the list share a group, so one call hides both when the ranking is empty.
        _table = parts->add<LayoutGroup>(column({.across = Align::stretch}));
        _table->anchor().percentHeight(100);
        _table->add<RankingListHeader>(
            std::array{_gettext("Rank"), _gettext("Alliance"), _gettext("Temples"), _gettext("Held Olympus")});
        _list = _table->add<BaseList>();
        _list->anchor().percentHeight(100);
        _list->set_rowClass<OlympusRankingItemRenderer>();
        setHeadline(_gettext("Ranking"));
    }

    // The notice and the table take turns. Once there are entries, the description is set to an
    // empty text, or the old notice would stay above the table.
    void updateRankingData(const std::vector<Ref<RankingVo>>& ranking) {
        _list->refresh(ranking);
        setShown(*_table, !ranking.empty());
        setTopDescription(ranking.empty() ? _gettext("There is no ranking available at the moment.") : "");
    }

    // No new data is needed here: the rows work out their times from the current clock.
    void updateClock() { _list->updateListElements(); }

private:
    LayoutGroup* _table;
    BaseList* _list;
};

class OlympusRankingScreenMediator : public WaitingMediator<Mediator> {
    void onRegister() override {
        WaitingMediator::onRegister();
        _view->on(OlympusRankingItemRenderer::ALLIANCE_LINK_TRIGGERED, this, [this](const std::string& target) {
            _links->performActionFrom(target, _view->get_navigationChain());
        });
        // The listener is added before the model is asked to read, so the answer can't be missed.
        // The setData call in between shows the ranking already known while the new one is on its
        // way.
        _ranking->readSuccessSignal.add(this, [this] { setData(); });
        _heartbeat->beatPerSecond->add(this, [this] { _view->updateClock(); });
        setData();
        waitFor([this] { _ranking->read(); });
    }
    void setData() { _view->updateRankingData(_ranking->get_ranking()); }

    Inject<OlympusRankingScreen> _view;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HtmlTextLinkHelper> _links;
    Inject<OlympusRankingModel> _ranking;
};

void wireOlympusRankingScreen(Wiring& wiring) {
    wiring.screen<OlympusRankingScreen, OlympusRankingScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN /
                                                                      "OlympusRankingScreen");
    wiring.mediator<OlympusRankingItemRenderer, RankingItemRendererMediator, RankingItemRenderer>();
}

}  // namespace korvadia
