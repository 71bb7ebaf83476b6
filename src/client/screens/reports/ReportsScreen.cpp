/*
 * Shows the inbox of reports with marking and deleting, and in a second mode only those that can
 * be published. One list widget serves both modes: while _isChoosing is set, it shows a filtered
 * copy and _inbox keeps the full collection. The pager works on whatever the list holds, so the
 * mediator passes new pages and deletions through changeInbox, which puts the inbox back for that
 * moment. A chosen report goes to the publish pop-up, and the success signal then removes it from
 * the filtered list.
 */
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "screens/reports/BaseReportsScreen.h"
#include "ui/editbars/EditableList.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/lists/LeftList.h"
#include "ui/lists/Pager.h"

namespace korvadia {

class ReportsScreen : public BaseReportsScreen {
public:
    ReportsScreen() : BaseReportsScreen(_gettext("Reports")) {
        place(*_reports, _reports->get_list());
        _reports->on(EditableList::OTHER_BUTTON, this, [this] { set_isPublishing(!_isChoosing); });
    }

    EditableList& get_reports() const { return *_reports; }
    void set_unknownReportsCount(int count) { change(_unknownReportsCount, count, DATA); }

    // Shows the reports that can be published, or the inbox again. The inbox is kept meanwhile.
    void set_isPublishing(bool isPublishing) {
        // Stores the new mode and compares the old one in a single step. Without the early return,
        // a second call with true would save the filtered list as the inbox and lose the full one.
        if (std::exchange(_isChoosing, isPublishing) == isPublishing) return;
        _reports->get_bar().set_nonEditModeButtonStyles(
            {std::string("BACKGROUND_BLUE BORDER_GOLD_THIN ") +
             (isPublishing ? "ICON_TURN_EDIT_OFF" : "ICON_PUBLISH_REPORT")});
        PagedList& list = get_list();
        // Must come before the next line, because publishable reads _inbox.
        if (isPublishing) _inbox = list.get_dataProvider();
        // On the way back, exchange hands the inbox to the list and leaves _inbox null, as it has
        // to be outside this mode.
        list.set_dataProvider(isPublishing ? make<ListCollection>(publishable()) : std::exchange(_inbox, nullptr));
        list.raise(PagedList::ITEMS_CHANGED, false);
    }
    // Changes the inbox, also while the other list is shown.
    void changeInbox(const std::function<void()>& change) {
        // Outside the publishing mode the list already holds the inbox, so the change can work on
        // it directly.
        if (!_isChoosing) return change();
        PagedList& list = get_list();
        const Ref<ListCollection> shown = list.get_dataProvider();
        const double place = list.get_verticalScrollPosition();
        // From here until the filtered list is put back, the widget holds the full inbox, so the
        // callback changes the right collection.
        list.set_dataProvider(_inbox);
        change();
        // Fetched again rather than assumed unchanged, since the callback may have given the list
        // another collection.
        _inbox = list.get_dataProvider();
        list.set_dataProvider(shown);
        // Swapping the collections may move the list, so the player's place is restored before the
        // rows are refreshed.
        list.set_verticalScrollPosition(place);
        // Filters the updated inbox, so this has to follow the assignment to _inbox above. A newly
        // arrived publishable report appears, and a deleted one disappears.
        list.refresh(publishable());
        list.raise(PagedList::ITEMS_CHANGED, true);
    }
    // Looks for the report by its id, as the inbox may have been read again.
    void removePublished(const ReportData& report) {
        // The mode is part of the loop condition because _inbox is null in the normal mode and
        // must not be touched then.
        for (int i = 0; _isChoosing && i < _inbox->get_length(); ++i) {
            const auto row = as<ReportData>(_inbox->getItemAt(i));
            if (!row || row->id != report.id) continue;
            // The row can be a different object from the report that was passed in, so it needs
            // the new options itself; the filter looks at the row the next time it runs.
            row->publishingOptions = report.publishingOptions;
            // The filtered list shares its row objects with the inbox, so this reference finds the
            // right entry. The inbox itself keeps the report.
            get_list().remove(std::vector{row});
        }
    }

private:
    // Needs _inbox to be set, so it may be called only in the publishing mode. Entries that aren't
    // ReportData are passed over.
    std::vector<Ref<ReportData>> publishable() const {
        std::vector<Ref<ReportData>> found;
        for (int i = 0; i < _inbox->get_length(); ++i)
            if (const auto report = as<ReportData>(_inbox->getItemAt(i));
                report && report->get_isPublishable() && !report->get_isPublished())
                found.push_back(report);
        return found;
    }

    void refreshData() override {
        const auto unknown =
            _ngettext("You have %s report that can only be accessed from the browser version of Korvadia.",
                      "You have %s reports that can only be accessed from the browser version of Korvadia.",
                      _unknownReportsCount);
        const auto hint = _gettext("Please tap on a report you want to publish to select further details.");
        if (_isChoosing)
            showNotice(hasReports() ? hint : "");
        else
            showNotice(_unknownReportsCount ? unknown : "");
        // With unknown reports the notice already explains an empty inbox, so the list stays
        // silent. With no rows and 3 unknown reports only the notice appears; with no rows and
        // none unknown only this text does.
        get_list().set_emptyText(_isChoosing            ? _gettext("There are currently no publishable reports.")
                                 : _unknownReportsCount ? ""
                                                        : _gettext("There are currently no reports."));
    }

    EditableList* const _reports = add<EditableList>(
        EditableList::Buttons{.canMark = true, .others = {"BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PUBLISH_REPORT"}});
    Ref<ListCollection> _inbox;  // the inbox while the player publishes reports; otherwise null
    int _unknownReportsCount = 0;
};

class ReportsScreenMediator : public Mediator {
    using Chosen = EditableList::Items;

    void onRegister() override {
        _signals->add(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, this,
                      [this](const ListPage& page) { _view->changeInbox([&] { _pager.show(page); }); });
        // The event is also raised by the screen itself after a change of mode, so the count is
        // taken from the model again on each of these occasions.
        _view->get_list().on(PagedList::ITEMS_CHANGED, this,
                             [this] { _view->set_unknownReportsCount(_reports->get_unknownReportsCount()); });
        _signals->add(ReportSignalMap::ON_REPORTS_MARKED_AS_READ, this, [this] {
            // Marking changes the records but not the rows, so redrawing the elements is enough
            // and no page is read again.
            _view->get_list().updateListElements();
            _view->get_reports().endEditing();
        });
        _signals->add(ReportSignalMap::ON_PUBLISH_REPORT_SUCCESS, this,
                      [this](const Ref<ReportData>& report) { _view->removePublished(*report); });
        _deleted->add(this, [this](const Chosen& deleted) { _view->changeInbox([&] { _pager.remove(deleted); }); });
        _view->on(ReportsScreen::OPEN_REPORT, this, [this](Ref<ReportData> report) {
            _navigate->dispatch(ReportNavigationTarget::chain(
                ViewStates::REPORT_DETAIL, report, LeftList::wayBack(ViewStates::REPORTS, _view->get_list())));
        });
        _view->on(ReportsScreen::CHOOSE_REPORT, this, [this](Ref<ReportData> report) {
            // Nothing is removed yet, as the player can still leave the pop-up without publishing.
            _navigate->dispatch(ReportNavigationTarget::chain(ViewStates::PUBLISH_REPORT_DIALOG_POPUP, report));
        });
        _view->get_reports().on(EditableList::MARK, this, [this](const Chosen& chosen) {
            if (!chosen.empty()) _reports->markReportsAsRead(chosen);
        });
        _view->get_reports().on(EditableList::DELETE, this, &ReportsScreenMediator::askToDelete);
        _view->once(ReportsScreen::NAVIGATE, this, &ReportsScreenMediator::read);
    }

    void read(const Ref<NavigationChain>& way) {
        LeftList::reopen(_view->get_list(), *way);
        _pager.start(_view->get_list(), {this, [this](int offset) { _reports->updateReportsData(offset); }});
        _pager.followNews(_view->get_reports());
    }

    void askToDelete(const Chosen& chosen) {
        if (chosen.empty()) return;
        const int count = static_cast<int>(chosen.size());
        // The selection is copied into the callback, so exactly the reports that were chosen when
        // the question appeared are deleted, even if the selection changes meanwhile. The count
        // picks singular or plural for both texts.
        _showDialog->dispatch(make<DialogData>(_ngettext("Delete report", "Delete reports", count),
                                               _ngettext("Are you sure you want to delete this report?",
                                                         "Are you sure you want to delete these reports?", count),
                                               Callable<>(this, [this, chosen] { _reports->deleteReports(chosen); })));
    }

    Pager _pager;
    Inject<NavigationSignal> _navigate;
    Inject<ReportModel> _reports;
    Inject<ReportsDeletedSignal> _deleted;
    Inject<ReportSignalMap> _signals;
    Inject<ReportsScreen> _view;
    Inject<ShowDialogSignal> _showDialog;
};

void wireReportsScreen(Wiring& wiring) { wiring.screen<ReportsScreen, ReportsScreenMediator>(ViewStates::REPORTS); }

}  // namespace korvadia
