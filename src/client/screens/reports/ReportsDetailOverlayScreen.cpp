/*
 * Shows one report in detail and lets the player publish or unpublish it, both in the overlay
 * frame and in a pop-up. On NAVIGATE the mediator takes the report from the navigation target,
 * empties the screen and asks ReportModel for the details. The answer arrives by signal and goes
 * through show to the screen, which builds the view once and later updates only the date and the
 * button. The signals reach every mediator of this kind, so each handler compares the report with
 * _report before it acts.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "screens/reports/ReportView.h"
#include "screens/reports/UnpublishQuestion.h"
#include "ui/SetTitleEvent.h"
#include "ui/WaitingMediator.h"
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "widgets/promotion/BluePromotionBanner.h"

namespace korvadia {

class ReportsDetailOverlayScreen : public ScrollableOverlayFrameScreen {
public:
    // the player wants to publish or unpublish the report
    static constexpr EventId<> PUBLISH_TRIGGERED{"SHOW_PUBLISH_DIALOG"};

    ReportsDetailOverlayScreen() {
        _scrollContainer->set_layout(column({.across = Align::stretch}));
        fitPaper();
    }

    // If the report is already shown, only its date and the button are updated.
    void set_reportData(const ReportData& report, bool isAdvisorMissing) {
        // Serves as the mark that nothing has been built yet. The detail must be present on this
        // first call, for the title and the view are made from it; clear brings this state back.
        if (!_report) {
            bubble(SetTitleEvent::SET_TITLE, report.detailVO->title);
            _report = _scrollContainer->add<ReportView>(report);
            auto& foot = *_scrollContainer->add<LayoutGroup>(column(
                // keeps the foot within the paper
                {.padding = {0, scaled(10), scaled(30), scaled(10)}, .across = Align::stretch}));
            // A linked report gets no button even if it is publishable. _publish then stays null,
            // which the update below allows for.
            if (report.get_isPublishable() && !report.isLinkedReport) addPublishButton(foot);
            // The lookup can yield nothing for a type, and then there is no banner even if the
            // advisor counts as missing.
            const auto advisor = DataAdvisor::getByType(report.detailVO->advisorType);
            if (isAdvisorMissing && advisor) addBanner(foot, *advisor);
        }
        _report->showDate(report);
        if (_publish)
            _publish->set_subtitleText(report.get_isPublished() ? _gettext("Unpublish") : _gettext("Publish"));
    }

    void clear() {
        // Both pointers refer to widgets inside this container, so they must be reset together
        // with it. A leftover _report would make set_reportData skip building and update a view
        // that is no longer shown.
        _scrollContainer->removeChildren(true);
        _report = nullptr;
        _publish = nullptr;
    }

private:
    void addPublishButton(LayoutGroup& foot) {
        _publish = foot.add<KorvaButtonWithBgAndSubtitle>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON +
                                                          std::string(" ICON_PUBLISH_REPORT"));
        _publish->set_name("Report.publish");
        _publish->on(TRIGGERED, this, [this] { raise(PUBLISH_TRIGGERED); });
    }
    void addBanner(LayoutGroup& foot, const StaticAdvisorData& advisor) {
        auto* const banner = foot.add<BluePromotionBanner>();
        banner->set_advisorData(advisor);
        // Gives the banner the chain of this screen, so the way back leads to the same report.
        banner->backNavigationTarget = get_navigationChain();
    }

    ReportView* _report = nullptr;
    KorvaButtonWithBgAndSubtitle* _publish = nullptr;
};

class ReportsDetailOverlayScreenMediator : public WaitingMediator<Mediator> {
    void onRegister() override {
        WaitingMediator::onRegister();
        _view->on(ReportsDetailOverlayScreen::NAVIGATE, this, &ReportsDetailOverlayScreenMediator::read);
        _view->on(ReportsDetailOverlayScreen::PUBLISH_TRIGGERED, this,
                  &ReportsDetailOverlayScreenMediator::onPublishTriggered);
        _view->on(TRIGGERED, this, [this](Ref<Counted> tapped) {
            // TRIGGERED can carry other records too, so anything that isn't a link header is
            // ignored.
            if (const auto link = as<LinkHeaderVO>(tapped)) _links->open(*link, _view->get_navigationChain());
        });
        _view->on(ReportView::TEXT_LINK_TRIGGERED, this, [this](const std::string& action) {
            _links->performActionFrom(action, _view->get_navigationChain());
        });
        _signals->add(ReportSignalMap::ON_UPDATE_REPORT_DETAIL_DATA_SUCCESS, this,
                      &ReportsDetailOverlayScreenMediator::show);
        _signals->add(ReportSignalMap::ON_REPORT_REFUSED, this, &ReportsDetailOverlayScreenMediator::leave);
        // Showing first switches the button to "Unpublish" at once, without waiting for the second
        // read. The comparison is repeated because show returns silently for a foreign report.
        _signals->add(ReportSignalMap::ON_PUBLISH_REPORT_SUCCESS, this, [this](const Ref<ReportData>& report) {
            show(report);
            if (report == _report) reload();  // reads the report again, as unpublishing needs the public id
        });
        _signals->add(ReportSignalMap::ON_UNPUBLISH_REPORT_SUCCESS, this, &ReportsDetailOverlayScreenMediator::show);
    }

    void read(const Ref<NavigationChain>& chain) {
        // The chain must carry a ReportNavigationTarget. Its report may be null, and then the
        // screen stays empty and nothing is requested.
        _report = chain->targetAs<ReportNavigationTarget>()->reportData;
        _view->clear();  // the same screen object also shows the next report
        if (_report && !_report->isLinkedReport) _frame->showTownSelector();
        waitFor([this] {
            if (_report) _reports->updateReportDetailData(_report);
        });
    }

    // Ignores other reports: the frame and a pop-up may each show one at the same time.
    void show(const Ref<ReportData>& report) {
        // Compares references, not ids: another object for the same report is ignored as well.
        if (report != _report) return;
        const std::string& advisor = report->detailVO->advisorType;
        // A report without an advisor type never counts as missing one, so the premium model is
        // asked only about a named advisor.
        _view->set_reportData(*report, !advisor.empty() && !_premium->isAdvisorCurrentlyActive(advisor));
    }

    // Goes back if the report can't be read. The player has already been told why.
    void leave(const Ref<ReportData>& report) {
        // A report that already has its details stays open when a later read is refused. A screen
        // that isn't active must not navigate either, or it would move the player away from
        // whatever is shown now.
        if (report != _report || report->detailVO || _view->get_navigator()->get_activeScreen() != &*_view) return;
        // The frame has its own way back; in the other case the navigation signal goes back from
        // the view state of this chain.
        if (const auto& way = _view->get_navigationChain(); way->leadsTo(ViewStates::REPORT_DETAIL))
            _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK);
        else
            _navigate->to(ViewStates::BACK, way->get_viewstateId());
    }

    void onPublishTriggered() {
        // Unpublishing needs only a yes or no. Publishing opens a pop-up of its own, which gets
        // the report as its target.
        if (_report->get_isPublished())
            _showDialog->dispatch(askToUnpublish({this, [this] { _reports->unpublishReport(_report); }}));
        else
            _navigate->dispatch(ReportNavigationTarget::chain(ViewStates::PUBLISH_REPORT_DIALOG_POPUP, _report));
    }

    Ref<ReportData> _report;
    Inject<HtmlTextLinkHelper> _links;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<PremiumFeaturesModel> _premium;
    Inject<ReportModel> _reports;
    Inject<ReportSignalMap> _signals;
    Inject<ReportsDetailOverlayScreen> _view;
    Inject<ShowDialogSignal> _showDialog;
};

void wireReportDetail(Wiring& wiring) {
    using Screen = ReportsDetailOverlayScreen;
    wiring.screen<Screen, ReportsDetailOverlayScreenMediator>(ViewStates::REPORT_DETAIL);
    // The same pair is registered a second time under the pop-up state, which is why two of these
    // screens can exist at once.
    wiring.screen<Screen, ReportsDetailOverlayScreenMediator>(ViewStates::POPUP_SCREEN /
                                                              ViewStates::REPORT_DETAIL.back());
}

}  // namespace korvadia
