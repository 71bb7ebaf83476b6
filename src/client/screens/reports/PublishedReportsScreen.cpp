/*
 * Lists published reports page by page and lets the player open one or take it back. The button
 * under the list flips the mode flag _isChoosing, and refreshData derives the button and the
 * notice from it. The mediator starts the pager on the first NAVIGATE; the pager asks ReportModel
 * for an offset, and the page returns through a signal. OPEN_REPORT leads to the detail view,
 * CHOOSE_REPORT to a question whose confirmation unpublishes, after which the list is read again.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "screens/reports/BaseReportsScreen.h"
#include "screens/reports/UnpublishQuestion.h"
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"
#include "ui/lists/LeftList.h"
#include "ui/lists/Pager.h"

namespace korvadia {

class PublishedReportsScreen : public BaseReportsScreen {
public:
    PublishedReportsScreen() : BaseReportsScreen(_gettext("Published Reports")) {
        auto* const list = _body->add<PagedList>();
        list->set_emptyText(_gettext("There are currently no published reports."));
        list->anchor().top(0).sides(0).bottom(scaled(10), _unpublish);
        _unpublish->anchor().sides(scaled(15)).bottom(0);
        _unpublish->on(TRIGGERED, this, [this] { change(_isChoosing, !_isChoosing, DATA); });
        place(*_body, *list);
    }

private:
    void refreshData() override {
        // Stays visible while choosing even if the list has become empty, for instance after the
        // last report was unpublished, so that the player can still cancel.
        _unpublish->set_visible(_isChoosing || hasReports());
        _unpublish->set_subtitleText(_isChoosing ? _gettext("Cancel") : _gettext("Unpublish"));
        showNotice(_isChoosing && hasReports() ? _gettext("Please tap on a report you want to unpublish.") : "");
    }

    // Must stay declared before _unpublish, which is created inside it; members are initialized in
    // the order of their declaration.
    LayoutGroup* const _body = add<LayoutGroup>(make<AnchorLayout>());
    KorvaButtonWithBgAndSubtitle* const _unpublish = _body->add<KorvaButtonWithBgAndSubtitle>(
        KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON + std::string(" ICON_PUBLISH_REPORT"));
};

class PublishedReportsScreenMediator : public Mediator {
    void onRegister() override {
        _signals->add(ReportSignalMap::ON_UPDATE_PUBLISHED_REPORTS_DATA_SUCCESS, this,
                      [this](const ListPage& page) { _pager.show(page); });
        // The row isn't taken out here; the pager reads the list again instead.
        _signals->add(ReportSignalMap::ON_UNPUBLISH_REPORT_SUCCESS, this, [this] { _pager.readAnew(); });
        _view->on(PublishedReportsScreen::OPEN_REPORT, this, [this](Ref<ReportData> report) {
            _navigate->dispatch(
                ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report,
                                              LeftList::wayBack(ViewStates::PUBLISHED_REPORTS, _view->get_list())));
        });
        _view->on(PublishedReportsScreen::CHOOSE_REPORT, this, [this](Ref<ReportData> report) {
            // The lambda holds its own reference to the report, which therefore outlives this
            // handler until the player has answered.
            _showDialog->dispatch(askToUnpublish({this, [this, report] { _reports->unpublishReport(report); }}));
        });
        _view->once(PublishedReportsScreen::NAVIGATE, this, &PublishedReportsScreenMediator::read);
    }

    void read(const Ref<NavigationChain>& way) {
        LeftList::reopen(_view->get_list(), *way);
        _pager.start(_view->get_list(), {this, [this](int offset) { _reports->updatePublishedReportsData(offset); }});
    }

    Pager _pager;
    Inject<NavigationSignal> _navigate;
    Inject<PublishedReportsScreen> _view;
    Inject<ReportModel> _reports;
    Inject<ReportSignalMap> _signals;
    Inject<ShowDialogSignal> _showDialog;
};

void wirePublishedReportsScreen(Wiring& wiring) {
    wiring.screen<PublishedReportsScreen, PublishedReportsScreenMediator>(ViewStates::PUBLISHED_REPORTS);
}

}  // namespace korvadia
